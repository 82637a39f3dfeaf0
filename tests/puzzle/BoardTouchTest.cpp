// Fingers and mouse on the glass, through the camera, as players do it.
#include "BoardGame.h"
#include "core/data/DiveZiz_Data.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "shell/QInput.h"

using QData_Enum::GemStates;

namespace {

struct Fingers : BoardGame {
  void SetUp() override {
    start({QData_Enum::GemColor::Green, QData_Enum::GemColor::Red, QData_Enum::GemColor::Yellow,
           QData_Enum::GemColor::Blue});
    Puzzle_Manager::OnGemSwap.add([this](int count) { swaps += count; });
    lay("RRGR/GGYG");
  }
  void press(Int2 cell, int finger = 0) {
    theInput().press(pixel(cell), finger);
    frames(2);
  }
  void slide(Vec2 to, int finger = 0) {
    theInput().move(to, finger);
    frames(1);
  }
  void release(int finger = 0) {
    theInput().release(finger);
    frames(2);
  }
  int swaps = 0;
};

}  // namespace

TEST_F(Fingers, DragAGemOntoItsNeighbour) {
  constexpr int mouse = 0, finger = 1;
  for (int with : {mouse, finger}) {
    lay("RRGR/GGYG");
    press({3, 1}, with);
    EXPECT_EQ(gem({3, 1}).GemState, GemStates::selected);
    slide(pixel({2, 1}), with);
    release(with);
    EXPECT_TRUE(settle());
  }
  EXPECT_EQ(swaps, 2);
}

TEST_F(Fingers, TakeTheHintAway) {
  auto hints = [] {
    int seen = 0;
    for (auto* picture : theWorld().findAll<SpriteRenderer>(false)) seen += picture->object().name == "hint";
    return seen;
  };
  grid->CheckAndShuffleGrid(true);
  EXPECT_EQ(hints(), 1);
  press({5, 5});
  EXPECT_EQ(hints(), 0);
  pass(2);
  EXPECT_EQ(hints(), 0) << "not while he holds a gem";
}

TEST_F(Fingers, MayRestOnAGemAndThink) {
  press({3, 1});
  pass(20);
  EXPECT_EQ(picture(4, 2), "RRGR/GGYG") << "no board is dealt anew under a finger";
  theInput().press({3, 900}, 1), frames(3);  // The hand that holds the phone brushes its edge.
  release(1);
  slide(pixel({2, 1}));
  release();
  EXPECT_TRUE(settle());
  EXPECT_EQ(swaps, 1);
}

TEST_F(Fingers, SecondOneChangesNothing) {
  press({3, 1});
  press({5, 5}, 1);
  slide(pixel({5, 4}), 1);
  EXPECT_EQ(gem({5, 5}).GemState, GemStates::idle);
  slide(pixel({2, 1}));
  release();
  slide(pixel({4, 4}), 1);
  release(1);
  EXPECT_TRUE(settle());
  EXPECT_EQ(swaps, 1);
}

// Neither one that has swapped nor one that brushes the edge.
TEST_F(Fingers, HoldUpTheOtherHandOnlyWithAGem) {
  press({3, 1}, 1);
  slide(pixel({2, 1}), 1);
  frames(2);
  press({5, 5}, 2);
  EXPECT_EQ(gem({5, 5}).GemState, GemStates::selected);
  release(1), release(2);
  EXPECT_TRUE(settle());
  EXPECT_EQ(swaps, 1);

  lay("RRGR/GGYG");
  theInput().press({3, 900}, 1), frames(4);
  press({5, 5}, 2);
  EXPECT_EQ(gem({5, 5}).GemState, GemStates::selected);
  release(1), release(2);
}

// Who holds the phone by its edge.
TEST_F(Fingers, AThumbMayRestOnTheGlass) {
  for (Vec2 edge : {Vec2{3, 900}, pixel({0, 3})}) {
    lay("RRGR/GGYG");
    swaps = 0;
    theInput().press(edge, 1);
    pass(3);
    press({3, 1}, 2);
    slide(pixel({2, 1}), 2);
    release(2);
    EXPECT_TRUE(settle());
    EXPECT_EQ(swaps, 1);
    lay("RRGr/GGYG");
    Puzzle_Gem* special = &gem({3, 1});
    press({3, 1}, 2), release(2);
    frames(2);
    EXPECT_TRUE(special->isBreaking());
    pass(1), release(1);
    EXPECT_TRUE(settle());
  }
}

