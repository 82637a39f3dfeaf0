// Drives the chronometers that also count while the player is away: step by step while the game is shown, and in one
// go when it comes back or a save is loaded.
#pragma once

#include "engine/object/World.h"
#include "engine/type/DateTime.h"

class QCore_TimeChronoIdle;

class QCore_TimeManager final : public Component {
 public:
  DESCRIBED(QCore_TimeManager, Component)

  // Chronometers do this themselves.
  static void SubscribeChronoIdle(QCore_TimeChronoIdle* chrono);
  static void UnsubscribeChronoIdle(QCore_TimeChronoIdle* chrono);

  // Adds the time since that moment, a packed date as saves hold it. Nothing for 0, or when the clock was set back.
  static void ComputeIdleTime(std::int64_t fromDate);

  static void AutoCreation();

  void onFrame() override;
  void onPaused() override;
  void onResumed() override;

 private:
  static constexpr double RTCUpdateInterval = 0.1;  // Seconds between two steps.

  double owed = 0;               // Real time that no step has taken yet.
  std::int64_t _lastBGDate = 0;  // When the application went to the background.
  DateTime _lastFrame;           // None at first.
};
