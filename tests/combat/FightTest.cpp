// Whole fights, played on the real scene.
#include <thread>

#include "Testing.h"
#include "combat/Comp_Heros.h"
#include "combat/Comp_IA.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/EffectPool.h"
#include "combat/Fight.h"
#include "combat/ParticleEffect.h"
#include "combat/QCombatSystem_HudEnemy.h"
#include "combat/QCombat_Manager_Charge.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QCombat_Manager_Glyphs.h"
#include "combat/QCombat_Manager_Levels.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat/QCombat_Manager_Waves.h"
#include "combat/QComp_DashAndSkill.h"
#include "combat/QItemCollection_BouffeConsomableCombatWidget.h"
#include "combat/QItemCollection_SacCombat.h"
#include "combat/SkyLayer.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_Enum_Story.h"
#include "core/QData_GameManager.h"
#include "core/data/DataFiles.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "puzzle/Puzzle_Manager.h"
#include "puzzle/Puzzle_MatchCard.h"
#include "save/DiveZiz_SavePatches.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

using GameManager::data;
using QCombat_Manager::Outcome;
using QData_Enum::GemColor;
using QData_Enum::StatsValName;
using QData_Enum::TypeEtatStaticCombat;

namespace {

struct FightTest : testing::Test {
  FightTest() {
    allowErrors("Auto country");
    Fight::newGame();
  }
  static Comp_Heros& hero() { return *QCombat_Manager::compHero; }
  static int& health(QData_Warrior& one) { return one.statsval[+StatsValName::HP]; }
  // Seconds until it holds; none after so many.
  static std::optional<double> until(const std::function<bool()>& test, double longest = 20) {
    for (double passed = 0; passed < longest; passed += Fight::frame) {
      if (test()) return passed;
      theWorld().frame(Fight::frame);
    }
    return std::nullopt;
  }
  static bool allArrived() {
    auto& all = QCombat_Manager::compWarrios;
    return !all.empty() && std::all_of(all.begin(), all.end(), [](auto& one) { return one->canReachHero; });
  }
  static void breakGems(int count) {
    for (int i = 0; i < count; ++i)
      Puzzle_Manager::PuzzleMatchCard->AddGemByColor(GemColor::White, 0, nullptr, false, 0);
  }
  // Whether a part of it, however deep, can be seen.
  static bool shows(const Object& whole, std::string_view part) {
    return std::any_of(whole.children().begin(), whole.children().end(), [&](Object* child) {
      return child->name == part ? child->activeInTree() : shows(*child, part);
    });
  }
  static bool windowOpens() {
    return until([] { return QCore_UIManager::UIOpenned(); }).has_value();
  }
};

}  // namespace

TEST_F(FightTest, IsWonAndPaid) {
  ASSERT_TRUE(Fight::begin(10));
  int story = data->storyVar, points = data->score;
  EXPECT_EQ(static_cast<int>(Fight::play({Player::Careful})), static_cast<int>(Outcome::Won));
  EXPECT_EQ(data->storyVar, story + 1);
  EXPECT_EQ(data->score, points + data->scoreCombat);
  EXPECT_EQ(data->scoreCombatRecord, data->scoreCombat);
  EXPECT_EQ(data->etoiles, GameManager::missionActuelle->GetEtoiles());
  auto& told = *data->dataProgressionJoueur->of(*data->heroActuelData)->data;
  EXPECT_EQ(told.nbre_play, 1);
  EXPECT_EQ(told.nbre_win, 1);
  Fight::leave();
  ASSERT_TRUE(Fight::begin(10));
  EXPECT_EQ(static_cast<int>(Fight::play({Player::Careful})), static_cast<int>(Outcome::Won));
  EXPECT_EQ(data->storyVar, story + 1) << "won once more, a stage opens nothing";
  Fight::leave();
  data->storyVar = story;
  ASSERT_TRUE(Fight::begin(10));
  EXPECT_EQ(static_cast<int>(Fight::play({Player::Careful})), static_cast<int>(Outcome::Won));
  EXPECT_EQ(data->storyVar, story + 1) << "but the story never waits for it in vain";
  Fight::leave();
  data->storyVar = story + 5;
  GameManager::missionActuelle->isLevelPass = false;
  ASSERT_TRUE(Fight::begin(10));
  EXPECT_EQ(static_cast<int>(Fight::play({Player::Careful})), static_cast<int>(Outcome::Won));
  EXPECT_EQ(data->storyVar, story + 5) << "a stage that was added behind the player moves the story nowhere";
  Fight::newGame();
  EXPECT_EQ(data->etoiles + data->storyVar + data->score, 0) << "a new game is new";
}

