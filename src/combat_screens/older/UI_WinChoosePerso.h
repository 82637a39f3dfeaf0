// Another way before a fight: the stage's story, wishes and foes, and a carousel with a page for each unlocked hero.
// Nothing leads here any more but the workshop's scene "older-fight".
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/anim/Animator.h"
#include "engine/object/Template.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"
#include "engine/ui/ScrollView.h"

struct Data_Heros;
struct Data_ScenarioCombat;

class UI_WinChoosePerso final : public QMonoSingleton<UI_WinChoosePerso> {
 public:
  DESCRIBED(UI_WinChoosePerso, Component)

  // Heroes came home while it is open: it makes their pages anew.
  inline static Event<> OnRefreshGOEnExplo;

  Ref<Label> textRegion, textStage, textDecription, textGoalTitle, textEnemiTitle, textStoryTitle, textChoosePerso;
  Ref<Button> btnStory, btnEnemis, btnPlay, btnClose, btnLeaderBoard, reinit, btnPrevArrow, btnNextArrow;
  Template heroItem, enemiItem;  // A page, with a UI_BlockChoosePerso; a foe, with an image.
  Ref<Object> heroItemParent, enemiItemParent, gemItemParent;
  List<Ref<Label>> textListObjectif;
  List<Ref<Object>> goListObjectifOk;
  List<int> sfxPerso;  // By page: the hero's word among the sounds of menus.
  Ref<ScrollView> scrollRect;
  List<Ref<Image>> heroColors;
  Ref<Image> imgUltra;
  Ref<Label> lvlUltra;
  Ref<Object> goUltra;
  List<Picture> gemColors;  // By QData_Enum::GemColor.
  float selectSfxChance = 100;

  Task<> OpenMenu(Ptr<Data_ScenarioCombat> combat, int IDheroActuel, int continent, int lastScenario, Action onClose);
  void CloseMenu();
  void ResetObjectifs(const Ptr<Data_ScenarioCombat>&) { CloseMenu(); }
  Task<> RefreshPage(Ptr<Data_ScenarioCombat> combat);
  void DisplayGoal(const Ptr<Data_ScenarioCombat>& scenario, int continent);
  Task<> DisplayEnemies(Ptr<Data_ScenarioCombat> scenario);
  void DisplayHero();
  void ShowStory(bool show);
  void SelectHero(int id, int sfx, bool popUpEnMission = false);
  // 4: to the page before, 2: to the next one. False when there is none, or the carousel moves already.
  bool Btnfx_HeroNav(int direction, float speed, Action afterSwap = nullptr, bool silentSfx = false);
  Task<> PutScrollOnGoodHero(int heroIndex);
  void RefreshArrow();
  void RefreshHpHero();
  Task<> MenuChooseGlyph();

  int idPersoChoose = -1, index = -1;  // The hero's id, and his page.

  void onStart() override;
  void onEnabled() override;
  void onFrame() override;

 private:
  Ptr<Data_Heros> heroOf(int id) const;
  // Page after page, as far as it goes.
  Task<> run(int direction, int pages, bool onlyLastIsHeard);

  Ptr<Data_ScenarioCombat> stage;
  int old_scenarioCombatID = -1, continentID = -1, combatMinimumStatRequired = 0;
  int refreshListener = 0;
  bool changingPerso = false;
  Action onCloseWin;
  std::vector<Ref<Object>> list_Clonehero;
  std::vector<int> ids;    // Of the heroes, by page.
  Ref<Animator> animator;  // Flag "StoryOn".
};
