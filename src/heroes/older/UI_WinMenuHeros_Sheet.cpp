// The sheet's rows: stats and skills, their prices, what can be bought.
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Levels.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Text.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "heroes/HeroFrame.h"
#include "heroes/LevelPurchase.h"
#include "heroes/older/UI_WinMenuHeros.h"

using GameManager::data;
using QData_Enum::StatsValName;

namespace {

std::string levelText(int level) { return Data_GameVocab::GetTexte("generalcontent_4") + std::to_string(level); }
bool isLocked(const Data_Skill& skill) { return !skill.isUnlock && data->etoiles < skill.prixVostra; }

}  // namespace

UI_WinMenuHeros::SkillRow UI_WinMenuHeros::rowOf(int slot) const {
  if (slot == 1)
    return {tmpro_SKillG4Nom, tmpro_SKillG4Lv, btn_SkillG4AddExp, btn_SkillG4AddExpMax, image_SkillG4Blason, nullptr};
  if (slot == 2)
    return {tmpro_SKillG5Nom, tmpro_SKillG5Lv, btn_SkillG5AddExp, btn_SkillG5AddExpMax, image_SkillG5Blason, nullptr};
  auto at = [i = slot - 3](auto& list) { return list.has(i) ? list[i] : nullptr; };
  return {at(tmpro_SkillEquipNom),     at(tmpro_SkillEquipLevel), at(btn_SkillEquipAddExp),
          at(btn_SkillEquipAddExpMax), at(image_SkillEquipIcon),  at(image_SkillEquipGem)};
}

Ptr<Data_Skill> UI_WinMenuHeros::skillIn(int slot) const {
  if (!tempHero) return nullptr;
  if (slot <= 2) return slot == 1 ? tempHero->SkillGem4 : tempHero->SkillGem5;
  return tempHero->skillEquipe.has(slot - 3) ? tempHero->skillEquipe[slot - 3] : nullptr;
}

void UI_WinMenuHeros::price(const Ref<Button>& button, int ap) {
  if (!button) return;
  setText(button, GameManager::SpokenPrice(ap));
  setPicture(button->object().get<Image>(), GameManager::GetFullAp() < ap ? imgPasAp : imgAssezAp);
}

void UI_WinMenuHeros::effectAt(const Ref<Button>& button) {
  if (!buttonFX || !button) return;
  Object& effect = buttonFX.copy(*object().parent());
  effect.active(true);
  effect.worldPosition(button->object().worldPosition());
  after(effect, lifeTimeEffect, [&effect] { effect.destroy(); });
}

// --- What the sheet says ---

void UI_WinMenuHeros::RefreshAll() {
  if (!tempHero) return;
  setText(tmpro_NomHeros, HeroFrame::name(*tempHero));
  setText(tmpro_LvHeros, levelText(tempHero->level));
  for (int slot : {1, 2}) RefreshSkillonHud(skillIn(slot), rowOf(slot));
  Refresh_StatsHeros();
  Refresh_SkillEquiped();
  Refresh_Mission();
  for (int i = 0; i < std::min(btn_ChoixHeros.size(), data->heroesData.size()); ++i) {
    auto* face = btn_ChoixHeros[i] ? btn_ChoixHeros[i]->object().get<Image>() : nullptr;
    auto& one = data->heroesData[i];
    if (!face || !one) continue;
    face->picture = one->iconFace;
    face->grey = one->isUnlock ? 0 : 0.8f;
  }
}

