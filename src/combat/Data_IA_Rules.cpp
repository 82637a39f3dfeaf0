#include "combat/Comp_Heros.h"
#include "combat/Comp_IA.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QCombat_Manager_Waves.h"
#include "core/GameManager.h"
#include "core/QData_Enum_Game.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_Warrior.h"
#include "engine/Numbers.h"
#include "puzzle/Puzzle_Manager.h"

FIELDS(QIA_Neurone, conditions, actionNeurone, nbContition, tourForced, OneOnly, dejaExecuter)
FIELDS(QIA_Synapse, neuroneList, nbNeurone)

using QData_Enum::ComparaisonOperator;
using QData_Enum::IACondition;
using QData_Enum::StatsValName;

namespace {

// What the numbers of a condition mean: `y` compares a value with `x`, or with `z` where `x` says something else.
struct Condition {
  const QVectorN& record;

  IACondition code() const { return static_cast<IACondition>(record.code); }
  int x() const { return toInt(record.x); }
  int id() const { return toInt(record.z); }

  bool compares(float value, float limit) const {
    switch (static_cast<ComparaisonOperator>(toInt(record.y))) {
      case ComparaisonOperator::Equal: return value == limit;
      case ComparaisonOperator::GreaterThan: return value > limit;
      case ComparaisonOperator::LessThan: return value < limit;
      case ComparaisonOperator::GreaterOrEqual: return value >= limit;
      case ComparaisonOperator::LessOrEqual: return value <= limit;
    }
    return false;
  }
  bool counts(int value) const { return compares(static_cast<float>(value), static_cast<float>(x())); }
  // Health, in percent of all of it.
  bool health(const QData_Warrior& one, float percent) const {
    auto stat = [&](StatsValName name) { return static_cast<float>(one.statsval[+name]); };
    return compares(stat(StatsValName::HP), percent / 100 * stat(StatsValName::HPMax));
  }
};

bool sickGems(const Condition& condition) {
  if (condition.x() == 0) return Puzzle_Manager::GetMaladieInGrid(-1) < 1;
  if (condition.x() != 1) return false;
  int count = Puzzle_Manager::GetMaladieInGrid(toInt(condition.record.t));
  return condition.compares(static_cast<float>(count), condition.record.z);
}

int wishesMet() {
  auto& mission = GameManager::missionActuelle;
  return mission ? static_cast<int>(std::count(mission->objectifsOK.begin(), mission->objectifsOK.end(), true)) : 0;
}

// Until the first wish with a time limit is lost. Without one there is all the time in the world.
float timeLeft() {
  float left = std::numeric_limits<float>::infinity();
  if (auto& mission = GameManager::missionActuelle)
    for (auto& wish : mission->objectifs)
      if (wish) left = std::min(left, Data_EvoMission::SecondsOf(*wish) - QCombat_Manager::timeSession);
  return left;
}

}  // namespace

void Data_IA::InitialiseData(Comp_IA& brain) {
  for (auto& rules : synapseList) rules->InitialiseData(brain);
}

Ptr<QIA_Neurone> Data_IA::ChooseNeurone(int waypoint) const {
  return synapseList.has(waypoint) ? synapseList[waypoint]->ChooseNeurone() : nullptr;
}

void QIA_Synapse::InitialiseData(Comp_IA& brain) {
  for (auto& rule : neuroneList) rule->compIA = &brain;
}

Ptr<QIA_Neurone> QIA_Synapse::ChooseNeurone() const {
  for (int i = 0; i < std::min(nbNeurone, neuroneList.size()); ++i)
    if (neuroneList[i]->EvaluateCondition()) return neuroneList[i];
  return nullptr;
}

bool QIA_Neurone::EvaluateCondition() {
  if (!GameManager::data || !GameManager::data->heroActuelData || !compIA || conditions.empty() ||
      (OneOnly && dejaExecuter))
    return false;
  for (int i = 0; i < std::min(nbContition, conditions.size()); ++i)
    if (!CheckCondition(*conditions[i])) return false;
  return dejaExecuter = true;
}

bool QIA_Neurone::CheckCondition(const QVectorN& record) const {
  auto& enemy = compIA->compWarrior;
  if (!enemy || !enemy->dataWarrior) return false;
  bool calls = actionNeurone->code == +QData_Enum::IAAction::InvokerEnnemi;
  if (calls && enemy->invocationDone >= QCombat_Manager::MaxInvocationPerWarrior) return false;

  auto& hero = *GameManager::data->heroActuelData;
  Condition condition{record};
  int x = condition.x(), &protection = compIA->protectionApresXdecisions;
  switch (condition.code()) {
    case IACondition::PercentHPHero: return condition.health(hero, record.x);
    case IACondition::PercentHPWarrior: return condition.health(*enemy->dataWarrior, record.x);
    case IACondition::RemainingTime: return timeLeft() <= record.x;
    case IACondition::ComboDispo: return condition.counts(hero.comboDispo);
    case IACondition::NumberOfTypeOfWarrior: {
      auto& all = QCombat_Manager::currentWarriors.items();
      return condition.counts(static_cast<int>(
          std::count_if(all.begin(), all.end(), [&](auto& one) { return one->id == condition.id(); })));
    }
    case IACondition::NumberOfWarrior: return condition.counts(QCombat_Manager::currentWarriors.size());
    case IACondition::SkillXPresent: return Puzzle_Manager::GetBlasonInGrid(x) > 0;
    case IACondition::GlyphXPresent:
    case IACondition::GlyphPresent: return Puzzle_Manager::GetGlypheInGrid(x) > 0;
    case IACondition::TimePassSinceStartSession: return QCombat_Manager::timeSinceStartSession >= x;
    case IACondition::ApresXDecision:
      if (x > compIA->tour || x <= protection) return false;
      protection = x;  // Once for each threshold.
      return true;
    case IACondition::ApresChaqueXDecision: {
      int past = compIA->tour + toInt(record.y);  // `y` brings the first time forward.
      return past >= 1 && x != 0 && remainder(past, x) == 0;
    }
    case IACondition::SkillPresent: return Puzzle_Manager::BlasonPresentInGrid();
    case IACondition::SkillXPrecedementLance: return compIA->lastSkill == x;
    case IACondition::AvantXDecision: return compIA->tour <= x;
    case IACondition::HeroXEnCombat: return hero.id == condition.id();
    case IACondition::BurstHerosFull:
      return QCombat_Manager::compHero && QCombat_Manager::compHero->GreatAttackCount() >= hero.comboLv;
    case IACondition::PercentHPWarriorAPositionX: {
      auto& line = QCombat_Manager::wpList;
      auto place = x >= 0 && x < static_cast<int>(line.size()) ? line[x] : nullptr;
      return place && place->occupant && condition.health(*place->occupant->dataWarrior, record.z);
    }
    case IACondition::GemmeMaladeSurGrille: return sickGems(condition);
    case IACondition::ObjectifScenarioAtteint: return wishesMet() >= x;
    case IACondition::HerosResurrectXfois: return condition.counts(QCombat_Manager::resurrection);
    case IACondition::Ultrasurlagrille: return false;
  }
  return false;
}
