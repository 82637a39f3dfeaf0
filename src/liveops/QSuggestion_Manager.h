// Suggests to allow notifications: only after some fights, when there is something to be told about, and then seldom.
#pragma once

#include "engine/task/Task.h"

namespace QSuggestion_Manager {

// One more fight was played.
void AddCombatJoue();
// Not again before so many more fights.
void AddCombatRequis(int value);
// The player allows them already.
bool CheckNotifActivate();
// Has the phone ask.
Task<> OpenSetting();

// At the game's start. Ends when the player has answered; gives whether he was asked.
Task<bool> ShowSuggestionNotif();

}  // namespace QSuggestion_Manager
