#include "engine/ui/Dropdown.h"

#include "engine/object/Call.h"
#include "engine/object/SceneFile.h"
#include "engine/ui/Button.h"

FIELDS(Dropdown, options, caption, panel, sample, choice)
ACTIONS(Dropdown, open, close)

void Dropdown::value(int to, bool tell) {
  if (std::exchange(choice, to) != to && tell) changed(to);
}

void Dropdown::onTap() {
  if (interactable) panel && panel->active() ? close() : open();
}

void Dropdown::open() {
  Object* list = sample ? sample->parent() : nullptr;
  if (!list || !panel) return;
  auto rows = list->children();
  for (Object* row : rows)
    if (sample != row) row->destroy();
  for (int i = 0; i < options.size(); ++i) {
    Object& row = copy(*sample, *list);
    row.active(true);
    if (auto* label = row.inChildren<Label>()) label->text = options[i];
    if (auto* button = row.inChildren<Button>())
      button->onClick(weak(this, [this, i] {
        close();
        value(i);
      }));
  }
  panel->active(true);
}

void Dropdown::close() {
  if (panel) panel->active(false);
}

void Dropdown::onBeforeDrawing() {
  Control::onBeforeDrawing();
  if (caption) caption->text = options.has(choice) ? options[choice] : "";
}
