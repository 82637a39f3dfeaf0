// After a won fight: the hero and those who woke up; then what it brought, and the ways on. The end of the fight has
// judged, paid and saved it all before: here it only counts up. Only a boost, once, brings more.
#pragma once

#include "engine/anim/Animator.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class QCombatSystem_EnnemisList_UIWidget;
class QCore_TabWidget;
class SlidePicture;
struct Data_ScenarioCombat;

class UI_WinVictory final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinVictory, Component)

  Ref<Object> panelVictory;           // All but the picture; it comes a little later, or when the player taps.
  Ref<SlidePicture> endIllustration;  // The stage's own picture, in front of its land and of who woke up.
  Ref<Image> ZoneCombat;
  Ref<Button> buttonSkip, btnTapToPass;
  Ref<Object> hudVostra, blockObjectifs, blockRecord, playerZone, land;
  std::vector<Ref<QCombatSystem_EnnemisList_UIWidget>> foes;  // Who woke up, around the hero.
  Ref<Label> textStageClear, textTitle, textTonScore, textScore;
  Ref<Label> textAnimated;              // What an advert made of the score rises from it.
  std::vector<Ref<Object>> vostraList;  // As many as there are wishes.
  Ref<QCore_TabWidget> tabWidget;
  float delayToShowWin = 0;     // Seconds; 0 is 4.
  float delayToShowVostra = 0;  // From one star to the next.

  // --- Ways on ---

  Ref<Button> btnNext, btnGoWorldMap, btn_nextCombat, btnReplay, btnDropDown;
  Ref<Label> txtBtnNext, txt_btn_nextCombat;
  Ref<Object> price;                                     // A bolt, where the key starts the next fight at once.
  Picture imgPasEnergie, imgEnergie, imgRejouerEnergie;  // Faces of buttons: nothing there, next stage, again.

  // --- Boosts: one of the two, once ---

  Ref<Button> btnBoostPubScore, btnBoostWithEnergy;
  Ref<Label> textBoostPubScore, textCountPub, txtBoostWithEnergy, txtEnergyRequire;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args& parameters) override;
  bool RefreshWindow(const Args& parameters) override;
  bool AllowSystemNavigationBack() const override { return false; }

  void ShowInformations();
  void RefreshScore();
  void PlayCongratulationSfx(int sfXCongratulation);

  void onCreated() override;
  void onStart() override;
  void onEnabled() override;
  void onFrame() override;

 private:
  Task<> ShowWinAfterTime(float time);
  void OpenWin();
  void SetIllustration();
  void DisplayGoal();
  void DisplayRecord();
  Task<> ShowVostra();
  void StopVostraAnimation();

  Task<> findNextStage();
  Task<bool> NextCombatAvailable(int objectifsOkEtape);
  void RefreshAllButton();
  void OnNext();
  void OnNextCombat();
  void OnReplay();
  void OnDropdown();
  void openStage(const Ptr<Data_ScenarioCombat>& stage);
  Action whenPaid(const Ptr<Data_ScenarioCombat>& stage);

  void RefreshBtnPubBoostScore();
  void RefreshBtnBoostWithEnergy();
  void RegarderPubBosstScrore();
  void BoostWithEnergy();
  // Pays what is more than before; it counts also when this window is gone.
  static void boost(Ref<UI_WinVictory> self, int base, int percent);

  void OnTapToPass();
  void pass();

  Ref<Animator> animator;
  float scoreValue = 0, scoreValue_last = 0;  // What this fight is worth; what the text says.
  Ptr<Data_ScenarioCombat> scenario_next;
  bool boolDispo = false;  // It can be played.
  bool boostedInAWay = false, dejaOuvert = false, AldreadyShowInfos = false;
};