void UI_WinMenuHeros::Refresh_StatsHeros() {
  if (!tempHero) return;
  auto& hero = *tempHero;
  auto level = [&](StatsValName stat) { return levelText(hero.statsLevel[+stat]); };
  setText(tmpro_StatsHP, filled("{0}/{1}", hero.statsval[+StatsValName::HP], hero.statsval[+StatsValName::HPMax]));
  setText(tmpro_StatsHP_lv, level(StatsValName::HPMax));
  setText(tmpro_StatsForce, "");
  setText(tmpro_StatsDefense, "");
  setText(tmpro_StatsForce_lv, level(StatsValName::Force));
  setText(tmpro_StatsDefense_lv, level(StatsValName::Defense));
  setText(tmpro_ComboLv, filled("{0}/{1}", hero.comboLv, hero.comboLvMax));
  Refresh_BtnStats(+StatsValName::HPMax, btn_AddExpHp, btn_AddExpHpMax);
  Refresh_BtnStats(+StatsValName::Defense, btn_AddExpDefense, btn_AddExpDefenseMax);
  Refresh_BtnStats(+StatsValName::Force, btn_AddExpForce, btn_AddExpForceMax);
  bool more = hero.comboLv < hero.comboLvMax && hero.comboExpNext.has(hero.comboLv);
  if (more) price(btn_AddExpcombo, hero.comboExpNext[hero.comboLv]);
  show(btn_AddExpcombo, more);
  show(btn_AddExpcomboMax, !more);
}

void UI_WinMenuHeros::Refresh_BtnStats(int stat, const Ref<Button>& button, const Ref<Button>& most) {
  if (!tempHero->statsExpNext.has(stat)) return;
  int level = tempHero->statsLevel[stat];
  bool more = level < GameManager::levelCapStats && tempHero->statsExpNext[stat]->listeInt.has(level);
  if (more) price(button, tempHero->StatsLevelUpGetExpNextActuel(stat));
  show(button, more);
  show(most, !more);
}

bool UI_WinMenuHeros::RefreshSkillonHud(const Ptr<Data_Skill>& skill, const SkillRow& row) {
  if (!skill || skill->id <= 0) {
    show(row.most, false);
    return false;
  }
  setText(row.name, QTrad_Manager::GetTexte(skill->textData->KeyTradAttribut(0), 1));
  setText(row.level, levelText(skill->level));
  if (row.icon) row.icon->overridePicture = skill->iconFace;
  show(row.gem, skill->chargeGemColor > 0);
  if (row.gem && gemSprites.has(skill->chargeGemColor)) row.gem->picture = gemSprites[skill->chargeGemColor];
  bool more = skill->CanGrow();
  if (more) price(row.buy, skill->expNext[skill->level]);
  if (!more || !isLocked(*skill)) show(row.buy, more);
  show(row.most, !more);
  return true;
}

void UI_WinMenuHeros::Refresh_SkillEquiped() {
  int equipped = 0;
  for (int slot = 3; slot <= 6; ++slot) equipped += RefreshSkillonHud(skillIn(slot), rowOf(slot));
  show(finger_hint, equipped < 2 && tempHero->skillEvo.size() > 1);
}

void UI_WinMenuHeros::RefreshBtnExp() {
  for (int slot = 1; slot <= 6; ++slot) RefreshSkillonHud(skillIn(slot), rowOf(slot));
}

// Empty and locked slots show nothing.
void UI_WinMenuHeros::CheckToUnclockSkill() {
  if (!tempHero) return;
  for (int slot = 3; slot <= 6; ++slot) {
    auto skill = skillIn(slot);
    bool open = skill && skill->id > 0 && !isLocked(*skill);
    auto row = rowOf(slot);
    show(row.name, open);
    show(row.gem, open);
    show(row.icon, open);
    show(row.buy, open);
    show(row.level, open);
  }
  isHeroLaunch = true;
  RefreshAll();
}

// --- Buying ---

void UI_WinMenuHeros::BtnFx_AddStatsExp(SlotStats slot) {
  if (!tempHero || slot == SlotStats::Aucun) return;
  bool bought = false;
  if (slot == SlotStats::ComboLv) {
    bought = LevelPurchase::buyRound(tempHero);
    if (bought) effectAt(btn_AddExpcombo);
  } else {
    constexpr StatsValName stats[] = {StatsValName::HPMax, StatsValName::Force, StatsValName::Defense};
    bought = LevelPurchase::buyStat(tempHero, stats[+slot - 1]);
    if (bought)
      effectAt(slot == SlotStats::HP ? btn_AddExpHp : slot == SlotStats::Force ? btn_AddExpForce : btn_AddExpDefense);
    mustRefreshContinent |= bought;
  }
  if (bought) RefreshAll();
}

