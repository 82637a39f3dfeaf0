// Where players compare their best fights. There is no such place yet, and nothing is sent.
#pragma once

#include "engine/task/Task.h"
#include "save/Int4.h"

namespace QLeaderBoardManager {

inline void UpdateCombatLeaderBoard(const std::string& /*id*/, int /*heroLevel*/, float /*score*/, int /*combo*/,
                                    Int2 /*levels*/) {}

// The player's place on one of them, from 0; -1 for none.
inline Task<int> GetRank(std::string /*id*/) { co_return -1; }

}  // namespace QLeaderBoardManager
