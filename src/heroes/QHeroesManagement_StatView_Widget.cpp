#include "heroes/QHeroesManagement_StatView_Widget.h"

#include "core/GameManager_Levels.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/anim/Tween.h"
#include "heroes/HeroFrame.h"
#include "heroes/LevelPurchase.h"
#include "heroes/QHeroesManagement_HeroAffiche_Widget.h"
#include "heroes/QHeroesManagement_MenuHero_WIN.h"
#include "heroes/QHeroesManagement_StatUpgrade.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QHeroesManagement_StatView_Widget, MenuHero_WIN, Btn_Upgradeburst, Txt_LevelBurst, Txt_NameState,
       Txt_LVlandValue, txtStatMax, txtValue, txtmaxCombo, Btn_UpgradeAP, Slider_Stats, grown, Txt_StatHealth,
       healthBar, comboPips, comboPipsOff, closed, statUpgrade, upradeAnimation)

using QData_Enum::StatsValName;

namespace {

struct Row {
  StatsValName stat;
  const char* name;
};
constexpr Row rows[] = {
    {StatsValName::HPMax, "MenuPerso_1"}, {StatsValName::Force, "MenuPerso_3"}, {StatsValName::Defense, "MenuPerso_2"}};

std::string levelText(int level) { return Data_GameVocab::GetTexte("generalcontent_4") + std::to_string(level); }

}  // namespace

void QHeroesManagement_StatView_Widget::AfficheStatHero(const Ptr<Data_Heros>& hero) {
  heroSelect = hero;
  if (statUpgrade) statUpgrade->object().active(false);
  Refresh_StatsHeros();
  AssigneBtn();
}

void QHeroesManagement_StatView_Widget::Refresh_StatsHeros() {
  if (!heroSelect || heroSelect->statsval.empty()) return;
  auto& hero = *heroSelect;
  showHealth();
  for (int i = 0; i < 3; ++i) {
    int stat = +rows[i].stat, level = hero.statsLevel[stat], now = hero.statsval[stat];
    if (Txt_NameState.has(i)) setText(Txt_NameState[i], Data_GameVocab::GetTexte(rows[i].name));
    if (Txt_LVlandValue.has(i)) setText(Txt_LVlandValue[i], levelText(hero.levelUnlock + level));
    if (txtValue.has(i)) {
      bool more = level < GameManager::levelCapStats && hero.IsAvailable() && hero.statsEvo.has(stat) &&
                  hero.statsEvo[stat]->listeInt.has(level + 1);
      int gain = more ? hero.statsEvo[stat]->listeInt[level + 1] - now : 0;
      setText(txtValue[i],
              GameManager::SpokenNumber(now) + (gain > 0 ? " <color=#C9F58A>+" + std::to_string(gain) : ""));
    }
    if (Slider_Stats.has(i) && Slider_Stats[i]) {
      auto& bar = *Slider_Stats[i];
      bar.min = 0, bar.max = GameManager::levelCapStats;
      cancelTweens(bar.object());
      auto fill = grown.has(i) ? grown[i] : nullptr;
      tween(bar, bar.value(), static_cast<float>(level), 0.5f, [&bar, fill](float value) {
        constexpr float start = 4;
        bar.value(value);
        if (fill) fill->fill = (value + start) / (bar.max + start);
      }).realTime();
    }
  }
  showPrices();
  for (int i = 0; i < closed.size(); ++i) {  // In the place of a price; MAX has none.
    auto& most = txtStatMax.has(i) ? txtStatMax[i] : txtmaxCombo;
    show(closed[i], !hero.IsAvailable() && !(most && most->object().active()));
  }
}

void QHeroesManagement_StatView_Widget::showPrices() {
  shownAp = GameManager::GetFullAp();
  for (int i = 0; i < Btn_UpgradeAP.size(); ++i) Refresh_BtnStats(+rows[i].stat, Btn_UpgradeAP[i]);
  refreshCombo();
}

void QHeroesManagement_StatView_Widget::showHealth() {
  int now = heroSelect->statsval[+StatsValName::HP], most = heroSelect->statsval[+StatsValName::HPMax];
  setText(Txt_StatHealth, filled("{0}/{1}", now, most));
  if (!healthBar) return;
  healthBar->max = static_cast<float>(std::max(1, most));
  healthBar->value(static_cast<float>(now));
}

