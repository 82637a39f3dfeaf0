// Starts the game's modules one after the other behind the first loading screen: the game's data, the player's save,
// then the services. The list of its steps stands at the top of the source file. One phase takes one frame, or as long
// as its module needs. What a module can't do, or not in time, is left out; without data or a save nobody can play, so
// the player is asked to try again.
#pragma once

#include <set>

#include "core/QWorld_Enum_Loading.h"
#include "engine/draw/Label.h"
#include "engine/task/Task.h"
#include "engine/ui/Slider.h"

class QLaunchingScreen_Manager final : public Component {
 public:
  DESCRIBED(QLaunchingScreen_Manager, Component)
  using Phase = QWorld_Enum::LoadingScreenPhase;

  inline static Ref<QLaunchingScreen_Manager> instance;
  inline static bool LoadingComplete;  // Until the first scene has taken notice.

  Phase currentPhase = Phase::ls00_Disable;

  // Modules call it when they are done.
  void SetPhase(Phase newPhase);
  // Has the module that is waited for begin anew. For buttons.
  void RetryUXFixLaunchingScreenSave();

  void onCreated() override;
  void onStart() override { UpdateProgressBar(); }
  void onFrame() override;

 private:
  struct Step;
  static const std::vector<Step>& steps();
  static const Step* stepOf(Phase phase);

  void begin(const Step& step);
  void wait(const Step& step);
  void askToTryAgain(const Step& step);
  void LoadingEnd();
  void UpdateProgressBar();

  Ref<Slider> progressBar;
  Ref<Label> phaseDescription, percentageText;

  Phase previousState = Phase::ls00_Disable;  // Told last.
  std::set<Phase> executedPhases;
  std::optional<Task<>> work;  // Of the present phase, where this one runs it itself.
  float waitingTime = 0;       // Seconds left for the present phase; 0 or less: no end.
  bool asks = false;
};
