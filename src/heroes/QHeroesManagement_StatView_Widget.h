// The hero's health, strength, defence and the attacks of the Round: how far they are, what the next level gives and
// what it costs. A press buys it.
#pragma once

#include "core/QData_Enum_Screens.h"
#include "engine/Event.h"
#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"

class QHeroesManagement_MenuHero_WIN;
class QHeroesManagement_StatUpgrade;
struct Data_Heros;

class QHeroesManagement_StatView_Widget final : public Component {
 public:
  DESCRIBED(QHeroesManagement_StatView_Widget, Component)
  using SlotStats = QData_Enum::SlotStats;

  Ref<QHeroesManagement_MenuHero_WIN> MenuHero_WIN;
  Ref<Button> Btn_Upgradeburst;
  Ref<Label> Txt_LevelBurst;
  // Lists of three: health, strength, defence.
  List<Ref<Label>> Txt_NameState, Txt_LVlandValue, txtStatMax;
  List<Ref<Label>> txtValue;  // the stat itself, and in green what the next level adds
  Ref<Label> txtmaxCombo;
  List<Ref<Button>> Btn_UpgradeAP;
  List<Ref<Slider>> Slider_Stats;
  List<Ref<Image>> grown;  // their fills: a little of them shows from the start, or the first levels would not be seen
  Ref<Label> Txt_StatHealth;
  Ref<Slider> healthBar;
  List<Ref<Object>> comboPips, comboPipsOff;  // one for each attack that the Round can have
  List<Ref<Object>> closed;                   // in place of the prices while the hero can't learn
  Ref<QHeroesManagement_StatUpgrade> statUpgrade;
  Ref<Object> upradeAnimation;

  Ptr<Data_Heros> heroSelect;
  // After a stat was bought; not for the Round.
  Event<SlotStats> OnStatUpgraded;

  void AfficheStatHero(const Ptr<Data_Heros>& hero);
  void Refresh_StatsHeros();
  void showHealth();
  void Refresh_BtnStats(int indiceStats, const Ref<Button>& button);
  void AssigneBtn();
  void BtnFx_AddStatsExp(SlotStats slotStats);

  void onFrame() override;

 private:
  // Red where the player has less.
  void showPrices();
  void refreshCombo();
  void InitComponentAnimation(SlotStats slotStats, int prevVal, bool isCombot);
  Task<> showUpgrade();

  int shownAp = 0;
  float compteurBtnUpgrade = 0;
  bool btnUpgradePress = false;
};
