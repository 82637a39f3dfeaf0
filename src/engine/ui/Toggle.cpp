#include "engine/ui/Toggle.h"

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
  if (interactable) value(!ticked);
}
