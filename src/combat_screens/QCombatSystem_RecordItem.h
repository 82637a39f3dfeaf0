// One figure of a fight, and a badge for when it is the best so far.
#pragma once

#include "engine/ui/Parts.h"

class QCombatSystem_RecordItem final : public Component {
 public:
  DESCRIBED(QCombatSystem_RecordItem, Component)
  Ref<Label> text1;
  Ref<Label> text2;  // The badge's. It is hidden with it.
  Ref<Object> badge;

  void SetAllText(const std::string& txt1, const std::string& txt2);
  void ActiveSecondText(bool activation);
};
