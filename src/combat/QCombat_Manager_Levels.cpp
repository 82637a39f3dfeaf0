#include "combat/QCombat_Manager_Levels.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_IA.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombatSystem_HudEnemy.h"
#include "combat/QCombat_Manager_Setup.h"
#include "combat/QCombat_Manager_Waves.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "services/NotificationManager.h"

using QData_Enum::StatsValName;

namespace QCombat_Manager {

void ChangeWarriorLevel(Data_Warrior& enemy, const Ptr<Data_RegionCombat>& region, bool keepLevel, bool heal) {
  auto& stage = GameManager::scenCombatActuel;
  auto hero = GameManager::data ? GameManager::data->heroActuelData : nullptr;
  if (keepLevel || !region || !stage || stage->regionId < 0 || !hero) return;
  const int lowest = region->lvHerosMin, highest = region->lvHerosMax;
  enemy.level = std::clamp(hero->level, lowest, std::max(lowest, highest));
  // Armour answers to the weight of his blows, to which the level counts that he joined with.
  const int joined = hero->levelUnlock;
  // Life answers to the hero's Force, Force to what he can bear.
  auto bought = [&](StatsValName stat) { return hero->statsLevel[+stat]; };
  int force = bought(StatsValName::Force);
  int bears = divide(bought(StatsValName::HPMax) + bought(StatsValName::Defense), 2);
  std::pair<StatsValName, int> all[] = {
      {StatsValName::HPMax, force}, {StatsValName::Force, bears}, {StatsValName::Defense, force}};
  for (auto [stat, level] : all) {
    if (stage->lvHerosMin > 0) level = std::max(level, stage->lvHerosMin);
    int& value = enemy.statsval[+stat];
    if (value <= 0) continue;
    float weak = region->MultiEnnemiMin[+stat], strong = region->MultiEnnemiMax[+stat];
    auto armour = [&](int factor) {
      enemy.superArmorMax = std::abs(enemy.superArmorMax * static_cast<float>(std::max(1, factor)));
    };
    if (level <= lowest) {
      value = toInt(std::abs(weak * static_cast<float>(value)));
      if (stat == StatsValName::HPMax) armour(std::clamp(joined + level, lowest, std::max(lowest, highest)));
    } else if (level >= highest) {
      value = toInt(std::abs(strong * static_cast<float>(value)));
      if (stat == StatsValName::HPMax) armour(highest);
    } else {
      float share = static_cast<float>(level - lowest) / static_cast<float>(highest - lowest);
      value = toInt(std::max(0.f, lerp(weak, strong, share) * static_cast<float>(value)));
      if (stat == StatsValName::Defense) armour(joined + hero->level);
    }
  }
  if (heal) enemy.SoigneTout(false);
}

Task<> ANCIENChangeWarriorLevel(Ptr<Data_Warrior> ennemi, bool blockWarriorLevel) {
  auto stage = GameManager::scenCombatActuel;
  if (blockWarriorLevel || !ennemi || !stage || stage->regionId < 0) co_return;
  auto region = co_await DiveZiz::GetRegionCombat(stage->regionId, true);
  if (!region) co_return;
  float lowest = static_cast<float>(region->lvHerosMin), highest = static_cast<float>(region->lvHerosMax);
  float level = static_cast<float>(GameManager::data->heroActuelData->level);
  float share = level <= lowest ? 0 : level >= highest ? 1 : (level - lowest) / (highest - lowest);
  for (int stat = 0; stat < ennemi->statsval.size(); ++stat)
    if (int& value = ennemi->statsval[stat]; value > 0)
      value = toInt(std::max(
          0.f, lerp(region->MultiEnnemiMin[stat], region->MultiEnnemiMax[stat], share) * static_cast<float>(value)));
  ennemi->SoigneTout(false);
}

void HealPerso(bool resurrect) {
  auto hero = GameManager::data ? GameManager::data->heroActuelData : nullptr;
  if (!hero) return;
  hero->SoigneTout(resurrect);
  auto& promised = GameManager::data->idNotifRegenFull;  // The phone needn't tell that he is awake.
  promised = NotificationManager::CancelNotification(promised);
  combatEnd = canShowMenuEnd = false;
  outcome = Outcome::Open;
  if (compSystem) _currentRegion = compSystem->region;
  if (!compHero) return;
  // A script may have lent another hero for the fight.
  if (compHero->prefabAnimChar.name != hero->playerCombat.name) SpawnHero(hero);
  if (!hero->mort) compHero->MendSuperArmor();
  bool wakes = std::exchange(compHero->IsPersoDead, hero->mort) && !hero->mort;
  compHero->PlayAnimation(wakes ? "Wake" : "Stance");
  // What waited while he slept strikes now, and each blow is a turn for whom it meets: a foe that was one turn away
  // would answer before the player has moved.
  if (wakes)
    for (auto& foe : compWarrios)
      if (foe && foe->compIA) foe->compIA->ResetTour();
}

namespace {

// Around all that can be seen of a body, with some room.
std::pair<Box, Ref<Camera>> shapeOf(const Object& fighter, const Object& body, std::initializer_list<Object*> more) {
  Vec2 at = fighter.worldPosition();
  Box box{at, at};
  auto take = [&](const Box& other) {
    box.min = {std::min(box.min.x, other.min.x), std::min(box.min.y, other.min.y)};
    box.max = {std::max(box.max.x, other.max.x), std::max(box.max.y, other.max.y)};
  };
  body.eachInChildren<SpriteRenderer>([&](SpriteRenderer& one) { take(one.bounds()); }, false);
  for (Object* one : more)
    if (one) take({one->worldPosition(), one->worldPosition()});
  Vec2 room{0.75f, 0.75f};
  return {{box.min - room, box.max + room}, compSystem->combatCamera};
}

}  // namespace

std::pair<Box, Ref<Camera>> GetHeroShape() {
  if (!compHero || !compHero->isPersoLoad || !compHero->animChar || !compSystem || !compSystem->combatCamera) return {};
  return shapeOf(compHero->object(), *compHero->animChar, {compHero->shadowPerso.get()});
}

std::pair<Box, Ref<Camera>> GetWarriorShape(int positionIndex) {
  if (!compSystem || !compSystem->combatCamera) return {};
  for (auto& warrior : compWarrios) {
    if (!warrior || warrior->isDying || !warrior->object().activeInTree() || !warrior->animChar) continue;
    if (!warrior->currentWaypoint || warrior->currentWaypoint->index != positionIndex) continue;
    return shapeOf(warrior->object(), *warrior->animChar,
                   {warrior->shadowPerso.get(), warrior->hudStat ? &warrior->hudStat->object() : nullptr});
  }
  return {};
}

Task<Picture> SelectRandomIllustration() {
  if (!GameManager::scenCombatActuel) co_return Picture();
  auto region = co_await DiveZiz::GetRegionCombat(GameManager::scenCombatActuel->regionId, true);
  if (!region) co_return Picture();
  auto& all = region->illustrationFinCombat;
  auto end = std::find(all.begin(), all.end(), Picture());
  co_return end == all.begin() ? Picture() : all[theRandom().whole(0, static_cast<int>(end - all.begin()))];
}

}  // namespace QCombat_Manager