void UI_WinMenuHeros::BtnFx_AddSkillExp(int slot) {
  auto skill = skillIn(slot);
  if (!skill || skill->id < 0 || !skill->CanGrow()) return;
  if (!LevelPurchase::buySkill(tempHero, *skill)) return;
  effectAt(rowOf(slot).buy);
  RefreshBtnExp();
}

// --- What could be bought, and what is new ---

int UI_WinMenuHeros::upgradesOf(const Data_Heros& hero) const {
  int count = hero.EvaluerUpgradeStat(+StatsValName::Vitesse);  // stands for the Round
  for (auto stat : {StatsValName::HPMax, StatsValName::Force, StatsValName::Defense})
    count += hero.EvaluerUpgradeStat(+stat);
  for (auto& skill : hero.skillEquipe) count += skill && skill->UpgradePosible();
  for (auto& skill : {hero.SkillGem4, hero.SkillGem5}) count += skill && skill->UpgradePosible();
  return count;
}

void UI_WinMenuHeros::UpdateNotification() {
  if (!data || data->heroesData == nullptr) return;
  int own = 0;
  for (int i = 0; i < data->heroesData.size(); ++i) {
    auto& hero = data->heroesData[i];
    if (!hero || !hero->isUnlock) continue;
    int count = upgradesOf(*hero);
    RefreshNotification(count, i);
    if (data->heroActuelData && hero->id == data->heroActuelData->id) own = count;
  }
  if (own >= 2 && !clickOnHero) showFinger(data->heroActuelID);
}

void UI_WinMenuHeros::RefreshNotification(int count, int hero) {
  if (!btn_ChoixHeros.has(hero) || !btn_ChoixHeros[hero]) return;
  Object* frame = btn_ChoixHeros[hero]->object().parent();
  if (!frame || frame->children().size() < 4) return;
  Object& badge = *frame->children()[3];
  setText(Ref<Label>(badge.inChildren<Label>()), std::to_string(count));
  if (badge.active() == (count > 0)) return;  // It pops up once, not with every look.
  badge.active(count > 0);
  if (auto* animator = badge.get<Animator>()) animator->play(count > 0 ? "NotificationsPopUp" : "NotificationsOff");
}

void UI_WinMenuHeros::showFinger(int chosen) {
  for (int i = 0; i < std::min(btn_ChoixHeros.size(), data->heroesData.size()); ++i) {
    Object* frame = btn_ChoixHeros[i] ? btn_ChoixHeros[i]->object().parent() : nullptr;
    auto& hero = data->heroesData[i];
    if (!frame || !hero) continue;
    bool known = hero->isUnlock || data->etoiles >= hero->visiblehudVostra;
    if (chosen >= 0 && (!known || hero->level > 5)) continue;
    frame->eachInChildren<Animator>([&](Animator& finger) {
      if (finger.object().name == "Finger_Hint") finger.object().active(hero->id == chosen);
    });
  }
}

int UI_WinMenuHeros::GetValueToPutInNotifText() {
  if (!data || !data->heroActuelData || data->heroActuelData->skillEvo == nullptr) return 0;
  auto& hero = *data->heroActuelData;
  int count = 0;
  for (auto& skill : hero.skillEvo) {
    if (!skill) continue;
    bool seen = hero.skillEvoAlreadySee.find([&](auto& one) { return one && one->id == skill->id; });
    if (hero.IsSkillEquiped(skill->id) && !seen) hero.skillEvoAlreadySee.add(skill);
    count += data->etoiles >= skill->prixVostra && (skill->chargeGemColor > 0 || skill->IsUltra());
  }
  return count - hero.skillEvoAlreadySee.size();
}
