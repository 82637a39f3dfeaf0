#include "combat_screens/QCombatSystem_SacCombat_UIWidget.h"

#include "combat_screens/UI_hudChooseGlyphSlot.h"

FIELDS(QCombatSystem_SacCombat_UIWidget, slotItems)
