// Suggests at a good moment to allow notifications.
#pragma once

namespace QSuggestion_Manager {

// One more fight was played.
void AddCombatJoue();

}  // namespace QSuggestion_Manager