TEST_F(FightTest, IsLostAndGoesOnAfterARevival) {
  data->heroEnRegeneration = {true};
  data->hpToRegenerate = {0};
  data->timeToRegenerateAll = {5};
  ASSERT_TRUE(Fight::begin(39));
  EXPECT_EQ(static_cast<int>(Fight::play({Player::Careless})), static_cast<int>(Outcome::Lost));
  EXPECT_EQ(data->hpToRegenerate[0], data->heroActuelData->statsval[+StatsValName::HPMax]);
  EXPECT_EQ(data->timeToRegenerateAll[0], 5 + toInt(QCombat_Manager::timeSession));
  EXPECT_EQ(data->storyVar, 0);
  EXPECT_EQ(data->score, 0);
  EXPECT_EQ(QCombat_Manager::deathTime, 1);
  QCombat_Manager::HealPerso(true);
  Fight::leave();
  EXPECT_TRUE(until([] { return hero().PlayingAnimation().is("Stance"); }));
  for (int i = 0; i < 40 && !QCombat_Manager::combatEnd; ++i) {
    for (auto& foe : QCombat_Manager::compWarrios) health(*foe->dataWarrior) = 1;
    Fight::play({Player::Careful}, 5);
  }
  EXPECT_EQ(static_cast<int>(QCombat_Manager::outcome), static_cast<int>(Outcome::Won));
}

// What waited while he slept strikes by itself, and each blow is a turn for the foe that it meets.
TEST_F(FightTest, NobodyStrikesWhoHasJustGotUp) {
  ASSERT_TRUE(Fight::begin(2));
  ASSERT_TRUE(until(allArrived));
  Fight::pass(1);
  health(*data->heroActuelData) = 0;
  ASSERT_TRUE(windowOpens());
  for (auto& foe : QCombat_Manager::compWarrios) foe->compIA->ToursGamePlay = foe->compIA->ToursMax - 1;
  breakGems(3);
  QCombat_Manager::HealPerso(true);
  Fight::leave();
  int life = health(*data->heroActuelData);
  Fight::pass(4);
  EXPECT_EQ(health(*data->heroActuelData), life);
  EXPECT_TRUE(QCombat_Manager::_currentRegion) << "whom a script adds now is as strong as the others";
}

// From the last foe to the last window: a feast, and no longer than that. The window's own cheer takes another second.
TEST_F(FightTest, TheFeastIsShort) {
  for (auto stat : {StatsValName::Force, StatsValName::HPMax})
    data->heroActuelData->StatsLevelUpSetLevel(+stat, 40, true);
  for (int stage : {11, 15, 17, 20, 25, 29}) {
    ASSERT_TRUE(Fight::begin(stage));
    for (int i = 0; i < 200 && QCombat_Manager::outcome == Outcome::Open; ++i) {
      Fight::move({Player::Careless});
      until([] { return QCombat_Manager::outcome != Outcome::Open; }, 1.6);
    }
    double start = theClock().realNow();
    ASSERT_TRUE(windowOpens());
    EXPECT_LT(theClock().realNow() - start, 4.1) << "stage " << stage;
    Fight::leave();
  }
}

// A wish that comes true gives its star, also in a fight that is lost or left. Earlier versions kept some.
TEST_F(FightTest, StarsStayWithThePlayer) {
  ASSERT_TRUE(Fight::begin(10));
  data->heroActuelData->HitCancelBouffe_Add(3);
  QCombat_Manager::statsCombat->totalGemBreak = QCombat_Manager::statsCombat->hitComboMax = 99;
  Fight::pass(0.1);
  int stars = GameManager::missionActuelle->GetEtoiles();
  EXPECT_EQ(stars, 2);
  EXPECT_EQ(data->etoiles, stars);
  health(*data->heroActuelData) = 3;
  ASSERT_TRUE(Fight::begin(10));
  EXPECT_EQ(data->heroActuelData->hitCancel(), 0) << "but not its guards";
  EXPECT_GT(health(*data->heroActuelData), 3) << "nor its wounds";
  EXPECT_EQ(data->etoiles, stars);
  data->etoiles = 1;
  DiveZiz::PatchEtoiles();
  EXPECT_EQ(data->etoiles, stars);
}

TEST_F(FightTest, SkillsAndSolosWaitForTheRound) {
  ASSERT_TRUE(Fight::begin(2));
  ASSERT_TRUE(until(allArrived));
  QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemies_Immortel);
  QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemy_No_Attack);
  ASSERT_TRUE(hero().LaunchGreatAttack(3));
  ASSERT_TRUE(until([] { return hero().IsGreatAttack; }));
  for (int i = 0; i < 2; ++i) {
    hero().PushSkillsList(data->heroActuelData->skillEquipe[0], true);
    Puzzle_Manager::PuzzleMatchCard->AddGemByColor(GemColor::White, 0, data->heroActuelData->skillEquipe[3], true, 0);
    Fight::pass(0.1);
  }
  auto& used = *QCombat_Manager::statsCombat;
  EXPECT_TRUE(until([&] { return used.totalSkillUsed == 2 && used.totalUltraUsed == 2; }, 40))
      << used.totalSkillUsed << " skills, " << used.totalUltraUsed << " solos";
  auto& solo = *data->heroActuelData->skillEquipe[3];
  breakGems(solo.chargedGemPallier[0]);
  Fight::pass(0.1);
  EXPECT_EQ(solo.chargedGem, 0) << "each solo is charged anew";
}

