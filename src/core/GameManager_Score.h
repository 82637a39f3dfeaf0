// Action points and stars. What is earned in a fight waits in `scoreCombat` until the fight is won; what is bought has
// a purse of its own, and both pay for everything.
#pragma once

#include "engine/type/Ptr.h"

struct Data_Glyphe;
struct Data_Skill;

namespace GameManager {

// For one broken gem, and for damage done: into the fight's points.
void ScoreGet(int gemLevel, const Ptr<Data_Glyphe>& glyphe, const Ptr<Data_Skill>& skill, int comboMultiplier,
              float scoreMultiplier);
void ScoreGet(int degatAttaque);

// Earns points: for good (`global`), where they may also replace what was there, or in the present fight, multiplied by
// what the hero is worth.
void ScoreUpdate(int value, bool global, bool replace = false);
void ScoreUpdateFromGift(int value);
void AddApBuy(int value);
void EtoileUpdate(int value);

// All that the player can spend.
int GetFullAp();
// Spends so much, whatever the sign; nothing when there is too little.
void RetirerScore(int value);

}  // namespace GameManager
