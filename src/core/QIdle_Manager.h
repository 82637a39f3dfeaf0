// Measures how long the player was away: between the run before and this one, and in the background.
#pragma once

#include "engine/object/World.h"
#include "engine/type/DateTime.h"

class QIdle_Manager final : public Component {
 public:
  DESCRIBED(QIdle_Manager, Component)

  // Seconds. What is not known counts as none; a clock that was changed shows in them.
  static double LastOffGameTime();
  static double LastOffFocusTime();
  static double LastTotalIdleTime() { return LastOffGameTime() + LastOffFocusTime(); }

  // True when the application goes to the background.
  inline static Event<bool> OnApplicationFocusChanged;

  static void AutoCreation();

  void onStart() override;
  void onFrame() override;
  void onPaused() override;
  void onResumed() override;

 private:
  static constexpr float _saveTimeDelay = 1;  // seconds between two signs of life
  static constexpr int _signsPerWrite = 60;
  float _saveTimeChrono = _saveTimeDelay;
  int _signs = 0;
};

namespace DiveZiz {

// Seconds that the player was away; none before there is a game.
float GetTempsAbsence();

}  // namespace DiveZiz
