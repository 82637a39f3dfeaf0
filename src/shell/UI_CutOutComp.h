// Shows the player what to press: all is dark but one place, and that is the only one to react. Lessons use it.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/UI_CutoutMask.h"

class UI_CutOutComp final : public Component {
 public:
  DESCRIBED(UI_CutOutComp, Component)

  // Place and size in pixels. A size of 0 leaves no hole. The picture is its shape; a press on it presses the button.
  void CutoutMask(Vec2 position, Vec2 size, bool state, const Picture& graphic, const Ref<Button>& targetBtn,
                  const std::string& msg);
  // All dark; the button can still be pressed, anywhere.
  void Mask(bool state, const Ref<Button>& targetBtn);

  void onStart() override;

  static constexpr float usualDarkness = 0.7f;
  float darkness = usualDarkness;

 private:
  bool begin(bool state, const Ref<Button>& targetBtn);
  void placeButton(Vec2 position, Vec2 size, const Ref<Button>& targetBtn);
  Vec2 besides(Vec2 position, Vec2 size) const;
  Vec2 toUnits(Vec2 pixels) const;
  Vec2 toWorld(Vec2 pixel) const;

  Ref<Object> _maskObject;    // The hole.
  Ref<Object> _parentObject;  // All of it.
  Ref<UI_CutoutMask> _childObject;
  Ref<Object> _inputsMask;  // Stops fingers everywhere else.
  Ref<Button> _clikableBtn;
  Ref<Label> _cutoutMaskText;
  Vec2 defaultSize;
};
