// Suggests to allow notifications: only after some fights, when there is something to be told about, and then seldom.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/Ptr.h"

struct QSuggestion_Data;

namespace QSuggestion_Manager {

// The counters in the player's game; none without one.
Ptr<QSuggestion_Data> record();
// One more fight was played.
void AddCombatJoue();
// The question was shown once more.
void UpdateDureeVie();
// Not again before so many more fights.
void AddCombatRequis(int value);
// The player allows them already.
bool CheckNotifActivate();
// Has the phone ask.
Task<> OpenSetting();

// At the game's start. Ends when the player has answered; gives whether he was asked.
Task<bool> ShowSuggestionNotif();

}  // namespace QSuggestion_Manager
