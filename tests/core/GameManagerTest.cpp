#include "Testing.h"
#include "combat_screens/GameManager_Launch.h"
#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Colors.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Goals.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Tuning.h"
#include "core/GameManager_Unlock.h"
#include "core/QCore_TimeManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/PaymentData.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "core/records/QData_ExplorationEvo.h"
#include "engine/Clock.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shop/GameManager_Payments.h"

using namespace GameManager;

namespace {

// Two heroes, the first one playing.
class GameManagerTest : public testing::Test {
 protected:
  GameManagerTest() {
    for (int id : {0, 1}) {
      auto hero = make<Data_Heros>();
      hero->id = id;
      hero->scoreMultiplier = 1;
      hero->statsval = List<int>(11, 100);
      data->heroesData.add(hero);
    }
    SwapHeros(0);
  }
  Data_Heros& hero(int id) { return *data->heroesData[id]; }
  QData_Energie& energy() { return *data->data_Energie; }
};

// Minutes of the calendar, in which no frame comes.
void sleep(int minutes) {
  theWorld().pause();
  theClock().set(DateTime::ofUnix(theClock().unixSeconds() + minutes * 60));
  theWorld().resume();
}

}  // namespace

TEST_F(GameManagerTest, BoltsComeBackWithTimeHereAndAway) {
  energy().vodavazNormaux = 1;
  sleep(85);
  EXPECT_EQ(energy().vodavazTotale(), 4);
  EXPECT_NEAR(energy().chronoIdle.ElapsedTime, 600, 1.1) << "what is left counts towards the next one";
  sleep(120);
  EXPECT_EQ(energy().vodavazTotale(), 5) << "never above the maximum";
  sleep(20);
  energy().RemoveVodavaz();
  sleep(10);
  EXPECT_EQ(energy().vodavazTotale(), 4) << "no time is saved up while it is full";
  for (int i = 0; i < 15 * 60 + 2; ++i) theWorld().frame(1);
  EXPECT_EQ(energy().vodavazTotale(), 5);
}

TEST_F(GameManagerTest, BoltsComeBackAcrossARestart) {
  energy().vodavazNormaux = 2;
  std::int64_t saved = theClock().local().packed();
  auto loaded = make<QData_GameManager>();
  fromJson(*loaded->data_Energie, toJson(energy(), Form::Local), Form::Local);
  data = loaded;
  theClock().set(DateTime::ofUnix(theClock().unixSeconds() + 51 * 60));
  QCore_TimeManager::ComputeIdleTime(saved);
  EXPECT_EQ(energy().vodavazTotale(), 4);
}

TEST_F(GameManagerTest, BoltsAreSpentAndGivenByKind) {
  struct Bolts {
    int normal, day, gift;
    bool operator==(const Bolts&) const = default;
  };
  auto set = [&](Bolts b) {
    energy().vodavazNormaux = b.normal, energy().vodavazBonusJournalier = b.day, energy().vodavazBonusKdo = b.gift;
  };
  struct {
    Bolts before;
    std::function<void()> what;
    Bolts after;
  } cases[] = {
      {{1, 0, 2}, [&] { energy().RemoveVodavaz(); }, {1, 0, 1}},
      {{3, 1, 1}, [&] { energy().RemoveVodavaz(3); }, {2, 0, 0}},
      {{1, 0, 1}, [&] { energy().RemoveVodavaz(3); }, {0, 0, 0}},
      {{0, 0, 0}, [&] { energy().RemoveVodavaz(); }, {0, 0, 0}},
      {{3, 9, 0}, [&] { energy().UpgradeElairType(1, 7); }, {3, 2, 0}},
      {{3, 0, 0}, [&] { energy().UpgradeElairType(0, -10); }, {0, 0, 0}},
      {{3, 0, 0}, [&] { energy().UpgradeElairType(0, 10); }, {5, 0, 0}},
      {{3, 0, 0}, [&] { energy().UpgradeElairType(4); }, {5, 0, 2}},
      {{3, 0, 1}, [&] { energy().UpgradeElairType(2, 4); }, {3, 0, 5}},
  };
  for (auto& one : cases) {
    set(one.before);
    one.what();
    Bolts now{energy().vodavazNormaux, energy().vodavazBonusJournalier, energy().vodavazBonusKdo};
    EXPECT_TRUE(now == one.after) << now.normal << " " << now.day << " " << now.gift;
  }
  DiveZiz::GodMode = true;
  energy().RemoveVodavaz();
  EXPECT_EQ(energy().vodavazBonusKdo, 5);
}

