#include "combat/FightPreview.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat/QItemCollection_SacCombat.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "engine/object/World.h"
#include "puzzle/Puzzle_Manager.h"

using QData_Enum::StatsValName;
using QData_Enum::TypeEtatStaticCombat;

namespace {

// "hurt-0-1": the word, and the numbers behind it.
struct Wish {
  std::string word;
  std::vector<int> numbers;
  int number(std::size_t place) const { return place < numbers.size() ? numbers[place] : 0; }
};

Wish read(const std::string& what) {
  Wish wish;
  std::size_t at = what.find('-');
  wish.word = what.substr(0, at);
  while (at != what.npos) {
    wish.numbers.push_back(std::atoi(what.c_str() + at + 1));
    at = what.find('-', at + 1);
  }
  return wish;
}

Ptr<Data_Heros> owner(int skill) {
  for (auto& hero : GameManager::data->heroesData)
    if (hero->skillAttakID == skill || hero->SkillGem4ID == skill || hero->SkillGem5ID == skill ||
        hero->skillEvoParam.contains(skill))
      return hero;
  throw std::invalid_argument("no hero has the skill " + std::to_string(skill));
}

// Three in a row, who do nothing by themselves.
void begin(int hero, List<int> foes) {
  auto& game = *GameManager::data;
  for (auto& one : game.heroesData) one->isUnlock = true;
  GameManager::SwapHeros(hero);
  auto stage = DiveZiz::GetScenarioCombat(1, 1, false).result();
  stage->ennemisData = foes;
  stage->ennemisIA = foes.copy();
  stage->indexVague = {foes.size()};
  GameManager::scenCombatActuel = stage;
  theWorld().load("Scene_Puzzle");
  auto arrived = [&] {
    auto& line = QCombat_Manager::wpList;
    return QCombat_Manager::gameStart &&
           std::count_if(line.begin(), line.end(), [](auto& one) { return one->occupied(); }) == foes.size();
  };
  for (int i = 0; i < 600 && !arrived(); ++i) theWorld().frame(1 / 30.0);
  if (!arrived()) throw std::invalid_argument("a fighter can't be shown; an error above says why");
  QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemy_No_Attack);
  for (int i = 0; i < 30; ++i) theWorld().frame(1 / 30.0);
  for (auto& one : QCombat_Manager::compWarrios)  // They are here to be hit.
    one->dataWarrior->statsval[+StatsValName::HP] = one->dataWarrior->statsval[+StatsValName::HPMax] = 1000000;
}

}  // namespace

bool FightPreview::show(const std::string& what) {
  Wish wish = read(what);
  int number = wish.number(0);
  if (wish.word == "skill") {
    auto hero = owner(number);
    begin(hero->id, {1, 4, 5});
    auto skill = DiveZiz::GetSkill(number, false).result();
    skill->level = std::max(skill->level, 1);
    QCombat_Manager::compHero->LaunchSkill(skill);
  } else if (wish.word == "row" || wish.word == "round") {
    begin(number, {1, 4, 5});
    auto& hero = *QCombat_Manager::compHero;
    if (wish.word == "row")
      hero.SetComboCount(3);
    else
      hero.LaunchGreatAttack(GameManager::data->heroActuelData->comboLv);
  } else if (wish.word == "foe") {
    begin(0, {number});
    auto& foe = *QCombat_Manager::compWarrios.front();
    auto skill = DiveZiz::GetSkill(foe.dataWarrior->skillAttakID + wish.number(1), false).result();
    if (!skill || !skill->id) throw std::invalid_argument("foe " + std::to_string(number) + " doesn't do that much");
    QCombat_Manager::RemoveStaticEffect(TypeEtatStaticCombat::Enemy_No_Attack);
    foe.dataWarrior->LaunchSkill(skill);
    foe.LaunchSkill(skill, 0);
    if (skill->attakGrid) Puzzle_Manager::HitGridWithSkill(skill);
  } else if (wish.word == "hurt") {
    begin(number, {1});
    QCombat_Manager::compHero->PlayHurt(wish.number(1));
  } else if (wish.word == "wake") {
    begin(0, {number});
    auto& foe = *QCombat_Manager::compWarrios.front();
    foe.dataWarrior->statsval[+StatsValName::HP] = 0;
    foe.dataWarrior->mort = true;
  } else if (wish.word == "hero") {
    begin(number, {1});
    const char* movements[] = {"Cheer", "Die", "Wake", "Guard"};
    QCombat_Manager::compHero->PlayAnimation(movements[std::clamp(wish.number(1), 0, 3)]);
  } else if (wish.word == "treat") {
    begin(0, {1, 4, 5});
    QItemCollection_SacCombat::InitSacCombat(nullptr, {number});
    QItemCollection_SacCombat::ConsumeGlyphe(number);
  } else {
    throw std::invalid_argument("fights/ knows skill, row, round, foe, hurt, wake, hero and treat, not " + what);
  }
  return true;
}
