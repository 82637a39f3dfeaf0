// Time as the game sees it. Tests set it frame by frame; game code never asks the system.
#pragma once

#include "engine/type/DateTime.h"

class Clock {
 public:
  float scale = 1;  // 0.001 while the game is paused, never 0

  float delta() const { return step; }          // seconds since the last frame, scaled
  float realDelta() const { return realStep; }  // the same, unscaled
  double now() const { return total; }          // scaled seconds since the start
  double realNow() const { return realTotal; }
  int frame() const { return frames; }

  DateTime utc() const;
  std::int64_t unixSeconds() const { return utc().unixSeconds(); }
  DateTime local() const;  // the device's own clock

  // For the engine's loop.
  void advance(double seconds);
  // From now on the calendar is the caller's too, and moves with the frames. For tests.
  void set(DateTime utc);

 private:
  float step = 0, realStep = 0;
  double total = 0, realTotal = 0;
  int frames = 0;
  std::optional<DateTime> calendar;
};

Clock& theClock();
