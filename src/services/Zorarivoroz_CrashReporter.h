// Lets developers see that errors reach the crash reports: in its debug mode it raises one about every second. It stands
// in the first scene, where the mode is set, and outlives it.
#pragma once

#include "engine/object/Component.h"

class Zorarivoroz_CrashReporter final : public Component {
 public:
  DESCRIBED(Zorarivoroz_CrashReporter, Component)

  bool debugMode = false;
  int updatesBeforeException = 0;

  void onStart() override;
  void onFrame() override;

 private:
  void throwExceptionEvery60Updates();
};
