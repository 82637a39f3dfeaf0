#include "BoardGame.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "engine/draw/Screen.h"
#include "puzzle/Puzzle_DebugView.h"
#include "puzzle/Puzzle_MatchCard.h"

using QData_Enum::BonusGridType;
using QData_Enum::GemColor;
using QData_Enum::TypeEtatStaticPuzzle;

namespace {

struct Board : BoardGame {
  void SetUp() override {
    GameManager::data = make<QData_GameManager>();
    start({GemColor::Green, GemColor::Red, GemColor::Yellow, GemColor::Blue});
  }
  Ptr<Puzzle_MatchCard> card() const { return Puzzle_Manager::PuzzleMatchCard; }
  static SpriteRenderer* partOf(const Puzzle_Gem& gem, std::string_view name) {
    SpriteRenderer* found = nullptr;
    gem.object().eachInChildren<SpriteRenderer>([&](auto& part) {
      if (part.object().name == name) found = &part;
    });
    return found;
  }
};

}  // namespace

TEST_F(Board, RunsAndCrossesBreakAndRaise) {
  const struct {
    const char *name, *before, *after;
  } cases[] = {
      {"three in a row", "GRRR", "G..."},
      {"three in a column", "R/R/R", "././."},
      {"two are none", "RRGRR", "RRGRR"},
      {"four raise the last", "RRRR", "...r"},
      {"four upwards raise the highest", "R/R/R/R", "r/././."},
      {"five", "RRRRR", "....*"},
      {"an L raises its corner", "R**/R**/RRR", ".**/.**/*.."},
      {"a T", "RRR/*R*/*R*", ".*./*.*/*.*"},
      {"a cross", "*R*/RRR/*R*", "*.*/.*./*.*"},
      {"a gem 4 in four breaks with them", "RRRr", "...."},
  };
  for (auto& one : cases) {
    SCOPED_TRACE(one.name);
    ASSERT_TRUE(settle());
    lay(one.before);
    std::string before = one.before, after = one.after;
    int height = static_cast<int>(std::count(before.begin(), before.end(), '/')) + 1,
        width = static_cast<int>(before.size() - height + 1) / height;
    frames(24);
    std::string now = picture(width, height);
    for (std::size_t i = 0; i < after.size(); ++i)
      if (before[i] == '*' && after[i] == '*') now[i] = '*';
    EXPECT_EQ(now, after);
  }
}

// One in sixty would otherwise, and give a blow to who has done nothing.
TEST_F(Board, NeverBreaksByItself) {
  using enum QData_Enum::GemColor;
  for (int seed = 1; seed <= 250; ++seed) {
    theRandom().seed(seed);
    start({White, Green, Red, Blue});
    ASSERT_EQ(grid->totalGemDestroyed, 0) << "seed " << seed;
  }
}

TEST_F(Board, SwapsStandOnlyWhenTheyMatch) {
  int swaps = 0;
  Puzzle_Manager::OnGemSwap.add([&](int count) { swaps += count; });
  lay("RRGR/GGYG");
  drag({3, 1}, {2, 1});
  EXPECT_TRUE(settle());
  EXPECT_EQ(swaps, 1);
  EXPECT_GE(grid->totalGemDestroyed, 3);

  lay("RGYB");
  auto *red = &gem({0, 0}), *green = &gem({1, 0});
  drag({0, 0}, {3, 0});  // A long drag goes one step.
  frames(8);
  EXPECT_NE(red->place().x, grid->puzzle_cases[0][0].x);
  EXPECT_TRUE(settle());
  EXPECT_EQ(swaps, 1);
  EXPECT_EQ(&gem({0, 0}), red);
  EXPECT_EQ(&gem({1, 0}), green);

  drag({0, 0}, {1, 1});
  EXPECT_TRUE(settle());
  EXPECT_EQ(&gem({0, 0}), red) << "nothing moves across a corner";

  lay("RRGR/GGYG");
  for (int x : {0, 1, 3}) gem({x, 1}).SetMaladie(DiveZiz::GetMaladieGem(1, false).result(), 0, nullptr);
  pass(0.6);
  drag({3, 1}, {2, 1});
  EXPECT_TRUE(settle());
  EXPECT_EQ(swaps, 1) << "three cracked ones would only lie there";

  lay("YBYB/GGRB/RRGY/GGRB/YBYB");
  for (Int2 cell : {Int2{2, 3}, {1, 2}, {2, 1}})
    gem(cell).SetMaladie(DiveZiz::GetMaladieGem(1, false).result(), 0, nullptr);
  pass(0.6);
  Int2 way;
  EXPECT_EQ(grid->SimulateGemSwapForMatch({1, 2}, GemColor::Red, way), 0) << "the sound one beside it doesn't help";
}

