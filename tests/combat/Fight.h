// Plays real fights, scene and all, without a screen: with a finger on the board, as a player does.
#pragma once

#include "combat/QCombat_Manager.h"
#include "core/records/Int4.h"
#include "engine/type/List.h"

class Puzzle_Grid;
struct Data_ScenarioCombat;

// How somebody plays.
struct Player {
  enum Kind { Careless, Casual, Careful } kind = Casual;
  // Seconds between two looks at the board.
  float pace() const { return kind == Careful ? 1.6f : kind == Casual ? 1.9f : 1.6f; }
};

class Fight {
 public:
  // A new game, as at its first start.
  static void newGame();
  // The next start of the same game: what was saved is there again.
  static void startAgain();

  // Goes into a stage of the first land with that hero, through the game's own launch. False when it can't begin.
  static bool begin(int stage, int hero = 0);
  static bool begin(const Ptr<Data_ScenarioCombat>& stage, int hero = 0);
  // Until somebody has won and the last window is there, or so many seconds have passed.
  static QCombat_Manager::Outcome play(Player player, double longest = 400);
  // One look at the board, and a move.
  static void move(Player player);
  // Closes what is open, and goes back.
  static void leave();

  // How often foes have shown what they alone can do, in this fight.
  inline static int tricks = 0;
  // The least health that the hero had in it, of 1; 0 when a treat had to save him.
  inline static float lowest = 1;

  static constexpr double frame = 1 / 30.0;
  static void pass(double seconds);

 private:
  struct Swap {
    Int2 from, to;
    float worth;
  };
  static std::vector<Swap> swaps(const Puzzle_Grid& board, bool careful);
  static void watchFoes();
  static void drag(Int2 from, Int2 to);
  static void tap(Int2 cell);
  static bool useSpecialGem(const Puzzle_Grid& board, Player player);
};
