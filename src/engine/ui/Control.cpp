#include "engine/ui/Control.h"

#include "engine/Clock.h"
#include "engine/anim/Animator.h"

FIELDS(Control, interactable, image, pressedPicture, disabledPicture, face, disabledColor, disabledOutline, sound,
       normalTrigger, selectedTrigger)

namespace {

constexpr float pressTime = 0.06f, releaseTime = 0.18f, depth = 7, shrink = 0.03f;

}  // namespace

void Control::onDisabled() {
  looksDown = false;
  since = -1;
  object().pose({});
  if (face) face->pose({});
}

void Control::onBeforeDrawing() {
  bool down = interactable && pressed();
  showPicture();
  if (std::exchange(looksDisabled, !interactable) == interactable) toneTexts();
  if (springs) moveFace(down);
  tellAnimator();
}

const Picture* Control::statePicture() const {
  return !interactable ? &disabledPicture : pressed() ? &pressedPicture : nullptr;
}

void Control::showPicture() {
  const Picture* wanted = statePicture();
  if (wanted && !*wanted) wanted = nullptr;
  if (std::exchange(shown, wanted) == wanted) return;
  if (auto* shows = image ? image.get() : object().get<Image>()) shows->overridePicture = wanted ? *wanted : Picture();
}

void Control::toneTexts() {
  std::optional<Label::Tone> tone;
  if (!interactable) tone = {disabledColor, disabledOutline};
  if (face) face->eachInChildren<Label>([&](Label& label) { label.tone = tone; });
}

void Control::moveFace(bool down) {
  double now = theClock().realNow();
  if (std::exchange(looksDown, down) != down) since = now;
  if (since < 0) return;
  auto passed = static_cast<float>(now - since);
  float share = down ? eased(Ease::Out, passed / pressTime) : 1 - eased(Ease::OutBack, passed / releaseTime);
  if (!down && share == 0) since = -1;
  object().pose({.scale = Vec2{1, 1} * (1 - shrink * share)});
  if (face) face->pose({.shift = {0, -depth * share}});
}

void Control::tellAnimator() {
  bool selected = theInput().selected() == this;
  if (std::exchange(wasSelected, selected) == selected) return;
  auto& state = selected ? selectedTrigger : normalTrigger;
  if (auto* animator = state.empty() ? nullptr : object().get<Animator>()) animator->play(state);
}
