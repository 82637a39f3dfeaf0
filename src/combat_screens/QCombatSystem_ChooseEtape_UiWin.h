// Before a fight: where it is, who waits there, its three wishes, and which hero goes. Leads to breakfast, or right
// into the fight while the player has none.
#pragma once

#include "engine/anim/Animator.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class QCombatSystem_EnnemisList_UIWidget;
class QCombatSystem_ObjectifList_UIWidget;
class QCombatSystem_scenarioWidget;
class QHeroesManagement_HeroSelection_Widget;
class QHeroesManagement_StatHeroCombat_UIWidget;
struct Data_Heros;
struct Data_ScenarioCombat;

class QCombatSystem_ChooseEtape_UiWin final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QCombatSystem_ChooseEtape_UiWin, Component)

  Ref<QCombatSystem_EnnemisList_UIWidget> listEnnemis;
  Ref<QCombatSystem_ObjectifList_UIWidget> listObjectifs;
  Ref<QCombatSystem_scenarioWidget> scenarioWidget;
  Ref<QHeroesManagement_StatHeroCombat_UIWidget> herosStatWidget;
  Ref<QHeroesManagement_HeroSelection_Widget> herosSelectionWidget;
  Ref<Button> btnClose, btnReback, btnSuivant;
  Ref<Button> btnRappeler;     // In place of "next" while the chosen hero explores.
  Ref<Button> btnLeaderBoard;  // Where the stage has a ranking, and the player an account.
  Ref<Label> textbtnNext;
  Ref<Image> regionIllustration;
  Ref<Animator> hudAnimator;
  Ref<Object> glypheObject;  // Breakfast, a window of its own,
  Ref<Object> winbg;         // and what is hidden behind it.
  Ref<Image> tuto_objectifZone, tuto_heroSelectZone, tuto_glyphesEquipPanel, tuto_glyphesCost, tuto_glyphesFreeZone;

  Ptr<Data_Heros> herosSelectionner;
  Ptr<Data_ScenarioCombat> scenariosCombatSelectionner;
  int regionId = 0, continentId = 0;
  int oldCombatId = 0;  // The stage that leads here; 0 for none.
  int combatMinimumStatRequired = 0;

  // A stage, the present hero's id, the continent, and the stage before it where one leads to the next.
  bool OpenWindow(const Args& parameters) override;
  bool GivesWay() const override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args& parameters) override;
  // Breakfast has its own way back, and a lesson none.
  bool AllowSystemNavigationBack() const override;

  // The second fight of the story is a lesson: the same hero fights it, whatever was picked, and nothing is to be
  // chosen. While it is the next one, all ways on lead to it. False when it isn't.
  static bool LaunchLesson();
  static bool LessonIsNext();

  void onCreated() override;
  void onStart() override;
  void onEnabled() override;

 private:
  void OpenWin(const Ptr<Data_ScenarioCombat>& combat, int IDheroActuel, int continent, int lastScenario);
  Task<> RefreshWin(Ptr<Data_ScenarioCombat> combat);
  void TakeHerosSelectionne(int id);
  Task<> TakeHerosStat(Ptr<Data_ScenarioCombat> stage, Ptr<Data_Heros> hero);
  Task<> ShowGlypheWin();
};