TEST_F(GameManagerTest, PointsHaveTheirCaps) {
  ScoreGet(5, nullptr, nullptr, 3, 1);
  EXPECT_EQ(data->scoreCombat, 17);
  ScoreGet(1, nullptr, nullptr, 25, 0);
  EXPECT_EQ(data->scoreCombat, 20) << "a combo counts up to 10";
  ScoreGet(-10);
  EXPECT_EQ(data->scoreCombat, 24) << "damage counts whatever its sign";
  data->scoreCombat = 99990;
  ScoreUpdate(20, false);
  EXPECT_EQ(data->scoreCombat, 99999);
  data->score = apCap - 1;
  ScoreUpdate(5, true);
  EXPECT_EQ(data->score, apCap);
  EXPECT_EQ(data->dataProgressionJoueur->summary->ap_cumule, 5);
  EXPECT_EQ(data->dataProgressionJoueur->summary->ap_maxAtteint, apCap);
  for (int i = 0; i < 3; ++i) AddApBuy(apCap);
  EXPECT_EQ(GetFullAp(), 2 * apCap) << "and not below zero";

  data->continentActu = 7;
  EtoileUpdate(3);
  EXPECT_EQ(data->etoiles, 3);
  EXPECT_EQ(data->etoileVostra.items(), std::vector({0, 0}));
}

TEST_F(GameManagerTest, BothPursesPay) {
  struct {
    int earned, bought, price, earnedAfter, boughtAfter;
  } cases[] = {{200, 50, 100, 100, 50},
               {60, 120, 100, 60, 20},
               {60, 70, 100, 0, 30},
               {60, 30, 100, 60, 30},
               {60, 0, -40, 20, 0}};
  for (auto& one : cases) {
    data->score = one.earned, data->apCompte = one.bought;
    RetirerScore(one.price);
    EXPECT_EQ(data->score, one.earnedAfter);
    EXPECT_EQ(data->apCompte, one.boughtAfter);
  }
}

TEST_F(GameManagerTest, StarsAndTheStoryOpenThings) {
  hero(1).prixVostra = 10;
  auto skill = make<Data_Skill>(), learnt = make<Data_Skill>();
  learnt->level = 3;
  hero(1).skillEvo = {skill, nullptr, learnt};
  data->etoiles = 9;
  CheckHeroUnlock();
  EXPECT_TRUE(hero(0).isUnlock && !hero(1).isUnlock);
  data->etoiles = 10;
  CheckHeroUnlock();
  CheckHeroUnlock();
  EXPECT_EQ(data->unlocksNewHeros.items(), std::vector({0, 1}));
  UnlockPerso(2);
  CheckUnLockSkills();
  EXPECT_TRUE(skill->isUnlock && skill->level == 1 && learnt->level == 3);

  data->cmptPopNewContinent = 4;
  UnlockContinent(1);
  EXPECT_EQ(data->cmptPopNewContinent, 4) << "open since the start";
  UnlockContinent(2);
  EXPECT_EQ(data->cmptPopNewContinent, 0);
  EXPECT_EQ(data->etoileVostra.size(), 3) << "its stars are counted at its id";
}

