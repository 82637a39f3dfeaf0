#include "engine/ui/Toggle.h"

#include "engine/sound/Mixer.h"

FIELDS(Toggle, ticked, mark)

void Toggle::value(bool to, bool tell) {
  if (std::exchange(ticked, to) == to) return;
  if (mark) mark->active(to);
  if (tell) changed(to);
}

void Toggle::onCreated() {
  if (mark) mark->active(ticked);
}

void Toggle::onTap() {
  if (!interactable) return;
  if (sound) theMixer().playOnce(sound, {.pitch = ticked ? 0.75f : 1});
  value(!ticked);
}
