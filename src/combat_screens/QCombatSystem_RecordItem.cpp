#include "combat_screens/QCombatSystem_RecordItem.h"

FIELDS(QCombatSystem_RecordItem, text1, text2, badge)

void QCombatSystem_RecordItem::SetAllText(const std::string& txt1, const std::string& txt2) {
  setText(text1, txt1);
  setText(text2, txt2);
}

void QCombatSystem_RecordItem::ActiveSecondText(bool activation) {
  show(text2, activation);
  show(badge, activation);
}
