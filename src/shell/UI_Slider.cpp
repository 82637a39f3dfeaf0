#include "shell/UI_Slider.h"

#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Number.h"
#include "engine/Clock.h"
#include "engine/anim/Tween.h"
#include "engine/type/Letters.h"
#include "engine/ui/Stack.h"

FIELDS(UI_Slider, deactivateText, deactivateDots, autoSlide, atEnd, transitionType, transitionSeconds, SlideEase,
       roundCloneCount, View, ImageContainer, DotContainer, GoLeft, GoRight, TextView, ActiveImg, InactiveImg)

void UI_Slider::onStart() {
  onClick(GoLeft, [this] { goTo(currentIndex - 1, false); });
  onClick(GoRight, [this] { goTo(currentIndex + 1, false); });
}

void UI_Slider::onFrame() {
  if (!autoSlide || autoSlide_remainingSecs <= 0) return;
  autoSlide_remainingSecs -= theClock().realDelta();
  if (autoSlide_remainingSecs <= 0) goTo(currentIndex + 1, false);
}

// --- Pages ---

void UI_Slider::load(const Args& items, bool recognized, const FrameBuilder& frameBuilder) {
  Clear();
  if (items.empty() || !ImageContainer || !View) return;
  recognized_data = recognized;
  deactivateText = deactivateText || !TextView || !recognized;
  deactivateDots = deactivateDots || !DotContainer;
  show(TextView, !deactivateText);
  show(DotContainer, !deactivateDots);
  DiveZiz::Log("[Slider] loading data (count: {0})", items.size());
  for (auto& item : items)
    if (!_AddItem(item, true, frameBuilder)) break;
  if (atEnd == AtEnd::Infinite && pageCount >= roundCloneCount)
    for (int i = 0; i < roundCloneCount; ++i) {
      DiveZiz::Log("[Slider] adding round world clone for image {0}", i);
      if (!_AddItem(items[i], false, nullptr)) break;
    }
  SetScrollOffset(0);
}

bool UI_Slider::_AddItem(const Value& item, bool incrementPage, const FrameBuilder& frameBuilder) {
  data.push_back(item);
  Object& frame = ImageContainer->addChild("page");
  frame.size(View->size());
  if (recognized_data) {
    Object& picture = frame.addChild("picture");
    picture.anchors({{0, 0}, {1, 1}});
    picture.extra({});
    auto& image = picture.add<Image>();
    image.picture = item.as<Data>()->image;
    image.keepAspect = true;
  } else {
    frame.add<Row>();
    Object* page = frameBuilder ? frameBuilder(item) : nullptr;
    if (!page) return false;
    page->parent(frame, false);
    page->scale({1, 1});
  }
  if (!incrementPage) return true;
  if (!deactivateDots) {
    Object& dot = DotContainer->addChild("dot");
    dot.size({11, 11});
    dots.push_back(dot.add<Image>());
  }
  ++pageCount;
  return true;
}

void UI_Slider::Clear() {
  cancelTweens(object());
  animating = false;
  currentIndex = -1;
  pageCount = 0;
  if (!deactivateText) setText(TextView, " ");
  SetNavigation(false, false);
  data.clear();
  dots.clear();
  if (ImageContainer) ImageContainer->destroyChildren();
  if (DotContainer && !deactivateDots) DotContainer->destroyChildren();
}

// --- Moving ---

void UI_Slider::goTo(int nextIndex, bool dry) {
  if (animating || !ImageContainer || pageCount == 0) return;
  bool forward = nextIndex >= currentIndex;
  if (currentIndex == 0 && !forward && atEnd == AtEnd::Infinite) {
    currentIndex = pageCount;  // The repeated first page looks the same.
    nextIndex = pageCount - 1;
  }
  if (nextIndex < 0 || (nextIndex >= pageCount && atEnd != AtEnd::Infinite)) {
    if (atEnd != AtEnd::Restart) return;
    nextIndex = nextIndex < 0 ? pageCount - 1 : 0;
  }
  animating = true;
  cancelTweens(object());
  Then then = [this, forward](int index) { arrive(index, forward); };
  if (transitionType == TransitionType::Fade && !dry && ImageContainer->get<DrawGroup>())
    FadeTo(nextIndex, then);
  else
    SlideTo(nextIndex, then, dry);
}

void UI_Slider::arrive(int index, bool forward) {
  if (atEnd == AtEnd::Infinite && forward && index >= pageCount) SetScrollOffset(static_cast<float>(index = 0));
  animating = false;
  if (DiveZiz::IsInRange(data, index)) onViewChanged(data[index], index);
}

void UI_Slider::SlideTo(int nextIndex, Then then, bool dry) {
  bool slides = transitionType == TransitionType::Slide;
  tween(*this, static_cast<float>(currentIndex), static_cast<float>(nextIndex), dry ? 0 : transitionSeconds,
        [this](float at) { SetScrollOffset(at); })
      .ease(slides ? SlideEase : Ease::Linear)
      .realTime()
      .then([then, nextIndex] { then(nextIndex); });
}

void UI_Slider::FadeTo(int nextIndex, Then then) {
  auto fade = [this](float from, float to) {
    return tween(*this, from, to, transitionSeconds / 2,
                 [group = ImageContainer->get<DrawGroup>()](float alpha) { group->color.a = alpha; })
        .realTime();
  };
  fade(1, 0).then([=, this] {
    SetScrollOffset(static_cast<float>(nextIndex));
    fade(0, 1).then([then, nextIndex] { then(nextIndex); });
  });
}

// Places the strip at a page, or between two.
void UI_Slider::SetScrollOffset(float indexOffset) {
  int index = toInt(indexOffset);
  float sum = 0, rest = indexOffset - static_cast<float>(index);
  for (int i = 0; i < index; ++i) sum += GetFrameWidth(i);
  sum += rest * GetFrameWidth(rest > 0 ? index + 1 : index);
  if (ImageContainer) ImageContainer->at({-sum, ImageContainer->at().y});
  UpdateIndex(index);
}

void UI_Slider::UpdateIndex(int newIndex) {
  currentIndex = newIndex;
  if (!deactivateDots) ActivateDot(currentIndex);
  bool known = DiveZiz::IsInRange(data, currentIndex);
  if (!deactivateText && known) setText(TextView, data[currentIndex].as<Data>()->text + " ");
  SetNavigation(currentIndex > 0, currentIndex < pageCount - 1);
  if (autoSlide && known && currentIndex < pageCount) autoSlide_remainingSecs = GetTransitionDelay(data[currentIndex]);
}

void UI_Slider::SetNavigation(bool left, bool right) {
  bool round = atEnd != AtEnd::Block && data.size() > 1;
  if (GoLeft) GoLeft->interactable = left || round;
  if (GoRight) GoRight->interactable = right || round;
}

void UI_Slider::ActivateDot(int index) {
  for (int i = 0; auto& dot : dots) {
    setPicture(dot, i == index ? ActiveImg : InactiveImg);
    if (dot) dot->object().scale(i == index ? Vec2{1.5f, 1.5f} : Vec2{1, 1});
    ++i;
  }
}

// Time enough to read the caption.
float UI_Slider::GetTransitionDelay(const Value& page) const {
  return recognized_data ? std::max(0.07f * static_cast<float>(unitsOf(page.as<Data>()->text)), 2.f) : 2;
}

Vec2 UI_Slider::frameSize(int index) const {
  return ImageContainer && DiveZiz::IsInRange(ImageContainer->children(), index)
             ? ImageContainer->children()[index]->size()
             : Vec2();
}
