#include "shell/UI_CutOutComp.h"

#include "engine/anim/Tween.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"

FIELDS(UI_CutOutComp, _maskObject, _parentObject, _childObject, _inputsMask, _clikableBtn, _cutoutMaskText, defaultSize)

void UI_CutOutComp::onStart() {
  begin(false, nullptr);
  if (_cutoutMaskText) show(Ref<Object>(_cutoutMaskText->object().parent()), false);
}

void UI_CutOutComp::CutoutMask(Vec2 position, Vec2 size, bool state, const Picture& graphic,
                               const Ref<Button>& targetBtn, const std::string& msg) {
  if (!_maskObject) return;
  if (auto* shape = _maskObject->get<Image>()) shape->overridePicture = graphic;
  if (_cutoutMaskText) {
    Object& bubble = *_cutoutMaskText->object().parent();
    setText(_cutoutMaskText, msg);
    bubble.active(!msg.empty());
    bubble.worldPosition(toWorld(besides(position, size)));
  }
  if (!begin(state, targetBtn)) return;
  _maskObject->worldPosition(toWorld(position));
  Vec2 goal = toUnits(size), start = toUnits({Screen::size().y, Screen::size().y});
  show(_maskObject, goal != Vec2());
  _maskObject->size({});
  tween(*this, 0, 1, 0.75f,
        [=, this](float share) {
          if (goal != Vec2() && _maskObject) _maskObject->size(lerp(start, goal, share));
          if (_childObject) _childObject->color = Color{0, 0, 0, darkness * share};
        })
      .ease(Ease::OutExpo)
      .realTime();
  placeButton(position, size, targetBtn);
}

void UI_CutOutComp::Mask(bool state, const Ref<Button>& targetBtn) {
  if (!_maskObject || !begin(state, targetBtn)) return;
  show(_maskObject, false);
  if (_childObject) _childObject->color = Color{0, 0, 0, darkness};
  placeButton(Screen::size() * 0.5f, Screen::size(), targetBtn);
}

// What both share. Gives whether there is something to show.
bool UI_CutOutComp::begin(bool state, const Ref<Button>& targetBtn) {
  cancelTweens(object());
  onClick(_clikableBtn, nullptr);
  show(_maskObject, state);
  show(_childObject, state);
  show(_clikableBtn, state && targetBtn);
  show(_inputsMask, state && targetBtn);
  if (!state && _maskObject) _maskObject->size(defaultSize);
  return state;
}

// Where words stand: over the place or below it, wherever there is more room, and a hand fits between them.
Vec2 UI_CutOutComp::besides(Vec2 position, Vec2 size) const {
  constexpr float hand = 270;
  auto* canvas = object().inParents<Canvas>();
  Vec2 middle = Screen::size() * 0.5f;
  if (!canvas || size == Vec2()) return middle;
  float away = size.y / 2 + hand * canvas->unit();
  return {middle.x, position.y + (position.y < middle.y ? away : -away)};
}

void UI_CutOutComp::placeButton(Vec2 position, Vec2 size, const Ref<Button>& targetBtn) {
  if (!_clikableBtn) return;
  _clikableBtn->object().worldPosition(toWorld(position));
  _clikableBtn->object().size(toUnits(size));
  onClick(_clikableBtn, [targetBtn] {
    if (targetBtn) targetBtn->click();
  });
}

Vec2 UI_CutOutComp::toWorld(Vec2 pixel) const {
  auto* canvas = object().inParents<Canvas>();
  return canvas ? canvas->toWorld(pixel) : pixel;
}

Vec2 UI_CutOutComp::toUnits(Vec2 pixels) const {
  Vec2 way = _maskObject->parent()->matrix().inverse().direction(toWorld(pixels) - toWorld({}));
  return {std::abs(way.x), std::abs(way.y)};
}