// A foe at rest decides at once, and what he does to gems takes a while longer: he would do it twice.
TEST_F(FightTest, FoesSeeWhatTheyHaveDoneToGems) {
  ASSERT_TRUE(Fight::begin(15));
  ASSERT_TRUE(until(allArrived));
  auto scarecrow = QCombat_Manager::compWarrios.front();
  auto& next = scarecrow->dataWarrior->skillEnCours;
  int blow = scarecrow->dataWarrior->skillAttakID, chains = blow + 2;
  ASSERT_TRUE(until([&] { return next && next->id == chains; }));
  scarecrow->compIA->ToursGamePlay = scarecrow->compIA->ToursMax;
  ASSERT_TRUE(until([&] { return next && next->id != chains; }, 2)) << "he yawns once more";
  EXPECT_EQ(next->id, blow);
  EXPECT_TRUE(until([] { return Puzzle_Manager::GetMaladieInGrid(0) == 3; }, 3));
}

// The last foe and the hero fall together: that is a loss, also for the window.
TEST_F(FightTest, BothFallTogether) {
  ASSERT_TRUE(Fight::begin(1));
  ASSERT_TRUE(until(allArrived));
  QCombat_Manager::statsCombat->totalEnnemiVaincus = QCombat_Manager::listeDataWarrior.size();
  health(*data->heroActuelData) = 0;
  data->heroActuelData->mort = true;
  EXPECT_TRUE(windowOpens());
  EXPECT_EQ(static_cast<int>(QCombat_Manager::outcome), static_cast<int>(Outcome::Lost));
  EXPECT_EQ(QCombat_Manager::deathTime, 1);
  EXPECT_FALSE(GameManager::missionActuelle->isLevelPass);
}

TEST_F(FightTest, WhoIsCalledTooLateStaysAway) {
  ASSERT_TRUE(Fight::begin(1));
  ASSERT_TRUE(until(allArrived));
  auto caller = QCombat_Manager::compWarrios.front();
  caller->InvoquerWarrior(1, 1, 0.5f);
  health(*caller->dataWarrior) = 0;
  caller->dataWarrior->mort = true;
  EXPECT_TRUE(windowOpens());
  EXPECT_EQ(static_cast<int>(QCombat_Manager::outcome), static_cast<int>(Outcome::Won));
  EXPECT_EQ(QCombat_Manager::listeDataWarrior.size(), 1);
}

// Each hero's solo: the player pauses as it begins, and puts the phone away in the middle.
TEST_F(FightTest, GoesOnAfterABreakInTheMiddleOfASolo) {
  auto plays = [] { return QCombat_Manager::compSystem->cutsceneCamera->object().active(); };
  for (auto& one : data->heroesData) one->isUnlock = true;
  for (int who = 0; who < data->heroesData.size(); ++who) {
    SCOPED_TRACE(who);
    ASSERT_TRUE(Fight::begin(1, who));
    ASSERT_TRUE(until(allArrived));
    auto solo = data->heroActuelData->skillEvo[3];
    ASSERT_TRUE(solo && solo->IsUltra());
    solo->level = 1;
    solo->ultraVfxAnimator = "effects/burst";
    hero().PushSkillsList(solo, true);
    Fight::pass(0.5);
    ASSERT_TRUE(QCore_UIManager::OpenWindow("UI_WinPause"));
    Fight::pass(3);
    EXPECT_FALSE(plays()) << "it waits behind the pause";
    QCore_UIManager::CloseWindow("UI_WinPause");
    ASSERT_TRUE(until(plays));
    EXPECT_TRUE(GameManager::isGamePause);
    theWorld().pause();
    theWorld().resume();
    EXPECT_TRUE(plays());
    ASSERT_TRUE(until([&] { return !plays(); }));
    EXPECT_FALSE(GameManager::isGamePause);
    EXPECT_EQ(theClock().scale, 1);
    ASSERT_TRUE(until([] {
      return QCombat_Manager::combatEnd || (hero().PlayingAnimation().is("Stance") && Puzzle_Manager::AllowInputs);
    }));
    int before = QCombat_Manager::hitComboNumber;
    EXPECT_GT(before, 0) << "the solo struck";
    breakGems(3);
    EXPECT_TRUE(until([&] { return QCombat_Manager::hitComboNumber > before || QCombat_Manager::combatEnd; }));
    Fight::leave();
  }
}

// When the hero stands ready, his blow lands at most 0.6 s after the fight has heard of the gems.
TEST_F(FightTest, HeroesStrikeOnTheBeat) {
  for (auto& one : data->heroesData) one->isUnlock = true;
  for (int who = 0; who < data->heroesData.size(); ++who) {
    ASSERT_TRUE(Fight::begin(1, who));
    ASSERT_TRUE(until(allArrived));
    QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemy_No_Attack);
    QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemies_Immortel);
    for (int blow = 0; blow < 6; ++blow) {
      ASSERT_TRUE(
          until([] { return hero().PlayingAnimation().is("Stance") && QCombat_Manager::CombatTimeScale == 1; }));
      int before = QCombat_Manager::hitComboNumber;
      breakGems(3);
      auto waited = until([&] { return QCombat_Manager::hitComboNumber > before; });
      ASSERT_TRUE(waited) << who;
      EXPECT_LE(*waited, 0.6) << "hero " << who << ", blow " << blow;
    }
  }
}

