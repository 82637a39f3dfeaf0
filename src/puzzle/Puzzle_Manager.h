// What the rest of the game asks of the board. Without one it answers as an idle board would.
#pragma once

namespace Puzzle_Manager {

// The gauge of the Round is full.
inline bool CombosMax() { return false; }
// Matches in a row.
inline int ComboCount() { return 0; }

// Windows over a fight stop the board.
inline void PausePuzzle(bool) {}

}  // namespace Puzzle_Manager
