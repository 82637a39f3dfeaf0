#include "combat_screens/QCombatSystem_ObjectifItem.h"

FIELDS(QCombatSystem_ObjectifItem, objectifLibelle, objectifEmpty, objectifFull, objectifOkIcone)

void QCombatSystem_ObjectifItem::CheckObjectifFull(bool full) {
  show(objectifEmpty, !full);
  show(objectifFull, full);
  show(objectifOkIcone, full);
}
