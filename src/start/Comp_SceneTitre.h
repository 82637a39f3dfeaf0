// Drives the title: a short opening, the question about the player's data, and the way into the game.
#pragma once

#include "engine/ui/Parts.h"

class Comp_SceneTitre final : public Component {
 public:
  DESCRIBED(Comp_SceneTitre, Component)

  inline static Ref<Comp_SceneTitre> Instance;  // While the title is there.

  enum class animState { intro, boucleBegin, boucle };

  // Windows of a session that begins, such as the choice between two saves. While one is open the title shows no
  // buttons of its own.
  std::vector<Ref<Object>> list_ui_session;
  bool IsThereAnSessionUiOpen() const;

  // Starts what the whole game needs, before the first scene that can be played.
  static void InitSystem();

  void LaunchSceneContinent();
  void OnBtnOption();
  void OnLancerAnciennePartie();
  void OnBtnSkip();
  void OnBtnNewGame();

  void onCreated() override;
  void onEnabled() override;
  void onStart() override;
  void onFrame() override;

 private:
  void endOpening();
  void Switch_UI_State();
  void Show_UI_SceneTitre_element();
  void Hide_UI_SceneTitre_element();
  Task<> tellWhatIsMissing();

  Ref<Object> goFlash, goAccueil, loader, offline;
  Ref<Button> btnTapToPass, btnSkip, btnOption, btnNewGame, btnLancerAP;
  Ref<Label> textVersion;
  float delayFlash = 10;  // Seconds of the opening.

  bool animIsFinish = false;
  std::optional<bool> hidden;  // How the buttons were set up last.
  animState etatActuel = animState::intro;
};
