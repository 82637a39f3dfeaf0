// What data files can say beyond their short words, tried in real fights.
#include "AssetFolder.h"
#include "combat/Comp_Heros.h"
#include "combat/Comp_IA.h"
#include "combat/Comp_Magic.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/Fight.h"
#include "combat/QCombatSystem_HudEnemy.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QCombat_Manager_Setup.h"
#include "combat/QItemCollection_SacCombat.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/data/AssetCache.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "puzzle/Puzzle_Manager.h"

using GameManager::data;
using QData_Enum::StatsValName;

namespace {

struct FightData : AssetFolder {
  // Two foes of one kind, who know these tricks.
  Comp_Warrior& fight(const std::string& tricks) {
    allowErrors("Auto country");
    linkTo(before, folder, {});
    change("data/enemies.json", [&](auto& file) {
      auto& foe = file["enemies"]["1"];
      foe["skills"] = 900;  // room for them
      foe["tricks"] = nlohmann::ordered_json::parse(tricks);
    });
    AssetCache::ReleaseAllAssetsBut({"another"});
    Fight::newGame();
    auto stage = DiveZiz::GetScenarioCombat(1, 1, false).result();
    stage->ennemisData = stage->ennemisIA = {1, 1};
    stage->indexVague = {2};
    if (!Fight::begin(stage)) throw std::runtime_error("this fight can't begin");
    Fight::pass(4);
    return *QCombat_Manager::wpList[0]->occupant;
  }
  ~FightData() override {
    setAssetFolder(before);
    AssetCache::ReleaseAllAssetsBut({"another"});
  }
};

}  // namespace

TEST_F(FightData, AFoeMayAskForAnything) {
  struct Case {
    const char* when;
    std::function<void()> make;
  };
  const Case cases[] = {
      {"ComboDispo x 2 y GreaterOrEqual", [] { data->heroActuelData->comboDispo = 2; }},
      {"BurstHerosFull", [] { data->heroActuelData->comboDispo = data->heroActuelData->comboLv; }},
      {"NumberOfTypeOfWarrior x 3 y Equal z 1",
       [&] { QCombat_Manager::currentWarriors.add(QCombat_Manager::currentWarriors[0]); }},
      {"SkillXPresent x 4",
       [&] { Puzzle_Manager::CreateBlason(DiveZiz::GetSkill(4, false).result()), Fight::pass(1); }},
      {"TimePassSinceStartSession x 30", [&] { QCombat_Manager::timeSinceStartSession = 30; }},
      {"SkillXPrecedementLance x 901", [&] { QCombat_Manager::wpList[0]->occupant->compIA->lastSkill = 901; }},
      {"HeroXEnCombat z 1", [&] { GameManager::SwapHeros(1); }},
      {"PercentHPWarriorAPositionX x 1 y LessThan z 50",
       [&] { QCombat_Manager::wpList[1]->occupant->dataWarrior->statsval[+StatsValName::HP] = 1; }},
      {"GemmeMaladeSurGrille x 1 y GreaterThan z 2 t -1",
       [&] {
         auto chains = DiveZiz::GetMaladieGem(0, false).result();
         Puzzle_Manager::CreateMaladie(chains, nullptr, 3, false, false, false, false, 0);
         Fight::pass(1);
       }},
      {"ObjectifScenarioAtteint x 1", [&] { GameManager::missionActuelle->objectifsOK[0] = true; }},
      {"HerosResurrectXfois x 1 y GreaterOrEqual", [&] { QCombat_Manager::resurrection = 1; }},
  };
  nlohmann::json tricks;
  for (auto& one : cases) tricks.push_back({{"when", {one.when}}, {"guard", 1}});
  auto& rules = fight(tricks.dump()).compIA->dataIA->synapseList[0]->neuroneList;
  for (int i = 0; i < static_cast<int>(std::size(cases)); ++i) {
    EXPECT_FALSE(rules[i]->EvaluateCondition()) << cases[i].when;
    cases[i].make();
    EXPECT_TRUE(rules[i]->EvaluateCondition()) << cases[i].when;
  }
}

TEST_F(FightData, AFoeMayWaitStepBackAndPrepareASolo) {
  auto& foe = fight(R"([{"when": ["AvantXDecision x 0"], "rule": {"actionNeurone": {"code": 0, "x": 6}}},
      {"first": false, "when": ["ApresXDecision x 1"], "rule": {"actionNeurone": {"code": 1, "x": 1}}},
      {"heal": 10, "fields": {"intensity": 4}, "rule": {"OneOnly": true}}])");
  EXPECT_TRUE(foe.isWaiting);
  Fight::pass(6);
  EXPECT_FALSE(foe.isWaiting);
  EXPECT_EQ(QCombatSystem_HudEnemy::stateOf(foe), QCombatSystem_HudEnemy::Move);
}

TEST_F(FightData, ARegionMayHaveSeveralLandsALimitOfMovesAndTreats) {
  constexpr int tea = 4;
  change("data/regions.json", [&](auto& all) {
    all["1"]["lands"] = {"grounds/5", "grounds/6"};
    all["1"]["fields"] = {{"nombreDeTour", 7}, {"glypheRegion", {tea}}};
  });
  fight("[]");
  auto& scene = *QCombat_Manager::compSystem;
  std::string land = QCombat_Manager::terrainBg->name;
  EXPECT_TRUE(land == "grounds/5" || land == "grounds/6") << land;
  EXPECT_EQ(QCombat_Manager::LandOf(*GameManager::scenCombatActuel, *scene.region).name, land)
      << "windows show it, too";
  EXPECT_EQ(scene.MaxNombreTours, 7);
  EXPECT_EQ(QItemCollection_SacCombat::GetGlypheCount(tea), 2);
}

// Without an end of its own a thing in the air flies its last movement once more; without any it has its time.
TEST_F(FightData, ThingsInTheAirEndAsTheirMovementsSay) {
  auto secondsOf = [&](const std::string& name, const std::string& states, const std::string& more) {
    write("animations/effects/" + name + ".json", R"({"states": {)" + states + "}}");
    write("templates/effects/" + name + ".json", R"({"Animator": {"animation": "effects/)" + name +
                                                     R"("}, "Comp_Magic": {"canDestroy": true, "speedPerso": [1, 0])" +
                                                     more + "}}");
    auto made = QCombat_Manager::PlayFX("effects/" + name, {0, 30});
    Fight::pass(0.05);
    made->get<Comp_Magic>()->begin(DiveZiz::GetSkill(4, false).result(), false, {100, 30});
    double passed = 0;
    for (; made->active() && passed < 9; passed += Fight::frame) theWorld().frame(Fight::frame);
    return passed;
  };
  fight("[]");
  EXPECT_NEAR(
      secondsOf("ends", R"("Fly": {"length": 1, "next": "Magie_Proj_Fin"}, "Magie_Proj_Fin": {"length": 0.5})", ""),
      1.5, 0.2);
  EXPECT_NEAR(
      secondsOf("flies", R"("Fly": {"length": 1, "next": "Magie_Proj_Loop"}, "Magie_Proj_Loop": {"length": 2})", ""), 3,
      0.2);
  EXPECT_NEAR(secondsOf("has-time", R"("Fly": {"length": 2, "loop": true})", R"(, "delaiDisparaition": 3)"), 3, 0.2);
}