TEST_F(Board, SwappedGemRisesAndBreaksItsPatternWhenTapped) {
  lay("**R***/RR*RR*");
  drag({2, 1}, {2, 0});
  frames(40);
  EXPECT_EQ(gem({2, 0}).Level, 5);
  ASSERT_TRUE(settle());
  int before = grid->totalGemDestroyed;
  lay("g");
  gem({0, 0}).CurrentPattern = Data_PatternPuzzle::AllLine();
  tap({0, 0});
  frames(45);
  EXPECT_GE(grid->totalGemDestroyed - before, 6) << "a gem 4 breaks its row";
  EXPECT_GE(card()->totalG4, 1);
}

TEST_F(Board, TwoSpecialGemsBecomeTheSolo) {
  auto hero = GameManager::data->heroActuelData = DiveZiz::GetHeros(0, false).result();
  hero->skillEquipe[3] = DiveZiz::GetSkill(7, false).result();
  for (auto [level, fuses] : {std::pair(3, false), std::pair(4, true)}) {
    ASSERT_TRUE(settle());
    card()->ResetGemCard();
    hero->skillEquipe[3]->level = level;
    lay("rg");
    drag({0, 0}, {1, 0});
    pass(1.3);
    EXPECT_EQ(card()->solos, fuses);
  }
}

TEST_F(Board, AilmentsHoldGemsAndAreCured) {
  auto lay1 = [&](int id) {
    lay("RGR/GRG/YBY");
    gem({0, 0}).SetMaladie(DiveZiz::GetMaladieGem(id, false).result(), 0, nullptr);
    pass(0.5);
    EXPECT_EQ(gem({0, 0}).deseaseId(), id);
  };
  lay1(0);
  auto* chained = &gem({0, 0});
  drag({1, 0}, {0, 0});
  EXPECT_TRUE(settle());
  EXPECT_EQ(&gem({0, 0}), chained) << "chains can't be swapped";
  lay("RRR");
  EXPECT_TRUE(settle());
  EXPECT_FALSE(chained->CurrentMaladie) << "one match opens them";

  lay1(2);
  tap({0, 0});
  pass(1.2);
  EXPECT_EQ(Puzzle_Manager::GetMaladieInGrid(-1), 0) << "a tap opens the eyes";

  lay("RRR");
  for (int x = 0; x < 3; ++x) gem({x, 0}).SetMaladie(DiveZiz::GetMaladieGem(2, false).result(), 0, nullptr);
  pass(1);
  EXPECT_EQ(grid->comboCount, 0) << "a match that changes nothing is none";

  lay1(3);
  pass(41);
  EXPECT_EQ(Puzzle_Manager::GetMaladieInGrid(-1), 0) << "everything heals in time";
}

TEST_F(Board, BonusesAndWhatIsForbidden) {
  grid->ApplyGridbonus(BonusGridType::BoostScore, 1, nullptr);
  EXPECT_FALSE(Puzzle_Manager::CheckGridBonus(BonusGridType::BoostScore));
  frames(1);
  EXPECT_TRUE(Puzzle_Manager::CheckGridBonus(BonusGridType::BoostScore));
  pass(1.1);
  EXPECT_FALSE(Puzzle_Manager::CheckGridBonus(BonusGridType::BoostScore));

  Puzzle_Manager::AddPassiveEffect(TypeEtatStaticPuzzle::No_gem4Formation);
  lay("RRRR");
  frames(24);
  EXPECT_EQ(picture(4, 1), "....");
  ASSERT_TRUE(settle());
  Puzzle_Manager::ApplyStatisEffects({TypeEtatStaticPuzzle::No_Match});
  lay("RRR");
  pass(1);
  EXPECT_EQ(picture(3, 1), "RRR");
}

// As lessons do it: nothing breaks, and nothing is forgotten.
TEST_F(Board, HeldKeepsAMatchForLater) {
  Puzzle_Manager::AddPassiveEffect(TypeEtatStaticPuzzle::No_Match);
  lay("RRR");
  pass(4);
  EXPECT_EQ(grid->comboCount, 0);
  EXPECT_EQ(picture(3, 1), "RRR");
  Puzzle_Manager::RemovePassiveEffect(TypeEtatStaticPuzzle::No_Match);
  frames(3);
  EXPECT_EQ(picture(3, 1), "...");
}