TEST_F(GameManagerTest, Prices) {
  auto entry = make<QVectorN>(10000, 30);
  auto row = make<QData_SubList>();
  row->listeVectN = {entry};
  dataExplorationEvo->evoExploratioon = {make<QData_SubList>(), row};
  for (auto [health, price] : {std::pair(50, 6500), {75, 3500}, {25, 10400}, {100, 3500}}) {
    hero(0).statsval[0] = health;
    EXPECT_EQ(Soin_GetAPCost(data->heroActuelData), price) << health;
  }
  EXPECT_EQ(Exploration_GetAPCost(data->heroActuelData), 10000);
  EXPECT_EQ(Exploration_GetDuree(data->heroActuelData), 60) << "a minute at least";
  data->continentActu = 2;
  EXPECT_EQ(Soin_GetAPCost(data->heroActuelData) + Exploration_GetAPCost(data->heroActuelData), 0);

  EXPECT_EQ(GetMinLvRequired(10, 0, 3, 2), 7);
  EXPECT_EQ(GetMinLvRequired(10, 5, 3, 2), 3);
  EXPECT_EQ(GetMinLvRequired(2, 0, 3, 2), 0);
}

TEST_F(GameManagerTest, AdvertsComeBackOncePerDay) {
  EXPECT_TRUE(PubRebootCompteur());
  EXPECT_EQ(PubExploHerostRestante(1), 2);
  energy().pubRechargePossible = 0;
  EXPECT_FALSE(PubRebootCompteur());
  sleep(-24 * 60);
  EXPECT_FALSE(PubRebootCompteur()) << "a clock set back brings none";
  sleep(48 * 60);
  EXPECT_TRUE(PubRebootCompteur());
  EXPECT_EQ(energy().pubRechargePossible, 3);
  EXPECT_EQ(PubResurecHerostRestante(5), 0) << "no such hero";
}

TEST_F(GameManagerTest, APauseIsUndoneExactly) {
  PauseGame();
  EXPECT_EQ(theClock().scale, 0.001f);
  PauseGame();
  EXPECT_EQ(theClock().scale, 1);
}

TEST_F(GameManagerTest, StagesDealFourColours) {
  using enum QData_Enum::GemColor;
  hero(0).skillSlotColor = {1, 2, 3};
  auto stage = make<Data_ScenarioCombat>();
  stage->coleurScenario = {3, 4, 5};
  EXPECT_EQ(GetStageColors(stage, data->heroActuelData, nullptr).items(), std::vector({Green, Red, Yellow, Blue}));
  EXPECT_EQ(GetStageColors(stage, nullptr, make<Data_RegionCombat>()).items(), std::vector({Yellow, Blue, Purple}));
}

TEST_F(GameManagerTest, WishesAreToldInWords) {
  auto stage = make<Data_ScenarioCombat>();
  stage->id = 1;
  stage->objectifs = {make<QVectorN>(2, 90, 0), make<QVectorN>(10, 1.5f, 4), make<QVectorN>(14, 1, 0)};
  auto progress = make<Data_EvoMission>();
  progress->id = 1;
  progress->objectifsOK[1] = true;
  data->evoMission[1]->listeDataEvoMission.add(progress);
  scenCombatActuel = stage;
  auto& texts = DiveZiz::gamevocab.dicoVocab;
  texts["mission_2"] = "Under #X", texts["mission_10"] = "#X of #Y", texts["mission_14"] = "With #X",
  texts["couleurs_4"] = "blue";

  List<Ref<Label>> labels;
  List<Ref<Object>> ticks;
  for (int i = 0; i < 3; ++i) {
    labels.add(theWorld().scene().addChild().add<Label>());
    ticks.add(theWorld().scene().addChild());
  }
  DisplayGoal(labels, ticks, {}, true);
  std::vector<std::string> shown;
  for (auto& label : labels) shown.push_back(label->text);
  EXPECT_EQ(shown, std::vector<std::string>({"Under 1 min 30", "1.5 of blue", "With Ewineh"}));
  EXPECT_TRUE(labels[1]->struck && ticks[1]->active());
  EXPECT_FALSE(labels[0]->struck || ticks[0]->active());
}

TEST_F(GameManagerTest, TimePlayedIsCounted) {
  auto& minutes = data->GameSavedEvo->zorariVoroz->analyticData->dureeSession;
  theWorld().frame(59.9);
  EXPECT_EQ(minutes, 0);
  theWorld().frame(0.2);
  EXPECT_EQ(minutes, 1);
  for (int i = 0; i < 4; ++i) data->dureeSession = i % 2 ? 180 : 0, frames(2);
  EXPECT_EQ(QAnalytic_Manager::analyticEventsDuree.items(),
            std::vector(1, QData_Enum::AnalyticEvent::SessionDuree_3min));
}

