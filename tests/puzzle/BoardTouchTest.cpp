// Fingers and mouse on the glass, through the camera, as players do it.
#include "BoardGame.h"
#include "combat/Fight.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "shell/QInput.h"

using QData_Enum::GemStates;
using QData_Enum::TypeEtatStaticCombat;

namespace {

struct Fingers : BoardGame {
  void SetUp() override {
    allowErrors("Auto country");
    Fight::newGame();
    ASSERT_TRUE(Fight::begin(1));
    for (auto rest : {TypeEtatStaticCombat::Enemy_No_Attack, TypeEtatStaticCombat::Player_No_Attack})
      QCombat_Manager::AddStaticEffect(rest);
    grid = Puzzle_Grid::Instance;
    ASSERT_TRUE(settle());
    Puzzle_Manager::OnGemSwap.add([this](int count) { swaps += count; });
    lay("RRGR/GGYG");
  }
  Vec2 pixel(Int2 cell) const { return grid->puzzleCamera->toScreen(grid->puzzle_cases[cell.x][cell.y]); }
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

TEST_F(Fingers, LetGoOfWhatTheyLeave) {
  press({3, 1});
  slide({Screen::size().x / 2, Screen::size().y - 1});
  release();
  EXPECT_EQ(gem({3, 1}).GemState, GemStates::idle);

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
