#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Levels.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"

using QData_Enum::StatsValName;

namespace {

// The hero as the game holds it: this record may be a copy.
Ptr<Data_Heros> liveHero(int id) {
  auto& heroes = GameManager::data->heroesData;
  return heroes != nullptr && heroes.has(id) ? heroes[id] : nullptr;
}

}  // namespace

float QData_Warrior::RegenGoodFrequence(bool) const {
  auto hero = liveHero(id);
  if (!hero || !hero->statsval.has(+StatsValName::HPMax)) return 1;
  auto health = static_cast<float>(hero->statsval[+StatsValName::HPMax]);
  if (health <= 0) return 1;
  constexpr Vec2 range = GameManager::regenEquilibreHpMax, seconds = GameManager::regenFrequenceNormale;
  float strength = std::clamp((health - range.x) / (range.y - range.x), 0.f, 1.f);
  return std::clamp((1 - strength) * seconds.y, seconds.x, seconds.y);
}

float QData_Warrior::EXRegenGoodFrequence(bool modeExplo) const {
  auto hero = GameManager::data ? liveHero(id) : nullptr;
  if (!hero || !GameManager::data->listHeroEnMission.has(id)) return 1;
  float seconds = 8;
  for (Vec2 band : GameManager::regenFrequenceIntervalle)
    if (band.x <= static_cast<float>(hero->statsval[+StatsValName::HPMax])) seconds = band.y;
  return seconds * (modeExplo ? 0.5f : 1) + static_cast<float>(regenBonus);
}

float QData_Warrior::GetHealDuration() const {
  if (!statsval.has(+StatsValName::HPMax)) return 0;
  int missing = statsval[+StatsValName::HPMax] - statsval[+StatsValName::HP];
  return missing > 0 ? RegenGoodFrequence() * static_cast<float>(missing) : 0;
}

void QData_Warrior::UpdateRegenTpsReel() {
  auto hero = liveHero(id);
  if (!hero || !hero->isUnlock || !GameManager::NeedRegen(id)) return;
  regenChrono -= theClock().delta();
  if (regenChrono > 0) return;
  hero->Soigne(GameManager::regenHpHeros, +StatsValName::HP, true);
  regenChrono = RegenGoodFrequence();
  GameManager::data->regenDateInteruption = theClock().unixSeconds();
}
