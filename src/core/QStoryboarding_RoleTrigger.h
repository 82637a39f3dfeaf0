// What happens in a fight and on its board, counted for the lessons: some pages begin with an event, some commands wait
// for one.
#pragma once

#include "core/QData_Enum_Story.h"

namespace QStoryboarding_RoleTrigger {

using QData_Enum::TipePageDeclencheur;

void TriggerEvent(TipePageDeclencheur type);

// --- For pages: an event waits until one takes it, or nobody wanted it for a while ---

bool GetEvent(TipePageDeclencheur type);
// Takes so many of them. Gives how many there were.
int ConsumeEvent(TipePageDeclencheur type, int count);
// Forgets events that nobody wanted, unless one came since the last call. With `persistents` the counts below too.
void Clear(bool persistents);

// --- For commands: all of this scene. Nobody takes them away ---

int GetCount(TipePageDeclencheur type);

}  // namespace QStoryboarding_RoleTrigger