// What each gesture does to a plain gem and to a gem 4. Both lie at (3, 1), beside a place where they match.
TEST_F(Fingers, MeanWhatTheyDo) {
  const float cell = (pixel({1, 0}) - pixel({0, 0})).x;
  using QData_Enum::TypeEtatStaticPuzzle;
  auto slideBy = [&](float x, float y, int frames = 1) {
    Vec2 from = pixel({3, 1});
    for (int i = 1; i <= frames; ++i) slide(from + Vec2{x, y} * (cell * static_cast<float>(i) / frames));
  };
  const struct {
    const char* name;
    int swaps;    // that stand
    bool bursts;  // the gem 4, when nothing else happens to it
    std::function<void()> gesture;
    // clang-format off
  } cases[] = {
      {"tap", 0, true, [&] { release(); }},
      {"tap of a hand that trembles", 0, true, [&] { slideBy(0.15f, 0.2f), release(); }},
      {"long press", 0, true, [&] { pass(2), release(); }},
      {"flick", 1, false, [&] { theInput().move(pixel({2, 1})), release(); }},
      {"short flick", 1, false, [&] { theInput().move(pixel({3, 1}) + Vec2{-0.45f * cell, 0.1f * cell}), release(); }},
      {"flick that ends in another row", 1, false,
       [&] { theInput().move(pixel({3, 1}) + Vec2{-0.9f * cell, 0.6f * cell}), release(); }},
      {"slow drag", 1, false, [&] { slideBy(-1, 0, 60), release(); }},
      {"drag over three cells", 1, false, [&] { slideBy(-3, 0, 6), release(); }},
      {"flick where nothing matches", 0, false, [&] { theInput().move(pixel({4, 1})), release(); }},
      {"refused, lifted a second later", 0, false, [&] { slideBy(1, 0, 6), pass(1), release(); }},
      {"away across a corner", 0, false, [&] { slideBy(-0.8f, 0.8f, 6), release(); }},
      {"away and back", 0, false, [&] { slideBy(0.5f, 0.5f, 4), slideBy(0, 0), release(); }},
      {"second finger taps elsewhere", 0, true,
       [&] { press({5, 5}, 1), release(1), release(); }},
      {"the phone takes the finger", 0, false, [&] { theInput().cancel(), pass(0.5); }},
      {"the fight freezes the board, then it is lifted", 0, false,
       [&] {
         Puzzle_Manager::AllowInputs = false;
         pass(0.5), release(), pass(0.5);
         Puzzle_Manager::AllowInputs = true;
       }},
      {"a short freeze while it stays down", 0, false,
       [&] {
         Puzzle_Manager::AllowInputs = false;
         frames(2);
         Puzzle_Manager::AllowInputs = true;
         slideBy(-1, 0, 6), release();
       }},
      {"a pause", 0, false,
       [&] {
         theWorld().pause(), frames(5), theWorld().resume();
         release();
       }},
      {"a lesson holds the board", 0, false,
       [&] {
         Puzzle_Manager::AddPassiveEffect(TypeEtatStaticPuzzle::No_Match);
         frames(5), release();
         Puzzle_Manager::RemovePassiveEffect(TypeEtatStaticPuzzle::No_Match);
       }},
  };
  // clang-format on
  for (auto& one : cases)
    for (bool special : {false, true}) {
      SCOPED_TRACE(one.name + std::string(special ? ", gem 4" : ", plain gem"));
      ASSERT_TRUE(settle());
      lay(special ? "RRGr/GGYG" : "RRGR/GGYG");
      Puzzle_Gem* touched = &gem({3, 1});
      swaps = 0;
      press({3, 1});
      EXPECT_EQ(touched->GemState, GemStates::selected);
      one.gesture();
      if (!one.swaps) {
        frames(4);
        EXPECT_EQ(touched->isBreaking(), special && one.bursts);
      }
      pass(0.5);
      EXPECT_EQ(swaps, one.swaps);
      if (one.swaps || (special && one.bursts)) continue;
      EXPECT_EQ(picture(4, 2), special ? "RRGr/GGYG" : "RRGR/GGYG");
    }
}

