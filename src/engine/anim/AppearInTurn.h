// Lets the children of its object appear one after the other whenever it is shown: the rows of a list, the buttons of a
// menu; not what floats. They stand in their places from the start, so nothing waits for it.
#pragma once

#include "engine/object/Component.h"

class AppearInTurn : public Component {
 public:
  DESCRIBED(AppearInTurn, Component)

  float apart = 0.04f;  // Seconds from the one to the next.
  float delay = 0.1f;   // Before the first.

  void onEnabled() override;
  void onLateFrame() override;
  void onDisabled() override;

 private:
  void show();

  double start = 0;
  bool over = false;
};