// As many blows as drums, also for who calls the Round in the middle of a blow, and whoever strikes meanwhile.
TEST_F(FightTest, TheRoundHasAllItsBlows) {
  ASSERT_TRUE(Fight::begin(2));
  ASSERT_TRUE(until(allArrived));
  QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemies_Immortel);
  QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemy_No_Attack);
  for (int late = 0; late < 8; ++late) {
    Fight::pass(2.5);
    if (late) {
      breakGems(3);
      ASSERT_TRUE(until([] { return hero().GetCurrentAttackIndex() >= 1; }));
      Fight::pass(0.04 * late);
    }
    int drums = hero().GetCurrentAttackIndex() >= 1 ? 4 : 3;
    ASSERT_TRUE(hero().LaunchGreatAttack(3));
    ASSERT_TRUE(until([] { return hero().IsGreatAttack; }));
    int before = QCombat_Manager::hitComboNumber;
    ASSERT_TRUE(until([] { return !hero().IsGreatAttack; }));
    EXPECT_EQ(QCombat_Manager::hitComboNumber - before, drums) << late;
  }
}

// Who pays for more of them gets more, and most for the dearest.
TEST_F(FightTest, LaterBlowsOfTheRoundAreWorthTheirPrice) {
  data->heroesData[0]->comboLv = 7;
  ASSERT_TRUE(Fight::begin(1));
  ASSERT_TRUE(until(allArrived));
  QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemy_No_Attack);
  auto& foe = *QCombat_Manager::compWarrios.front();
  health(*foe.dataWarrior) = foe.dataWarrior->statsval[+StatsValName::HPMax] = 1000000;
  std::vector<int> damage;
  ASSERT_TRUE(hero().LaunchGreatAttack(7));
  for (int blows = QCombat_Manager::hitComboNumber; damage.size() < 7; ++blows) {
    int before = health(*foe.dataWarrior);
    foe.MendSuperArmor();
    ASSERT_TRUE(until([&] { return QCombat_Manager::hitComboNumber > blows; })) << damage.size();
    damage.push_back(before - health(*foe.dataWarrior));
  }
  for (int blow = 3; blow < 7; ++blow) EXPECT_GT(damage[blow], 1.6 * damage[2]) << blow;
  EXPECT_GT(damage[6], 1.3 * damage[5]);
}

// The hero grows and shrinks again, whatever ends the Round: its last blow, or armour that breaks in the middle.
TEST_F(FightTest, TheRoundEndsAsItBegan) {
  ASSERT_TRUE(Fight::begin(2));
  ASSERT_TRUE(until(allArrived));
  QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemies_Immortel);
  auto signs = [] {
    int count = 0;
    for (auto* one : theWorld().findAll<Animator>(false))
      count += one->animation && one->animation->name == "fight/round-sign";
    return count;
  };
  for (bool broken : {false, true}) {
    SCOPED_TRACE(broken);
    ASSERT_TRUE(hero().LaunchGreatAttack(3));
    ASSERT_TRUE(until([] { return hero().animator->value("Round") == 1; }));
    EXPECT_EQ(signs(), 1);
    EXPECT_FALSE(Puzzle_Manager::AllowInputs);
    if (broken) hero().DamageSuperArmor(1e9f);
    ASSERT_TRUE(until([] { return hero().animator->value("Round") == 0 && !hero().IsSuperArmorBroken; }));
    EXPECT_EQ(signs(), 0);
    ASSERT_TRUE(until([] { return hero().PlayingAnimation().is("Stance") && Puzzle_Manager::AllowInputs; }));
  }
}

