#include "combat/QCombat_Manager.h"

void QCombat_Manager::SetCombatTimeScale(float timeScale) { CombatTimeScale = timeScale; }
