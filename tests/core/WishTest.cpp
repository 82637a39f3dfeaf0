// What a stage asks for, and when it counts as done.
#include "Testing.h"
#include "combat/QCombat_Manager.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_SubList.h"

namespace {

class WishTest : public testing::Test {
 protected:
  void SetUp() override {
    GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(12, 1, false).result();
    QCombat_Manager::listeDataWarrior = List<int>(5, 1);
    GameManager::data->scoreCombat = 300;
    GameManager::data->heroActuelID = 1;
    QCombat_Manager::timeSession = 20;
    QCombat_Manager::statsCombat = make<Data_StatsCombat>();
    auto& stats = *QCombat_Manager::statsCombat;
    stats.totalGemBreak = 12;
    stats.totalGemColorBreak[4] = 7;
    stats.totalEnnemiVaincus = 5;
    stats.hitComboMax = 30;
    stats.totalDegatRecu = 40;
    stats.totalGem4 = 3;
    stats.totalGlyphe = 1;
  }
  void TearDown() override {
    QCombat_Manager::statsCombat = nullptr;
    QCombat_Manager::listeDataWarrior = {};
    QCombat_Manager::timeSession = 0;
  }
  static Ptr<QVectorN> wish(int code, float x = 0, float y = 0, float z = 0) {
    auto wish = make<QVectorN>(code, x, y);
    wish->z = z;
    return wish;
  }
};

enum When { Never, AtTheEnd, AtOnce };

}  // namespace

TEST_F(WishTest, AreMetWhenTheyShould) {
  struct Case {
    Ptr<QVectorN> wish;
    When met;
    const char* text;
  } cases[] = {
      {wish(0), Never, ""},
      {wish(1), AtOnce, "5/5"},
      {wish(2, 20), Never, "0 s"},
      {wish(2, 21), AtOnce, "1 s"},
      {wish(3, 5, 90), AtOnce, "5/5, 1 min 10"},
      {wish(3, 6, 90), Never, "5/6, 1 min 10"},
      {wish(4, 300), AtOnce, "300/300"},
      {wish(6, 31), Never, "30/31"},
      {wish(9, 30, 90), Never, "12/30, 1 min 10"},
      {wish(10, 7, 4), AtOnce, "7/7"},
      {wish(10, 0, 10), Never, ""},
      {wish(11, 7, 4, 10), Never, "0 s"},
      {wish(12), Never, "X"},
      {wish(13, 40), AtTheEnd, "40/40"},
      {wish(14, 1), AtTheEnd, "O"},
      {wish(14, 0), Never, "X"},
      {wish(15, 3), AtTheEnd, "3/3"},
      {wish(16, 3, 30), AtOnce, "3/3, 10 s"},
      {wish(17, 0), AtOnce, "0/0"},
      {wish(19, 3), Never, "3/3"},
      {wish(19, 4), AtTheEnd, "3/4"},
      {wish(23), AtTheEnd, "O"},
      {wish(26), Never, "X"},
      {wish(31, 9), Never, ""},
      {wish(32), Never, ""},
  };
  Data_EvoMission mission;
  for (auto& test : cases) {
    std::string name = test.wish->ToString();
    EXPECT_EQ(mission.EvalObjectif(test.wish, false), test.met == AtOnce) << name;
    EXPECT_EQ(mission.EvalObjectif(test.wish, true), test.met != Never) << name;
    EXPECT_EQ(mission.GetTextCompletion(test.wish), test.text) << name;
  }
  EXPECT_FALSE(mission.EvalObjectif(nullptr, true));
  GameManager::data->heroActuelID = -2;
  EXPECT_TRUE(mission.EvalObjectif(wish(14, 1), true)) << "old saves count that way";
}

TEST_F(WishTest, StayMetInTheStagesRecord) {
  auto& progress = GameManager::data->evoMission;
  DiveZiz::CreateDataEvoMission();
  ASSERT_EQ(progress.size(), 2);
  const int stages = DiveZiz::GetScenarioCombats(1, true).result().size();
  EXPECT_EQ(progress[1]->listeDataEvoMission.size(), stages);
  progress[1]->listeDataEvoMission.removeAt(stages - 1);
  DiveZiz::CreateDataEvoMission();
  EXPECT_EQ(progress[1]->listeDataEvoMission.size(), stages) << "only what is missing is added";

  auto stage = GameManager::scenCombatActuel;
  EXPECT_FALSE(stage->CreateEvoMission(0, true, false));
  EXPECT_FALSE(stage->CreateEvoMission(9, true, false));
  EXPECT_TRUE(stage->CreateEvoMission(1, true, false));
  auto mission = GameManager::missionActuelle;
  mission->objectifs = {wish(1), wish(12), wish(6, 99)};
  EXPECT_TRUE(mission->EvalAllObjectives(false));
  EXPECT_FALSE(mission->EvalAllObjectives(true));
  QCombat_Manager::statsCombat = make<Data_StatsCombat>();
  QCombat_Manager::statsCombat->hitComboMax = 99;
  mission->EvalAllObjectives(false);
  EXPECT_EQ(mission->GetEtoiles(), 2);
  EXPECT_TRUE(stage->CreateEvoMission(1, true, false));
  EXPECT_EQ(mission->objectifsOKDebut, (std::array{true, false, true}));

  EXPECT_TRUE(mission->IsDureeRecord());
  QCombat_Manager::timeSession = 21;
  EXPECT_FALSE(mission->IsDureeRecord());
  EXPECT_TRUE(mission->IsScoreRecord());
  EXPECT_FALSE(mission->IsScoreRecord());
  EXPECT_EQ(mission->ap_cumule, 600);
}