TEST_F(FightTest, WhoComesNextIsReadWhileTheHeroWalks) {
  ASSERT_TRUE(Fight::begin(14));
  ASSERT_TRUE(until(allArrived));
  for (auto& foe : QCombat_Manager::compWarrios) health(*foe->dataWarrior) = 0, foe->dataWarrior->mort = true;
  ASSERT_TRUE(until([] { return QCombat_Manager::terrainIsMoving; }));
  auto& next = QCombat_Manager::WarriorCache[QCombat_Manager::currentVague].body;
  ASSERT_TRUE(next->animChar);
  next->animChar->eachInChildren<SpriteRenderer>([](SpriteRenderer& part) {
    for (int i = 0; i < 5000 && !part.picture.ready(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_TRUE(part.picture.ready()) << part.picture.name();
  });
  EXPECT_TRUE(until(allArrived));
}

// Who stands behind comes forward when there is room, and stays there.
TEST_F(FightTest, TheLineClosesUp) {
  ASSERT_TRUE(Fight::begin(2));
  ASSERT_TRUE(until(allArrived));
  QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemy_No_Attack);
  auto second = QCombat_Manager::wpList[1]->occupant, third = QCombat_Manager::wpList[2]->occupant;
  auto& first = *QCombat_Manager::wpList[0]->occupant->dataWarrior;
  health(first) = 0;
  first.mort = true;
  // A blow on the way shakes his body, and leaves it where he is.
  float before = second->object().worldPosition().x;
  ASSERT_TRUE(until([&] { return second->object().worldPosition().x < before - 0.1f; }));
  QCombat_Manager::HitStop(QCombat_Manager::compHero, second, 0.3f, 0.1f, true, false);
  Fight::pass(5);
  EXPECT_NEAR(second->animChar->worldPosition().x, second->object().worldPosition().x, 0.01f);
  for (int i = 0; i < 100; ++i) {
    ASSERT_TRUE(QCombat_Manager::wpList[0]->occupied() && QCombat_Manager::wpList[1]->occupied());
    ASSERT_TRUE(QCombat_Manager::wpList[0]->occupant == second && QCombat_Manager::wpList[1]->occupant == third);
    theWorld().frame(Fight::frame);
  }
}

// Breakfast saves who would fall asleep, also a hero who was changed for another.
TEST_F(FightTest, BreadSavesTheHero) {
  GameManager::listGlypheEquiper = {{DiveZiz::GetGlyphe(0, false).result(), 1}};
  ASSERT_TRUE(Fight::begin(1));
  ASSERT_TRUE(until(allArrived));
  GameManager::SwapHeros(1);
  Fight::pass(0.1);
  auto& ewineh = *data->heroActuelData;
  health(ewineh) = 1;
  auto blow = DiveZiz::GetSkill(41, false).result();
  blow->statsOwner = List<int>(11, 100000);
  ewineh.SubitSkill(blow, 1, false, nullptr, nullptr, false);
  EXPECT_FALSE(ewineh.mort);
  EXPECT_GT(health(ewineh), 1);
  EXPECT_EQ(QItemCollection_SacCombat::GetGlypheCount(0), 0);
}

// Between two waves nobody counts turns that it could hold back.
TEST_F(FightTest, TeaWaitsForFoes) {
  constexpr int tea = 4;
  GameManager::listGlypheEquiper = {{DiveZiz::GetGlyphe(tea, false).result(), 1}};
  ASSERT_TRUE(Fight::begin(14));
  ASSERT_TRUE(until(allArrived));
  auto cup = QItemCollection_SacCombat::GetSlotButton(0);
  ASSERT_TRUE(until([&] { return cup->interactable; }, 1));
  for (auto& foe : QCombat_Manager::compWarrios) health(*foe->dataWarrior) = 0, foe->dataWarrior->mort = true;
  ASSERT_TRUE(until([] { return QCombat_Manager::terrainIsMoving; }));
  EXPECT_FALSE(cup->interactable);
  ASSERT_TRUE(until([&] { return cup->interactable; }));
  cup->click();
  auto& foes = QCombat_Manager::compWarrios;
  EXPECT_TRUE(std::any_of(foes.begin(), foes.end(), [](auto& foe) { return foe->compIA->Rests(); }));
}

// In the bag, at the hero and over the board. A treat that is eaten up is never ready again.
TEST_F(FightTest, EachTreatIsSeen) {
  ASSERT_TRUE(Fight::begin(1));
  ASSERT_TRUE(until(allArrived));
  Object& scene = theWorld().scene();
  for (auto& glyph : DiveZiz::GetGlyphes(true).result()) {
    QItemCollection_SacCombat::InitSacCombat(nullptr, {glyph->id});
    Fight::pass(0.1);
    QItemCollection_SacCombat::ConsumeGlyphe(glyph->id);
    Fight::pass(0.1);
    std::string kind = "treats/" + nameOf(glyph->tipe);
    for (auto& effect : {std::string("treats/eaten"), kind, kind + "-board"})
      EXPECT_TRUE(shows(scene, effect)) << effect << ", of glyph " << glyph->id;
    Fight::pass(1);
    EXPECT_FALSE(shows(scene, "treats/eaten"));
  }
}

// The bag calls while life is low, and its clocks tell how long something works or rests.
TEST_F(FightTest, TheBagTellsWhatItKnows) {
  constexpr int bread = 0, deepTea = 12;
  GameManager::listGlypheEquiper = {{DiveZiz::GetGlyphe(bread, false).result(), 1},
                                    {DiveZiz::GetGlyphe(deepTea, false).result(), 1}};
  ASSERT_TRUE(Fight::begin(1));
  ASSERT_TRUE(until(allArrived));
  auto slot = [](int place) -> Object& { return QItemCollection_SacCombat::_instance->Slots[place]->object(); };
  EXPECT_FALSE(shows(slot(0), "fight/eat-now"));
  health(*data->heroActuelData) = 1;
  Fight::pass(0.1);
  EXPECT_TRUE(shows(slot(0), "fight/eat-now"));
  for (int glyph : {bread, deepTea}) QItemCollection_SacCombat::ConsumeGlyphe(glyph);
  Fight::pass(0.1);
  EXPECT_FALSE(shows(slot(0), "fight/eat-now")) << "none is left";
  EXPECT_FALSE(shows(slot(0), "seconds")) << "and none will come";
  ASSERT_TRUE(shows(slot(1), "seconds"));
  EXPECT_EQ(slot(1).child("seconds")->get<Label>()->text, "12 s") << "so long do foes wait";

  constexpr int jam = 9;
  QItemCollection_SacCombat::InitSacCombat(nullptr, {jam});
  Fight::pass(0.1);
  QItemCollection_SacCombat::ConsumeGlyphe(jam);
  Fight::pass(0.1);
  EXPECT_TRUE(shows(slot(2), "points")) << "jam works";
  ASSERT_TRUE(until([&] { return !shows(slot(2), "points"); }, 21));
  EXPECT_FALSE(shows(slot(2), "treats/ready")) << "and is eaten up";
}

TEST_F(FightTest, FightersShowHowTheyAre) {
  ASSERT_TRUE(Fight::begin(1));
  ASSERT_TRUE(until(allArrived));
  auto& foe = *QCombat_Manager::compWarrios.front();
  Object &body = foe.object(), &hud = foe.hudStat->object();
  ASSERT_TRUE(until([&] { return foe.dataWarrior->skillEnCours && foe.dataWarrior->skillEnCours->atbValue >= 100; }));
  foe.compIA->ToursGamePlay = foe.compIA->ToursMax - 1;
  Fight::pass(0.1);
  EXPECT_TRUE(shows(body, "ready"));
  foe.PauseAtbVfx(0, 1);
  Fight::pass(0.1);
  EXPECT_TRUE(shows(hud, "rests"));
  EXPECT_FALSE(shows(body, "ready")) << "he is about to do nothing";
  Fight::pass(1);
  EXPECT_TRUE(shows(body, "ready") && !shows(hud, "rests"));

  EXPECT_FALSE(shows(hud, "next")) << "a blow is what he is there for";
  foe.dataWarrior->skillEnCours->skillParade = true;
  Fight::pass(0.1);
  EXPECT_TRUE(shows(hud, "next"));
  foe.DamageSuperArmor(1000);
  Fight::pass(0.1);
  EXPECT_TRUE(shows(hud, "dizzy") && shows(hud, "notes"));
  EXPECT_FALSE(shows(hud, "next")) << "that is over";

  EXPECT_FALSE(shows(hero().object(), "guarded"));
  data->heroActuelData->HitCancelBouffe_Add(1);
  Fight::pass(0.1);
  EXPECT_TRUE(shows(hero().object(), "guarded"));

  health(*data->heroActuelData) = 10;
  Puzzle_Manager::ApplyGlypheEffect(DiveZiz::GetGlyphe(0, false).result());
  Fight::pass(0.5);
  EXPECT_GT(hero().OnTimeTint.g, hero().OnTimeTint.r) << "bread does him good";
}

TEST_F(FightTest, AFoeCanWaitUntilTimeIsShort) {
  ASSERT_TRUE(Fight::begin(1));
  ASSERT_TRUE(until(allArrived));
  auto wish = make<QVectorN>(), when = make<QVectorN>();
  wish->code = +QData_Enum::ObjectifsCombat::Atteindre_X_Score_avant_Y_secondes;
  wish->y = 60;
  when->code = +QData_Enum::IACondition::RemainingTime;
  when->x = 30;
  QIA_Neurone rule;
  rule.compIA = QCombat_Manager::compWarrios.front()->compIA;
  GameManager::missionActuelle->objectifs = {wish};
  QCombat_Manager::timeSession = 20;
  EXPECT_FALSE(rule.CheckCondition(*when));
  QCombat_Manager::timeSession = 31;
  EXPECT_TRUE(rule.CheckCondition(*when));
  GameManager::missionActuelle->objectifs = {};
  EXPECT_FALSE(rule.CheckCondition(*when)) << "nobody counts";
}

// Two light knocks, one heavy: players count with the smith of the second land.
TEST_F(FightTest, EveryThirdKnockIsHeavy) {
  constexpr int light = 167;  // his plain one
  ASSERT_TRUE(Fight::begin(DiveZiz::GetScenarioCombat(64, 2, false).result()));
  ASSERT_TRUE(until(allArrived));
  auto* brain = QCombat_Manager::compWarrios.front()->compIA.get();
  std::string knocks;
  for (brain->tour = 0; brain->tour < 9; ++brain->tour)
    knocks += toInt(brain->dataIA->ChooseNeurone(0)->actionNeurone->x) == light ? '.' : '!';
  EXPECT_EQ(knocks, "..!..!..!");
}

TEST_F(FightTest, UnknownEnemiesDontCount) {
  allowErrors("there is no enemy 999");
  auto stage = DiveZiz::GetScenarioCombat(2, 1, false).result();
  stage->ennemisData[1] = 999;
  ASSERT_TRUE(Fight::begin(stage));
  EXPECT_EQ(QCombat_Manager::listeDataWarrior.size(), 2);
  for (auto& one : data->heroesData) one->StatsLevelUpSetLevel(+StatsValName::Force, 30, true);
  EXPECT_EQ(static_cast<int>(Fight::play({Player::Careful})), static_cast<int>(Outcome::Won));
}

TEST_F(FightTest, ThatCantBeginLeadsBack) {
  expectError("this fight can't begin");
  auto stage = DiveZiz::GetScenarioCombat(2, 1, false).result();
  stage->ennemisData = stage->ennemisIA = {};
  EXPECT_FALSE(Fight::begin(stage));
  EXPECT_TRUE(LoadingManager::LoadingScreenActive() || theWorld().scene().name != "Scene_Puzzle");
}

TEST_F(FightTest, TheSkyFillsEveryScreen) {
  for (auto [width, height] : {std::pair(720, 1280), {540, 1260}, {1080, 1440}, {1280, 720}}) {
    Screen::resize(width, height);
    ASSERT_TRUE(Fight::begin(20));
    Fight::pass(5);  // The camera takes its place.
    auto* sky = theWorld().find<SkyLayer>();
    ASSERT_TRUE(sky);
    Box there = sky->object().get<SpriteRenderer>()->bounds(), seen = QCombat_Manager::compSystem->combatCamera->view();
    constexpr float rounding = 0.01f;
    EXPECT_GE(there.max.y, seen.max.y - rounding) << width << "x" << height;
    EXPECT_LE(there.min.x, seen.min.x + rounding) << width << "x" << height;
    EXPECT_GE(there.max.x, seen.max.x - rounding) << width << "x" << height;
    Fight::leave();
  }
  Screen::resize(720, 1280);
}

// What data files say of a stage by the names of its record's fields.
TEST_F(FightTest, AStageBringsALandASkyAndALimitOfMoves) {
  auto stage = DiveZiz::GetScenarioCombat(1, 1, false).result();
  RecordFields{R"({ "terrainsCombat": "grounds/12", "skyMaterial": "grounds/5-sky", "nombreDeTourOverride": 2 })"}.into(
      *stage, "stages-1", 1);
  ASSERT_TRUE(Fight::begin(stage));
  ASSERT_TRUE(until(allArrived));
  EXPECT_EQ(QCombat_Manager::terrainBg->name, "grounds/12");
  EXPECT_EQ(QCombat_Manager::terrainBg->inChildren<SkyLayer>()->object().get<SpriteRenderer>()->picture.name(),
            "grounds/5-sky");
  Puzzle_Manager::OnGemSwap(1);
  Fight::pass(0.5);
  EXPECT_FALSE(data->heroActuelData->mort);
  Puzzle_Manager::OnGemSwap(1);
  Fight::pass(0.5);
  EXPECT_TRUE(data->heroActuelData->mort);
}

TEST_F(FightTest, FightersCanBePlayedByHand) {
  ASSERT_TRUE(Fight::begin(2));
  ASSERT_TRUE(until(allArrived));
  QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemies_Immortel);
  auto foe = QCombat_Manager::wpList[0]->occupant;
  foe->LaunchSkill(foe->dataWarrior->skillAttakID);
  Fight::pass(0.1);
  EXPECT_TRUE(foe->PlayingAnimation().is("Coup"));
  data->heroActuelData->comboDispo = 3;
  EXPECT_TRUE(QCombat_Manager::CanHeroAttack());
  QCombat_Manager::ConvertToCombo(2);
  EXPECT_EQ(hero().comboList, (std::vector<Vec2>{{0, 0}, {0, 0}, {3, 0}, {4, 0}, {5, 0}}));
  EXPECT_TRUE(hero().isSkillWaiting);

  auto& last = *QCombat_Manager::wpList[2];
  auto who = last.occupant;
  last.ChangeWaypointState(QData_Enum::StateWaypoint::Free, nullptr);
  QCombat_Manager::UpdateWarriorsWaypoint();
  EXPECT_TRUE(who->currentWaypoint) << "he has a place again, and nobody else lost his";
  EXPECT_TRUE(last.occupant);

  auto region = DiveZiz::GetRegionCombat(1, true).result();
  auto ratiate = DiveZiz::GetWarrior(1, false).result();
  int force = ratiate->statsval[+StatsValName::Force];
  data->heroActuelData->level = region->lvHerosMax;
  QCombat_Manager::ANCIENChangeWarriorLevel(ratiate, false);
  EXPECT_EQ(ratiate->statsval[+StatsValName::Force],
            toInt(region->MultiEnnemiMax[+StatsValName::Force] * static_cast<float>(force)));
}

