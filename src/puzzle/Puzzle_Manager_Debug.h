// Developers' switch of the board.
#pragma once

namespace Puzzle_Manager {
inline bool PuzzleDebug;
}
