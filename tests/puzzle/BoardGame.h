// A board that a test plays, without a fight around it.
#pragma once

#include "Testing.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

struct BoardGame : testing::Test {
  double rate = 60;  // frames a second
  void frames(int count) {
    while (count-- > 0) theWorld().frame(1 / rate);
  }
  void pass(double seconds) { frames(static_cast<int>(std::ceil(seconds * rate - 1e-6))); }

  // Deals these colours; all look as in the real scene.
  void start(const List<QData_Enum::GemColor>& colors);
  // What a board must always hold. Gives false, with the reason, as soon as it doesn't.
  testing::AssertionResult sound() const;
  bool still() const;
  // Until it rests; false after so many seconds.
  bool settle(double seconds = 20);
  // Where a cell is seen on the screen.
  Vec2 pixel(Int2 cell) const;
  // With a finger: down on one cell, over to the other, up.
  void drag(Int2 from, Int2 to);
  void tap(Int2 cell);
  // Puts a small board of letters into the lower left corner, upper row first: "RRGB/GBRR". Small letters are gems 4, *
  // leaves a gem that matches nothing.
  void lay(const std::string& rows);
  // The same corner as it is now; * is a gem 5, a point one that breaks or has gone.
  std::string picture(int width, int height) const;
  // Every gem with its state, for who has to find out why a game failed.
  std::string describe() const;

  Puzzle_Gem& gem(Int2 cell) const { return *grid->gemAt(cell); }
  Ref<Puzzle_Grid> grid;
};
