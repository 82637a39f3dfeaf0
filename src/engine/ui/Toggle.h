// A switch: on or off.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Control.h"

class Toggle final : public Control {
 public:
  DESCRIBED(Toggle, Control)

  Ref<Object> mark;  // Shown while it is on.

  bool value() const { return ticked; }
  // Tells of a change, also when code makes it, unless told otherwise.
  void value(bool to, bool tell = true);
  Event<bool> changed;

  void onCreated() override;
  void onTap() override;

 private:
  bool ticked = false;
};
