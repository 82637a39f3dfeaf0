#include "engine/ui/Button.h"

#include "engine/sound/Mixer.h"

FIELDS(Button, clicked)
ACTIONS(Button, click)

void Button::onClick(Action action) {
  clicks.clear();
  if (action) clicks.add(std::move(action));
}

void Button::click() {
  for (const Call& call : clicked) guarded("a click", [&] { call(); });
  clicks();
}

void Button::onTap() {
  if (!interactable) return;
  if (sound) theMixer().playOnce(sound);
  click();
}

bool Button::onHold() {
  if (!interactable || !longPress) return false;
  Action action = longPress;  // It may set another.
  action();
  return true;
}