// Thumbs that clearly point at a neighbour: 60 to 200 ms, 0.7 to 1.5 cells, up to 25 degrees off. FLICKS sets how many.
TEST_F(Fingers, QuickOnesCount) {
  const char* wanted = std::getenv("FLICKS");
  int count = wanted ? std::atoi(wanted) : 60;
  // No swap matches anywhere but in a corner, so that the board needs no shuffle.
  std::string calm;
  for (int y = 6; y > 0; --y, calm += "/")
    for (int x = 0; x < 6; ++x) calm += "GRYBW"[(x + 2 * y) % 5];
  calm += "RRGRYB";
  for (int perSecond : {30, 60}) {
    rate = perSecond;
    int lost = 0;
    for (int i = 0; i < count; ++i) {
      ASSERT_TRUE(settle());
      lay(calm);
      Int2 cell{theRandom().whole(1, 5), theRandom().whole(2, 6)};
      int way = theRandom().whole(0, 4);
      float angle = (static_cast<float>(way) * 90 + theRandom().real(-25, 25)) * 0.01745329f;
      Vec2 size = pixel({1, 1}) - pixel({0, 0});
      Vec2 from = pixel(cell) + size * Vec2{theRandom().real(-0.3f, 0.3f), theRandom().real(-0.3f, 0.3f)};
      Vec2 path = size * Vec2{std::cos(angle), std::sin(angle)} * theRandom().real(0.7f, 1.5f);
      double length = theRandom().real(0.06f, 0.2f), passed = 0;
      Puzzle_Gem* flicked = &gem(cell);
      bool moved = false;
      auto frame = [&] {
        frames(1);
        moved |= flicked->GemState == GemStates::swaping;
      };
      theInput().press(from);
      frame();
      // The glass tells of the finger more often than there are frames.
      for (double next = 1 / rate; passed < length; passed += 1 / 120.) {
        theInput().move(from + path * static_cast<float>(passed / length));
        if (passed >= next) frame(), next += 1 / rate;
      }
      theInput().move(from + path);
      theInput().release();
      for (int rest = 0; rest < 4; ++rest) frame();
      lost += !moved;
    }
    EXPECT_LE(lost, count / 100) << "at " << perSecond << " frames a second";
  }
}

TEST_F(Fingers, LetGoOfWhatTheyLeave) {
  press({3, 0});
  slide({pixel({3, 0}).x, 1});
  release();
  EXPECT_EQ(gem({3, 0}).GemState, GemStates::idle);

  press({3, 1});
  theInput().cancel();
  frames(3);
  EXPECT_EQ(gem({3, 1}).GemState, GemStates::idle) << "the phone took the finger";
  EXPECT_TRUE(settle());
  EXPECT_EQ(swaps, 0);
}

TEST_F(Fingers, MayTakeAGemThatFalls) {
  lay("*");
  Puzzle_Gem& falling = gem({0, 3});
  grid->DestroyAGem(&gem({0, 0}));
  while (!falling.isFalling()) frames(1);
  theInput().press(grid->puzzleCamera->toScreen(falling.place()));
  frames(2);
  EXPECT_NE(falling.GemState, GemStates::selected);
  frames(30);
  EXPECT_EQ(falling.GemState, GemStates::selected) << "it is his once it lies still";
  EXPECT_EQ(falling.GridPosition, Int2(0, 2));
  release();
  EXPECT_TRUE(settle());
  EXPECT_TRUE(sound());
}

TEST_F(Fingers, TapBreaksASpecialGemOnce) {
  lay("*G*G*G/g*G*G*");
  gem({0, 0}).ChangeGemLevel(5, nullptr, true);
  int before = grid->totalGemDestroyed;
  press({0, 0});
  release();
  frames(36);
  EXPECT_LE(grid->totalGemDestroyed - before, 7) << "itself and six of its colour";
  EXPECT_GE(grid->totalGemDestroyed - before, 2);
}

// "Go on" lies over the board.
TEST_F(Fingers, BreakNothingWithTheSecondHalfOfADoubleTap) {
  lay("g");
  Puzzle_Manager::PausePuzzle(true);
  Object& key = theWorld().scene().addChild("canvas").add<Canvas>().object().addChild("key");
  key.size({100, 100});
  key.worldPosition({pixel({0, 0}), 0});
  key.add<Button>().onClick([&] { key.active(false), Puzzle_Manager::PausePuzzle(false); });
  frames(1);
  tap({0, 0});
  ASSERT_FALSE(key.active());
  for (bool seen : {false, true}) {
    tap({0, 0});
    EXPECT_EQ(gem({0, 0}).isBreaking(), seen);
    pass(1);
  }
}

TEST_F(Fingers, MaySlipOffWhatTheyTap) {
  lay("g");
  float cell = (pixel({1, 0}) - pixel({0, 0})).x;
  theInput().press(pixel({0, 0}) + Vec2{0.45f * cell, 0});
  frames(2);
  slide(pixel({0, 0}) + Vec2{0.6f * cell, 0});
  release();
  EXPECT_TRUE(gem({0, 0}).isBreaking());
}

TEST_F(Fingers, MayMoveAGemThatTheyHaveJustCured) {
  for (float wait : {0.3f, 0.8f, 0.86f, 1.f}) {
    SCOPED_TRACE(wait);
    lay("RRGR/GGYG");
    swaps = 0;
    gem({3, 1}).SetMaladie(DiveZiz::GetMaladieGem(2, false).result(), 0, nullptr);
    pass(0.6);
    tap({3, 1});
    pass(wait);
    drag({3, 1}, {2, 1});
    EXPECT_TRUE(settle());
    EXPECT_EQ(swaps, 1);
  }
}
