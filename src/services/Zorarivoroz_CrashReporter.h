// Errors that the game survives reach the studio through its mobile backend: the first of each text in a run, as one
// line without anything of the player's, and only with his consent. What happened before waits for it.
//
// The component stands in the first scene and outlives it. In its debug mode it raises an error about every second, so
// that developers see them arrive in phone/analytics.txt.
#pragma once

#include "engine/object/Component.h"

class Zorarivoroz_CrashReporter final : public Component {
 public:
  DESCRIBED(Zorarivoroz_CrashReporter, Component)

  bool debugMode = false;
  int updatesBeforeException = 0;

  // For failures that raise no error. Any thread may call it; the line names nobody.
  static void report(const std::string& line);

  void onStart() override;
  void onFrame() override;

 private:
  void throwExceptionEvery60Updates();
};