TEST_F(GameManagerTest, AnUnknownHeroLetsTheFirstOnePlay) {
  EXPECT_TRUE(SwapHeros(1));
  EXPECT_EQ(data->heroActuelData, data->heroesData[1]);
  EXPECT_TRUE(SwapHeros(9));
  EXPECT_EQ(data->heroActuelID, 0);
  data->heroesData = {};
  EXPECT_FALSE(SwapHeros(1));
}

TEST_F(GameManagerTest, ALaunchTakesABolt) {
  auto ready = CanLauchThisCombat(0, 1, 1, 0, nullptr, nullptr, nullptr, nullptr, false);
  auto nowhere = CanLauchThisCombat(0, 1, 99, 0, nullptr, nullptr, nullptr, nullptr, true);
  frames(2);
  EXPECT_TRUE(ready.result());
  EXPECT_FALSE(nowhere.result());

  data->scoreCombat = 50;
  LaunchCombat(1, 1, 1, {});
  frames(3);
  EXPECT_EQ(scenCombatActuel->id, 1);
  EXPECT_EQ(data->heroActuelID, 1);
  EXPECT_EQ(regenHerosEnCombat.items(), std::vector{1});
  EXPECT_EQ(energy().vodavazTotale(), 4);
  EXPECT_EQ(data->scoreCombat, 0);
  EXPECT_EQ(data->exmodeGameplay, static_cast<int>(QData_Enum::ModeGameplay::Continent));
  ASSERT_TRUE(LoadingManager::LoadingScreenActive());
  NextCombat();
  EXPECT_EQ(energy().vodavazTotale(), 4) << "one change of scene costs one bolt";

  energy().vodavazNormaux = 0;
  auto tired = CanLauchThisCombat(0, 1, 1, 0, nullptr, nullptr, nullptr, nullptr, false);
  frames(2);
  EXPECT_FALSE(tired.result());
}

TEST_F(GameManagerTest, FourPaymentsOfAKindAreKept) {
  using Zorarivoroz_PaiementManager::PaymentData;
  for (int i = 0; i < 6; ++i) {
    auto payment = make<PaymentData>();
    payment->transaction_id = std::to_string(i);
    ArchiverPaiement(payment, i < 5 ? Archive::Paid : Archive::WithoutProof);
  }
  ASSERT_EQ(data->paimentArchiveReussi.size(), 4);
  EXPECT_EQ(data->paimentArchiveReussi[0]->transaction_id, "4");
  EXPECT_EQ(data->paiementDouteNbreWeek, 1);
  PaiementDouteUpdateDateLimite();
  EXPECT_EQ(data->paiementDouteNbreWeek, 0);

  PackPaiement pack;
  pack.tag = "bolts";
  EXPECT_EQ(GetNbPaymentsDone(pack), 0);
  IncrementPaymentsDone(pack);
  IncrementPaymentsDone(pack);
  EXPECT_EQ(GetNbPaymentsDone(pack), 2);
}

TEST(QData_GameManager, IsWrittenAndCopiedWhole) {
  auto game = make<QData_GameManager>(), back = make<QData_GameManager>();
  game->langue(3);
  game->etoiles = 12;
  game->unlocksContinents.add(2);
  fromJson(*back, toJson(*game, Form::General), Form::General);
  EXPECT_EQ(back->langue(), 3);
  EXPECT_EQ(back->unlocksContinents.items(), std::vector({1, 2}));
  EXPECT_EQ(back->CompareTo(game), 0);
  game->storyVar = 1;
  EXPECT_EQ(back->CompareTo(game), -1);
  EXPECT_EQ(back->CompareTo(nullptr), -1);

  auto copy = DiveZiz::Clone(game);
  copy->GameSavedEvo->gameEvo->sacDeCombat.add(4);
  EXPECT_TRUE(game->GameSavedEvo->gameEvo->sacDeCombat.empty());
  EXPECT_EQ(copy->data_Energie->chronoIdle.CycleTime(), 1500) << "each has a chronometer of its own";
}
