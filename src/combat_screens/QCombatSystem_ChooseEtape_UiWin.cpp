#include "combat_screens/QCombatSystem_ChooseEtape_UiWin.h"

FIELDS(QCombatSystem_ChooseEtape_UiWin, glypheObject)