TEST_F(FightTest, WhoJoinsLateBreaksArmoursLikeTheOthers) {
  constexpr int late = 2;
  data->heroesData[late]->isUnlock = true;
  for (int stage : {40, 51}) {  // One asks for a level of its own.
    SCOPED_TRACE(stage);
    ASSERT_TRUE(Fight::begin(stage, late));
    ASSERT_TRUE(until(allArrived));
    QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemy_No_Attack);
    auto foe = QCombat_Manager::compWarrios[0];
    int skills = 0;
    EXPECT_TRUE(until(
        [&] {
          health(*foe->dataWarrior) = foe->dataWarrior->statsval[+StatsValName::HPMax];
          if (hero().PlayingAnimation().is("Stance")) hero().LaunchSkill(0), ++skills;
          return foe->IsSuperArmorBroken;
        },
        40));
    EXPECT_GT(skills, 2) << "but not with a mere touch";
    Fight::leave();
  }
}

TEST_F(FightTest, AnEffectOfSeveralThingsEndsWithTheLast) {
  ASSERT_TRUE(Fight::begin(1));
  auto effect = QCombat_Manager::PlayFX("effects/thrown-cork", {});
  auto& holder = *effect->get<Comp_MagicHolder>();
  Object &first = effect->addChild(), &last = effect->addChild();
  holder.AddChild(first);
  holder.AddChild(last);
  first.destroy();
  Fight::pass(0.1);
  EXPECT_TRUE(effect->active());
  last.destroy();
  Fight::pass(0.1);
  EXPECT_FALSE(effect->active());
}

