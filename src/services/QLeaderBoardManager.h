// The studio's rankings, where players compare their best fights against a boss. Who has an account takes part, under
// the name that he chose. Each question goes to the studio; only what it hasn't taken yet waits on this phone.
#pragma once

#include "core/records/Int4.h"
#include "engine/task/Task.h"

struct Data_ScenarioCombat;

namespace QLeaderBoardManager {

struct Entry {
  int rank = 0;  // 0 for first
  std::string name;
  float score = 0;
  bool isPlayer = false;
};
// None when nobody answered.
using Entries = std::optional<std::vector<Entry>>;

// So many at most, with the player in the middle.
Task<Entries> GetLeaderBoard(std::string id_leaderboard, int expectedResults);
// The player's own, from 0; -1 while he has no score.
Task<int> GetRank(std::string id_leaderboard);
// What a won fight is worth there; the studio keeps each player's best. Nobody has to wait for it.
Task<bool> UpdateCombatLeaderBoard(std::string id_leaderboard, int heroLv, float stageScore, int comboCount,
                                   Int2 regionLvInterval);
// What this account has won without a network.
void SendOwed();

// The stage has a ranking, and the player an account that takes part.
bool isOpenTo(const Data_ScenarioCombat& stage);
// Shows it.
void open(const Data_ScenarioCombat& stage);

}  // namespace QLeaderBoardManager