TEST_F(Board, FallsLandOnceAndOnSomething) {
  for (int perSecond : {60, 30, 16}) {
    SCOPED_TRACE(perSecond);
    ASSERT_TRUE(settle());
    rate = perSecond;
    lay("");
    Puzzle_Gem& cracked = gem({0, 5});
    cracked.SetMaladie(DiveZiz::GetMaladieGem(1, false).result(), 0, nullptr);
    pass(0.6);
    ASSERT_EQ(cracked.deseaseId(), 1);
    for (int y = 0; y < 5; ++y) gem({0, y}).DestroyImmediate();
    float time = 0;
    for (frames(1); !cracked.isFalling(); frames(1)) ASSERT_LT(time += 1.f / perSecond, 1);
    for (time = 0; cracked.isFalling(); frames(1)) ASSERT_LT(time += 1.f / perSecond, 0.4f);
    EXPECT_EQ(cracked.GridPosition, Int2(0, 0));
    pass(0.5);
    EXPECT_EQ(cracked.healTries, 1) << "one landing of the two that cure it";
    rate = 60;
  }
}

TEST_F(Board, AilmentsComeTooLateForWhatBreaks) {
  lay("g");
  Puzzle_Gem& late = gem({0, 0});
  late.SetMaladie(DiveZiz::GetMaladieGem(0, false).result(), 0.3f, nullptr);
  pass(0.1);
  tap({0, 0});
  pass(0.3);
  EXPECT_FALSE(late.CurrentMaladie);
  pass(0.2);
  EXPECT_EQ(card()->totalG4, 1) << "its level still counts";
}

TEST_F(Board, ASpecialGemThatFallsIllIsPlainAndLooksIt) {
  lay("r");
  Puzzle_Gem& ill = gem({0, 0});
  auto shape = [&] { return partOf(ill, "body")->picture.name(); };
  auto ailment = DiveZiz::GetMaladieGem(2, false).result();
  ailment->UseGemParts = true;
  ailment->GemOverrideShape = {Picture(), Picture(), Picture("gems/ailment-3")};
  ill.SetMaladie(ailment, 0, nullptr);
  pass(0.5);
  EXPECT_EQ(ill.Level, 1);
  EXPECT_EQ(shape(), "gems/ailment-3") << "red ones get this shape";
  tap({0, 0});
  pass(1.2);
  EXPECT_FALSE(ill.CurrentMaladie);
  EXPECT_EQ(shape(), "gems/red-1-layer-1");
}

TEST_F(Board, AnAttackAimsAndSpreadsAsItsSkillSays) {
  lay("RGrG/RGRG");
  auto skill = make<Data_Skill>();
  skill->attakGrid = skill->attakGridGem4 = true;
  skill->IdMaladieGemme = 3;
  skill->attakGridDelai = 0.2f;
  skill->effectPuzzle = Data_PatternPuzzle::AllLine();
  Puzzle_Manager::HitGridWithSkill(skill);
  pass(0.1);
  EXPECT_FALSE(gem({2, 1}).CurrentMaladie) << "not yet";
  pass(1.5);
  for (int x = 0; x < 6; ++x) {
    EXPECT_EQ(gem({x, 1}).deseaseId(), 3);
    EXPECT_EQ(gem({x, 0}).deseaseId(), -1);
  }
}

TEST_F(Board, SickGemsThatStayBreakNothing) {
  lay("RRR");
  auto ailment = DiveZiz::GetMaladieGem(2, false).result();
  ailment->EffectPattern = Data_PatternPuzzle::AllAround();
  for (int x : {0, 1}) gem({x, 0}).SetMaladie(ailment, 0, nullptr);
  int before = grid->totalGemDestroyed;
  pass(1);
  EXPECT_EQ(grid->totalGemDestroyed, before + 1) << "the healthy one";
}

TEST_F(Board, AnAilmentShowsThatOneCureIsLeft) {
  lay("RRG");
  gem({0, 0}).SetMaladie(DiveZiz::GetMaladieGem(3, false).result(), 0, nullptr);
  pass(0.6);
  auto more = [&] { return partOf(gem({0, 0}), "more")->played.a; };
  EXPECT_EQ(more(), 1);
  gem({0, 0}).TryHeal(nullptr, false);
  pass(1);
  EXPECT_EQ(gem({0, 0}).healTries, 1);
  EXPECT_EQ(more(), 0);
}