// Enemies who are pushed about by hand: nobody reserves such a place or is sent away from it.
TEST_F(FightTest, APlaceInTestModeOnlyFollowsWhoStandsThere) {
  ASSERT_TRUE(Fight::begin(2));
  ASSERT_TRUE(until(allArrived));
  QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Enemy_No_Attack);
  auto &first = *QCombat_Manager::wpList[0], &third = *QCombat_Manager::wpList[2];
  auto foe = first.occupant;
  first._isTestMode = third._isTestMode = true;
  first.ChangeWaypointState(QData_Enum::StateWaypoint::Free, nullptr);
  EXPECT_TRUE(first.occupied());
  third.occupant->TeleportTo({0, 0});
  foe->TeleportTo(third.object().worldPosition());
  Fight::pass(0.1);
  EXPECT_TRUE(third.occupied() && third.occupant == foe);
  EXPECT_FALSE(first.occupied());
}

// A lesson that keeps gems for the Round points at its key, and who presses it too early hears why nothing happens.
TEST_F(FightTest, TheRoundsKeySaysWhatIsMissing) {
  ASSERT_TRUE(Fight::begin(1));
  ASSERT_TRUE(until(allArrived));
  auto key = QStoryboarding_RoleRealisateur::GetButton(QData_Enum::TipeCommande::Btn_HUD_Attack, 0);
  ASSERT_TRUE(key);
  EXPECT_FALSE(key->interactable);
  QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat::Max_OnlyToAttack);
  Fight::pass(0.1);
  ASSERT_TRUE(key->interactable);
  key->click();
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType<QNotification_ModalWin>());
  EXPECT_FALSE(hero().IsGreatAttack);
}

