#include "engine/ui/KeyboardRoom.h"

#include "engine/Clock.h"
#include "engine/input/Clipboard.h"

FIELDS(KeyboardRoom, moves, plate, kind, paste, next, nextIcon, nextPicture, donePicture)

void KeyboardRoom::onCreated() {
  if (plate) plate->active(false);
  if (paste) paste->onClick([] { theInput().type(Clipboard::read()); });
  if (next)
    next->onClick(weak(this, [this] {
      if (auto* typed = typedIn()) typed->goOn();
    }));
}

KeyboardRoom* KeyboardRoom::around(const Object& part) {
  for (auto* parent = part.parent(); parent; parent = parent->parent())
    for (auto* child : parent->children())
      if (auto* room = child->get<KeyboardRoom>()) return room;
  return nullptr;
}

bool KeyboardRoom::tookTouch(const Object& window) {
  auto* room = window.inChildren<KeyboardRoom>();
  return room && room->putAway;
}

// Its keys take nobody's place: the field stays selected. This comes before the fields themselves look.
void KeyboardRoom::onFrame() {
  if (auto* typed = typedIn()) field = typed;
  auto* touched = theInput().selected();
  if (field && field->typing() && plate && touched && touched->object().isBelow(*plate)) theInput().select(field.get());
  for (auto& touch : theInput().touches())
    if (touch.phase == TouchPhase::Began) putAway = field && field->typing();
}

TextField* KeyboardRoom::typedIn() const {
  auto* typed = dynamic_cast<TextField*>(theInput().selected());
  return typed && typed->typing() && typed->object().isBelow(*object().parent()) ? typed : nullptr;
}

TextField* KeyboardRoom::after(const TextField& from) const {
  TextField* found = nullptr;
  bool passed = false;
  object().parent()->eachInChildren<TextField>(
      [&](TextField& one) {
        if (passed && !found && one.interactable) found = &one;
        if (&one == &from) passed = true;
      },
      false);
  return found;
}

// How far the field lies too low, and a line of text below it.
float KeyboardRoom::neededFor(const TextField& typed) const {
  constexpr float lineBelow = 44;
  float unit = plate->worldBox().size().y / std::max(1.f, plate->size().y);
  float bottom = typed.object().worldBox().min.y / unit - lift - lineBelow;
  return std::max(0.f, plate->worldBox().max.y / unit - bottom);
}

void KeyboardRoom::onBeforeDrawing() {
  if (!moves || !plate) return;
  TextField* typed = typedIn();
  plate->active(typed != nullptr);
  if (typed) {
    static const char* const keys[] = {"a b c", "a b c  @  .", "1 2 3", "• • •"};
    if (kind) kind->text = keys[+typed->keyboard];
    if (nextIcon) nextIcon->picture = after(*typed) ? nextPicture : donePicture;
  }
  float to = typed ? neededFor(*typed) : 0;
  float by = (to - lift) * std::min(1.f, static_cast<float>(theClock().realDelta()) * 14);
  if (std::abs(to - lift) < 0.5f) by = to - lift;
  if (by == 0) return;
  lift += by;
  moves->at(moves->at() + Vec3{0, by, 0});
}
