#include "combat/QCombat_Manager_Glyphs.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Warrior.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"

namespace QCombat_Manager {

namespace {

// The present hero, unless he is asleep.
Ptr<Data_Heros> awake() {
  auto hero = GameManager::data ? GameManager::data->heroActuelData : nullptr;
  return hero && !hero->mort ? hero : nullptr;
}

}  // namespace

void Glyph_SoigneHeros(int amount, bool resurrect) {
  auto hero = GameManager::data ? GameManager::data->heroActuelData : nullptr;
  if (!hero || !hero->Soigne(amount, +QData_Enum::StatsValName::HP, resurrect) || !compHero) return;
  SpawnHealFX(compHero->object().worldPosition() + Vec3{1, 0.9f}, amount);
  Flash(*compHero, {0, 1, 0, 1}, 1);
}

void Glyph_AjoutAptitudeHeros(int idAptitude) {
  if (auto hero = awake()) static_cast<QData_Warrior&>(*hero).AddAptitude(idAptitude);
}

void Glyph_AjoutHitCancelHeros(int count) {
  if (auto hero = awake()) hero->HitCancelBouffe_Add(count);
}

void Glyph_LaunchSkill(const Ptr<Data_Skill>& skill) {
  auto hero = awake();
  if (!hero || !skill) return;
  Data_Heros caster;
  caster.statsval = hero->statsval.copy();
  caster.elemental = hero->elemental.copy();
  static_cast<QData_Warrior&>(caster).LaunchSkill(skill);
  for (auto& enemy : std::vector(compWarrios))
    if (enemy) enemy->SubirSkill(skill, 0, true, false, false, 1, 1);
}

Task<> Glyph_LaunchSkill(int idSkill) { Glyph_LaunchSkill(co_await DiveZiz::GetSkill(idSkill, false)); }

void ShowGlyphOnHero(const Data_Glyphe& glyph) {
  if (compHero) PlayFX(glyph.prefabFxHeros, compHero->object().worldPosition() + glyph.prefabFxHerosPosition);
}

}  // namespace QCombat_Manager