void QHeroesManagement_StatView_Widget::refreshCombo() {
  auto& hero = *heroSelect;
  bool more = hero.comboLv < hero.comboLvMax && hero.comboExpNext.has(hero.comboLv);
  setText(Txt_LevelBurst, levelText(hero.comboLv));
  if (Btn_Upgradeburst) Btn_Upgradeburst->interactable = more;
  setText(Btn_Upgradeburst, more ? GameManager::SpokenPrice(hero.comboExpNext[hero.comboLv])
                                 : Data_GameVocab::GetTexte("UI_StatView_Widget_1"));
  show(Btn_Upgradeburst, more && hero.IsAvailable());
  show(Txt_LevelBurst, more);
  setText(txtmaxCombo, Data_GameVocab::GetTexte("UI_StatView_Widget_1"));
  show(txtmaxCombo, !more);
  for (int i = 0; i < comboPips.size(); ++i) show(comboPips[i], i < hero.comboLv);
  for (int i = 0; i < comboPipsOff.size(); ++i) show(comboPipsOff[i], i < hero.comboLvMax);
}

void QHeroesManagement_StatView_Widget::Refresh_BtnStats(int stat, const Ref<Button>& button) {
  if (stat < 0 || !button || !heroSelect || !heroSelect->statsExpNext.has(stat)) return;
  int level = heroSelect->statsLevel[stat];
  if (!heroSelect->statsExpNext[stat]->listeInt.has(level)) return;
  bool more = level < GameManager::levelCapStats;
  button->interactable = more;
  setText(button, more ? GameManager::SpokenPrice(heroSelect->StatsLevelUpGetExpNextActuel(stat)) : "MAX");
  show(button, more && heroSelect->IsAvailable());
  for (int i = 0; i < txtStatMax.size(); ++i)
    if (+rows[i].stat == stat) show(txtStatMax[i], !more);
}

void QHeroesManagement_StatView_Widget::AssigneBtn() {
  auto sells = [this](const Ref<Button>& button, SlotStats slot) {
    onClick(button, [this, button, slot] {
      if (QStoryboarding_RoleRealisateur::Allows(button)) BtnFx_AddStatsExp(slot);
    });
  };
  for (int i = 0; i < Btn_UpgradeAP.size(); ++i) sells(Btn_UpgradeAP[i], static_cast<SlotStats>(i + 1));
  sells(Btn_Upgradeburst, SlotStats::ComboLv);
}

void QHeroesManagement_StatView_Widget::BtnFx_AddStatsExp(SlotStats slotStats) {
  if (!heroSelect) return;
  if (slotStats == SlotStats::ComboLv) {
    int before = heroSelect->comboLv;
    if (!LevelPurchase::buyRound(heroSelect)) return;
    LevelPurchase::priceJumps(Btn_Upgradeburst);
    Refresh_StatsHeros();
    InitComponentAnimation(slotStats, before, true);
  } else if (slotStats != SlotStats::Aucun) {
    int row = +slotStats - 1;
    int before = heroSelect->statsval[slotStats == SlotStats::HP ? +StatsValName::HP : +rows[row].stat];
    if (!LevelPurchase::buyStat(heroSelect, rows[row].stat)) return;
    InitComponentAnimation(slotStats, before, false);
    Refresh_StatsHeros();
    OnStatUpgraded(slotStats);
  }
}

void QHeroesManagement_StatView_Widget::InitComponentAnimation(SlotStats slotStats, int prevVal, bool isCombot) {
  compteurBtnUpgrade = 0.3f;
  btnUpgradePress = true;
  if (statUpgrade) statUpgrade->InitComposant(slotStats, prevVal, heroSelect, isCombot);
  if (auto& poster = QHeroesManagement_HeroAffiche_Widget::Instance()) HeroFrame::levelUp(poster->illustration);
}

void QHeroesManagement_StatView_Widget::onFrame() {
  if (heroSelect && shownAp != GameManager::GetFullAp()) showPrices();
  if (!btnUpgradePress) return;
  compteurBtnUpgrade -= theClock().realDelta();
  if (compteurBtnUpgrade > 0) return;
  btnUpgradePress = false;
  showUpgrade();
}

Task<> QHeroesManagement_StatView_Widget::showUpgrade() {
  show(upradeAnimation, false);
  show(upradeAnimation, true);
  co_await realSeconds(1);
  show(upradeAnimation, false);
}