TEST_F(Board, TellsDevelopersOfThePhone) {
  auto& view = *theWorld().find<Puzzle_DebugView>();
  Vec2 before = Screen::size();
  Screen::resize(500, 1000);
  view.SwitchFps(true);
  frames(1);
  EXPECT_NE(view.readOut().find("Current resolution is 500 x 1000 ,capped at"), std::string::npos) << view.readOut();
  for (int width : {360, 600, 720, 768, 1080, 360}) {
    view.SwitchResolution();
    EXPECT_EQ(Screen::size(), Vec2(static_cast<float>(width), static_cast<float>(2 * width)));
  }
  view.SwitchFps(false);
  frames(1);
  EXPECT_EQ(view.readOut(), "");
  Screen::resize(static_cast<int>(before.x), static_cast<int>(before.y));
  grid->AdjustPhysicJobBatches(0.5f);
  EXPECT_EQ(grid->jobBatches, 1) << "a thread without a gem would never end";
}

TEST_F(Board, FallsAsleepSoftlyAndWakes) {
  auto light = [&] { return gem({0, 0}).object().get<DrawGroup>()->color.r; };
  auto tint = [&](float grey, int count) {
    for (; count > 0; --count) Puzzle_Manager::TintGems({grey, grey, grey, 1}), frames(1);
  };
  tint(0.1f, 3);
  float half = light();
  tint(0.1f, 10);
  EXPECT_LT(light(), half) << "not at once";
  EXPECT_GT(light(), 0.4f) << "not black";
  tint(0.9f, 12);
  EXPECT_EQ(light(), 1);
}

TEST_F(Board, IsAsFastAsBeforeAfterAPauseInSlowMotion) {
  float before = grid->moveSpeed;
  Puzzle_Manager::SlowDownPuzzle(0.3f, 2, 0.1f);
  pass(0.2);
  EXPECT_EQ(grid->moveSpeed, 2);
  Puzzle_Manager::PausePuzzle(true);
  pass(1);
  EXPECT_EQ(grid->moveSpeed, 0);
  Puzzle_Manager::PausePuzzle(false);
  pass(0.1);
  EXPECT_EQ(grid->moveSpeed, before);
}

TEST_F(Board, NoLongerShakesInAPause) {
  Object& camera = grid->puzzleCamera->object();
  Vec3 rest = camera.worldPosition();
  Puzzle_Manager::ShakePuzzle(0.2f, 0.1f);
  frames(1);
  Puzzle_Manager::PausePuzzle(true);
  theClock().scale = 0.001f;
  for (int i = 0; i < 20; ++i) {
    frames(1);
    ASSERT_EQ(camera.worldPosition(), rest);
  }
  theClock().scale = 1;
  Puzzle_Manager::PausePuzzle(false);
  pass(0.2);
  EXPECT_EQ(camera.worldPosition(), rest);
}

TEST_F(Board, StaysSoundThroughPausesAndTwoFingers) {
  grid->ShuffleCommand();
  pass(0.3);
  EXPECT_TRUE(settle());
  lay("RRGR");
  drag({3, 0}, {2, 0});
  pass(0.55);
  theWorld().pause();
  EXPECT_TRUE(grid->GridPaused);
  theWorld().resume();
  drag({0, 3}, {0, 4});  // while others fall
  drag({5, 3}, {4, 3});
  EXPECT_TRUE(settle());
  EXPECT_TRUE(sound());
}

TEST_F(Board, ShowsTheBestMoveToWhoHesitates) {
  grid->CheckAndShuffleGrid(true);
  if (grid->HelperPoints.empty()) GTEST_SKIP();
  int best = grid->HelperPoints[0].count;
  for (auto& move : grid->HelperPoints) EXPECT_LE(move.count, best);
}

TEST_F(Board, StandsStillWhileOtherThreadsLookForItsGems) {
  using Cell = Puzzle_Grid::Vec4;
  constexpr Vec2 low{-3, -3.5f}, high{3, 3.5f};
  for (auto [point, cell] :
       {std::pair(low, Cell{0, 0, 0.5f, 0.5f}), std::pair(Vec2{0.2f, 3.4f}, Cell{3, 6, 3.5f, 6.5f}),
        std::pair(high, Cell{-1, -1, -1, -1}), std::pair(Vec2{-3.1f, 0}, Cell{-1, -1, -1, -1})})
    EXPECT_EQ(Puzzle_Grid::GetGridPosition(point, low, high, {6, 7}), cell);

  ASSERT_TRUE(settle());
  lay("RRGR/GBRB");
  grid->UseJobs = true;
  frames(60);
  EXPECT_EQ(picture(4, 2), "RRGR/GBRB");
  drag({2, 1}, {2, 0});
  EXPECT_EQ(picture(4, 2), "RRGR/GBRB");
  grid->UseJobs = false;
  EXPECT_TRUE(settle());
  drag({2, 1}, {2, 0});
  EXPECT_TRUE(settle());
  EXPECT_NE(picture(4, 2), "RRGR/GBRB") << "the game goes on";
  EXPECT_TRUE(sound());
}
