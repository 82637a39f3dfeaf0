// Where players compare their best fights. There is no such place yet, and nothing is sent.
#pragma once

#include "engine/Standard.h"
#include "save/Int4.h"

namespace QLeaderBoardManager {

inline void UpdateCombatLeaderBoard(const std::string& /*id*/, int /*heroLevel*/, float /*score*/, int /*combo*/,
                                    Int2 /*levels*/) {}

}  // namespace QLeaderBoardManager