TEST_F(FightTest, BeginsAgainOnTheSameScene) {
  ASSERT_TRUE(Fight::begin(1));
  ASSERT_TRUE(until(allArrived));
  auto& scene = *QCombat_Manager::compSystem;
  auto lands = scene.decorRoot->children().size(), foes = scene.ennemiRoot->children().size();
  Ref<Comp_Warrior> before = QCombat_Manager::compWarrios.front();
  QCombat_Manager::timeSession = 50;
  data->heroActuelData->AddAptitude(1);
  scene.Relaunch();
  EXPECT_FALSE(before);
  EXPECT_FALSE(scene.loaderImage->active()) << "what covered the land is gone once it stands again";
  EXPECT_TRUE(data->heroActuelData->aptitudes.empty()) << "what he ate in one fight does nothing in the next";
  ASSERT_TRUE(until(allArrived));
  EXPECT_LT(QCombat_Manager::timeSession, 50);
  EXPECT_EQ(scene.decorRoot->children().size(), lands);
  EXPECT_EQ(scene.ennemiRoot->children().size(), foes);
  EXPECT_EQ(static_cast<int>(Fight::play({Player::Careful})), static_cast<int>(Outcome::Won));
}

TEST_F(FightTest, ASkillByItsNumberMeetsAllFoes) {
  ASSERT_TRUE(Fight::begin(1));
  ASSERT_TRUE(until(allArrived));
  std::vector<int> before;
  for (auto& foe : QCombat_Manager::compWarrios) before.push_back(health(*foe->dataWarrior));
  QCombat_Manager::Glyph_LaunchSkill(data->heroActuelData->skillEvoParam[0]);
  for (std::size_t i = 0; i < before.size(); ++i)
    EXPECT_LT(health(*QCombat_Manager::compWarrios[i]->dataWarrior), before[i]);
}

TEST_F(FightTest, ParticlesFlyApart) {
  Object& box = theWorld().scene().addChild();
  box.size({200, 100});
  auto& burst = box.add<ParticleEffect>();
  burst.particlePrefab = "fight/word";
  burst.targetTransform = box;
  theWorld().frame(Fight::frame);
  ASSERT_EQ(box.children().size(), 10u);
  std::vector<Vec3> before;
  for (auto* piece : box.children()) before.push_back(piece->at());
  theWorld().frame(Fight::frame);
  for (std::size_t i = 0; i < before.size(); ++i)
    EXPECT_NEAR((box.children()[i]->at() - before[i]).length(), 100 * Fight::frame, 0.01);
}

TEST(Dash, TakesTheFirstRuleThatHolds) {
  Object &body = theWorld().scene().addChild(), &place = theWorld().scene().addChild();
  body.worldPosition({10, 0}), place.worldPosition({-50, 0});
  auto& dash = body.add<QComp_DashAndSkill>();
  dash.testMode = true;
  dash.testLevelPerso = 4;
  dash.goPositions = {nullptr, nullptr, place};
  dash.DashAndSkill();
  pass(0.2);
  EXPECT_EQ(body.worldPosition().x, 10) << "no rule, no dash";
  dash.rules.resize(2);
  dash.rules[0].condition = dash.rules[1].condition = QComp_DashAndSkill::DashRule::HeroLevel;
  dash.rules[0].parametre.x = 5;
  dash.rules[1].destination = 5;
  dash.rules[1].offset.x = 20;
  dash.DashAndSkill();
  pass(0.2);
  EXPECT_NEAR(body.worldPosition().x, -30, 0.01);
  EXPECT_EQ(body.scale().x, -1) << "it looks at the enemy";
  dash.StopCombo();
  pass(0.2);
  EXPECT_NEAR(body.worldPosition().x, 10, 0.01);
  EXPECT_EQ(body.scale().x, -1) << "and goes home backwards";
}
