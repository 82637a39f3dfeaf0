// Pages side by side, of which one shows: pictures with captions, or whatever the caller builds. They move by arrows,
// or by themselves when there was time to read.
#pragma once

#include "engine/Event.h"
#include "engine/anim/Ease.h"
#include "engine/ui/Parts.h"

// What comes behind the last page: nothing; the first one, all the way back; the first one, as if the strip had no end.
ENUM(SliderEnd, Block, Restart, Infinite)
ENUM(SliderMove, Slide, Fade)

class UI_Slider final : public Component {
 public:
  DESCRIBED(UI_Slider, Component)
  using AtEnd = SliderEnd;
  using TransitionType = SliderMove;

  struct Data {
    Picture image;
    std::string text;
  };
  // Makes the page of an item; none ends the loading there.
  using FrameBuilder = std::function<Object*(const Value&)>;

  bool deactivateText = false, deactivateDots = false, autoSlide = false;
  AtEnd atEnd = AtEnd::Block;
  TransitionType transitionType = TransitionType::Slide;
  float transitionSeconds = 0.5f;
  Ease SlideEase = Ease::InOut;
  int roundCloneCount = 2;  // First pages that are repeated behind the last one, where there is no end.

  // The item of the page that shows now, and its place.
  Event<const Value&, int> onViewChanged;

  // Items other than Data need a builder.
  template <class T>
  void Load(const List<T>& items, const FrameBuilder& frameBuilder = nullptr) {
    Args values;
    for (auto& item : items) values.emplace_back(item);
    load(values, std::is_same_v<T, Data>, frameBuilder);
  }
  void Clear();
  // Ignored while it moves.
  void goTo(int nextIndex, bool dry);
  int page() const { return currentIndex; }
  int pages() const { return pageCount; }

  void onStart() override;
  void onFrame() override;

 private:
  using Then = std::function<void(int)>;

  void load(const Args& items, bool recognized, const FrameBuilder& frameBuilder);
  bool _AddItem(const Value& item, bool incrementPage, const FrameBuilder& frameBuilder);
  void SlideTo(int nextIndex, Then then, bool dry);
  void FadeTo(int nextIndex, Then then);
  void arrive(int index, bool forward);
  void SetScrollOffset(float indexOffset);
  void UpdateIndex(int newIndex);
  void SetNavigation(bool left, bool right);
  void ActivateDot(int index);
  float GetTransitionDelay(const Value& page) const;
  Vec2 frameSize(int index) const;
  float GetFrameWidth(int index) const { return frameSize(index).x; }
  float GetFrameHeight(int index) const { return frameSize(index).y; }

  Ref<Object> View, ImageContainer, DotContainer;
  Ref<Button> GoLeft, GoRight;
  Ref<Label> TextView;
  Picture ActiveImg, InactiveImg;

  Args data;  // Of all frames, repeated ones too.
  bool recognized_data = false;
  int currentIndex = -1, pageCount = 0;
  bool animating = false;
  std::vector<Ref<Image>> dots;
  float autoSlide_remainingSecs = 0;
};
