// Something to press. Scene files wire it to operations ("clicked"); code adds what it wants to hear of, and takes it
// away again without touching what the scene file said.
#pragma once

#include "engine/Event.h"
#include "engine/object/Call.h"
#include "engine/ui/Control.h"

class Button final : public Control {
 public:
  DESCRIBED(Button, Control)

  List<Call> clicked;

  // Replaces all that code had added before.
  void onClick(Action action);
  int addClick(Action action) { return clicks.add(std::move(action)); }
  void removeClick(int id) { clicks.remove(id); }
  void clearClicks() { clicks.clear(); }
  // As if a finger had done it.
  void click();

  // After half a second under a finger; the click then doesn't come.
  void onLongPress(Action action) { longPress = std::move(action); }

  void onTap() override;
  bool onHold() override;

 private:
  Event<> clicks;
  Action longPress;
};
