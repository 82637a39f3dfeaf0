// What broken gems are worth: skills and the Round charge, the hero attacks.
#pragma once

#include "combat/QCombat_Manager.h"

struct Puzzle_MatchCard;

namespace QCombat_Manager {

// Takes all that is on the card, as soon as the hero can use it.
void TraiterPuzzleCard(Puzzle_MatchCard& card);
void ChargeSkillHero(const Puzzle_MatchCard& card);
// A solo has a scene of its own.
void OnHeroLaunchedSkill(const Ptr<Data_Skill>& skill);
void PlayerLaunchGreatAttack();

// The older row of attacks, as a list: so many first ones, then all that the hero has saved.
void ConvertToCombo(int currentComboIndex);
inline auto& canHeroAttack = perFight<bool>();  // He may be asked for blows...
inline auto& comboLaunch = perFight<bool>();    // ...and he was.
bool CanHeroAttack();                           // Whether he has saved enough for a row.
bool AllWarriorAttack();                        // Whether no enemy's answer is still to come.

// A word over the board.
void ShowMsgPuzzle(const std::string& message, float size, bool max);

}  // namespace QCombat_Manager
