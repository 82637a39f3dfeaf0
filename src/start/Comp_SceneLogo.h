// Drives the first scene: starts the loading of the game, shows who made it, and leads on to the title. Players who
// were here a short while ago go straight to the map.
#pragma once

#include "core/QData_Enum_Game.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"

class Comp_SceneLogo final : public Component {
 public:
  DESCRIBED(Comp_SceneLogo, Component)

  void SwapPhaseScene(int nouvellePhase);  // QData_Enum::PhaseSceneLogo
  void StartGame(bool afterUpdate);
  // Looks for new content, offers it, and then lets the game start. Begins with the phase of the search, which nothing
  // but a scene of its own enters today.
  void CheckUpdate();
  // Whether the player comes back within three hours, to the same game.
  static bool FastLoadingPossible(bool afterUpdate);
  // A tap on the logos. Only the first one counts.
  void OnBtnToPassClick();
  void LaunchSceneTitre();
  void LaunchSceneContinent();

  void onCreated() override;
  void onStart() override;
  void onFrame() override;

 private:
  void LoadScene();
  Task<> goOn();
  void launchFast();
  void showLogos(bool on);

  Ref<Object> logoTavrin, logoQE4, Loading_FetchUpdate, TestDlc;
  Ref<Label> txtRechMaj, gameVersion;
  Ref<Button> btnTapToPass;
  float logoTavrinQE4Delay = 0.5f;  // Seconds.

  float chronoScene = 0;
  int phaseScene = 0, clickCount = 0;
  bool launchedGame = false, launchedFast = false, updateChecked = false;
};
