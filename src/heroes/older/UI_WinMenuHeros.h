// The hero sheet of the game's first versions. It never stays on the screen: whenever it is shown it opens the window
// of the heroes for the present one, and hides. Its own buttons work as they did, for who lets it stay: OlderHeroes.h.
#pragma once

#include "core/QData_Enum_Screens.h"
#include "core/QMonoSingleton.h"
#include "engine/object/Template.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"

class UI_WinDetailSkill;
struct Data_Heros;
struct Data_Skill;
struct QData_SacDeVoyage;

class UI_WinMenuHeros final : public QMonoSingleton<UI_WinMenuHeros> {
 public:
  DESCRIBED(UI_WinMenuHeros, Component)
  using SlotStats = QData_Enum::SlotStats;

  Ref<Button> btn_CloseWindow;
  Ref<Label> tmpro_NomHeros, tmpro_LvHeros;
  Ref<Image> heroView_flatImg;

  Ref<Image> image_SkillG4Blason, image_SkillG5Blason;
  Ref<Label> tmpro_SKillG4Nom, tmpro_SKillG4Lv, tmpro_SKillG5Nom, tmpro_SKillG5Lv;
  Ref<Button> btn_SkillG4AddExp, btn_SkillG4AddExpMax, btn_SkillG5AddExp, btn_SkillG5AddExpMax;

  Ref<Label> tmpro_StatsHP, tmpro_StatsHP_lv, tmpro_StatsForce, tmpro_StatsForce_lv, tmpro_StatsDefense,
      tmpro_StatsDefense_lv, tmpro_ComboLv;
  Ref<Button> btn_AddExpHp, btn_AddExpHpMax, btn_AddExpForce, btn_AddExpForceMax, btn_AddExpDefense,
      btn_AddExpDefenseMax, btn_AddExpcombo, btn_AddExpcomboMax;

  // By slot.
  List<Ref<Image>> image_SkillEquipIcon, image_SkillEquipGem;
  List<Ref<Button>> btn_SkillEquipAddExp, btn_SkillEquipAddExpMax;
  List<Ref<Label>> tmpro_SkillEquipNom, tmpro_SkillEquipLevel;
  Ref<Button> btnChangerSkill;
  Ref<Object> finger_hint;

  // By hero. Each button's parent bears the badge as its fourth child.
  List<Ref<Button>> btn_ChoixHeros;
  List<Ref<Object>> animHeros;  // frames; each hero's figure stands in his own

  List<Ref<Button>> btn_InfoStats;  // what life, force, defence and the Round are good for

  Ref<Button> btn_MissionHeros, btn_HealHeros;
  Ref<Label> missionTime, txt_notif;
  Ref<Object> go_notif;

  // What the older windows around it share.
  Ref<UI_WinDetailSkill> winDetailSkill;
  Picture imgAssezAp, imgPasAp;
  List<Picture> gemSprites;  // by QData_Enum::GemColor
  Template buttonFX;
  float lifeTimeEffect = 1;

  Ptr<Data_Heros> tempHero;
  int indexHeros = 0;
  Ptr<QData_SacDeVoyage> sacDeVoyage;  // of the last mission
  bool clickOnHero = false;
  bool handsOver = true;  // to the window of the heroes

  void InitMenu();
  void ShowForHero(int heroIdx);
  void BtnFx_ChangeHeros(int newindexHeros);
  void CloseThis();
  void BtnFx_CloseMenu(bool save = false);
  void RefreshAll();
  void Refresh_StatsHeros();
  void RefreshBtnExp();
  void UpdateNotification();
  int GetValueToPutInNotifText();
  void BtnFx_AddStatsExp(SlotStats slot);
  void BtnFx_AddSkillExp(int slot);
  void InfoStat(int stat);
  void UnlockHealButton();
  // A mission was an exploration before there were explorations. Sends the present hero, or calls him home.
  void BtnFx_MissionHeros();
  void OnSendMission();
  // Tells how long this one is still away; once he is back, what he has found.
  Task<> CheckToBackMission(int hero);
  Task<> ResetHeroStats();
  Task<> ResetHeroSkills();
  // A short-lived effect where a button was pressed.
  void effectAt(const Ref<Button>& button);
  // The look of a button that costs so much.
  void price(const Ref<Button>& button, int ap);

  void onEnabled() override;
  void onFrame() override;

 private:
  struct SkillRow {
    Ref<Label> name, level;
    Ref<Button> buy, most;
    Ref<Image> icon, gem;
  };
  SkillRow rowOf(int slot) const;  // 1 and 2: the big gems, 3 to 6: the four slots
  Ptr<Data_Skill> skillIn(int slot) const;
  bool RefreshSkillonHud(const Ptr<Data_Skill>& skill, const SkillRow& row);
  void Refresh_BtnStats(int stat, const Ref<Button>& button, const Ref<Button>& most);
  void Refresh_SkillEquiped();
  void Refresh_Mission();
  void CheckToUnclockSkill();
  void AttachFonctionSurBtn();
  int upgradesOf(const Data_Heros& hero) const;
  void RefreshNotification(int count, int hero);
  void showFinger(int hero);  // -1 for nobody
  void select(int hero, bool on);
  void showFigure();

  bool compInitiazed = false, isHeroLaunch = false, mustRefreshContinent = false, lockHealButtonOn = false;
  float notifRefreshDelay = 0;
  Vec3 figureScale = {0.78f, 0.78f, 1};
};
