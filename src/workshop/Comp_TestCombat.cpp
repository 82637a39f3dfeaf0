#include "workshop/Comp_TestCombat.h"

#include "combat/Comp_Systems.h"
#include "combat/QCombat_Manager.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Levels.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/web/WebRequest.h"

FIELDS(Comp_TestCombat, heros, idContinent, idScenarioCombat, lvSkillGem4, lvSkillGem5, lvHP, lvForce, lvDefense,
       lvCombo)
FIELDS(Comp_TestGlobal, idSlot)

using QData_Enum::StatsValName;

void Comp_TestCombat::onCreated() {
  object().add<Comp_TestGlobal>();
  DiveZiz::loadingDataOK = false;
  if (begin().result()) {
    DiveZiz::loadingDataOK = true;
    return;
  }
  logWarning(filled("there is no hero {0}, no stage {1} or no region for it", heros, idScenarioCombat));
  QCombat_Manager::compSystem->enabled(false);
}

// All of it is there at once: the game's data is on the device.
Task<bool> Comp_TestCombat::begin() {
  using GameManager::data;
  DiveZiz::CreaBD();
  int language = data ? data->langue() : +QData_Enum::Langue::Francais;
  data = make<QData_GameManager>();
  data->langue(language);
  for (int id : {0, 1}) {
    auto hero = co_await DiveZiz::GetHeros(id, false);
    if (hero) data->heroesData.add(hero);
  }
  GameManager::SwapHeros(heros);
  for (auto& hero : data->heroesData) {
    Task<> skills = hero->Initialize(true, true);
    co_await skills;
  }
  if (!data->heroActuelData) co_return false;
  data->heroActuelData->isUnlock = true;
  equip(*data->heroActuelData);
  data->heroActuelData->SoigneTout(true);
  ChangeHeroLevel();

  auto stage = co_await DiveZiz::GetScenarioCombat(idScenarioCombat, 1, false);
  if (!stage) co_return false;
  auto region = co_await DiveZiz::GetRegionCombat(stage->regionId, false);
  if (!region) co_return false;
  data->continentActu = idContinent;
  stage->CreateEvoMission(idContinent, false, false);
  GameManager::scenCombatActuel = stage;
  co_return true;
}

void Comp_TestCombat::equip(Data_Heros& hero) {
  for (int slot = 0; slot < 4 && hero.skillEvo.has(slot); ++slot) {
    hero.skillEvo[slot]->level = std::max(hero.skillEvo[slot]->level, 1);
    hero.EquipSkill(hero.skillEvo[slot], true);
  }
}

void Comp_TestCombat::ChangeHeroLevel() {
  if (!GameManager::data || !GameManager::data->heroActuelData) return;
  auto& hero = *GameManager::data->heroActuelData;
  hero.comboLv = std::clamp(lvCombo, 1, hero.comboLvMax);
  for (int* level : {&lvSkillGem4, &lvSkillGem5}) *level = std::clamp(*level, 0, GameManager::levelCapSkill);
  for (int* level : {&lvHP, &lvForce, &lvDefense}) *level = std::clamp(*level, 0, GameManager::levelCapStats);
  auto train = [&](StatsValName stat, int level) {
    if (level > 0 && hero.statsExpNext.has(+stat) && hero.statsExpNext[+stat]->listeInt.has(level - 1))
      hero.AddExpStats(hero.statsExpNext[+stat]->listeInt[level - 1] + 1, +stat, false, 1);
  };
  train(StatsValName::HPMax, lvHP);
  hero.SoigneTout(true);
  train(StatsValName::Force, lvForce);
  train(StatsValName::Defense, lvDefense);
  for (auto [skill, level] : {std::pair(hero.SkillGem4, lvSkillGem4), std::pair(hero.SkillGem5, lvSkillGem5)})
    if (skill && level > 0 && skill->expNext.has(level - 1)) skill->AddExp(skill->expNext[level - 1] + 1, 1);
}

Task<> Comp_TestCombat::GetHeaders() {
  std::string url = DiveZiz::serverRootUrl();
  auto host = url.find("://");
  auto request = make<WebRequest>("GET", url.substr(0, url.find('/', host == url.npos ? 0 : host + 3)) + "/");
  co_await request->send();
  if (request->result == WebResult::ConnectionError) co_return DiveZiz::Log(": Error: {0}", request->error);
  std::string text = "headears: ";
  for (auto& [name, value] : request->replyHeaders) text += "\n" + name + ": " + value;
  DiveZiz::Log("{0}", text);
}

void Comp_TestGlobal::onCreated() { DiveZiz::slotSauvegardeActu = idSlot; }
