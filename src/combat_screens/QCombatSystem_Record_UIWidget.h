// What a won fight was like: how long it took, its AP, its longest combo. What is better than before becomes the
// stage's record here.
#pragma once

#include "engine/object/Component.h"

class QCombatSystem_RecordItem;

class QCombatSystem_Record_UIWidget final : public Component {
 public:
  DESCRIBED(QCombatSystem_Record_UIWidget, Component)
  List<Ref<QCombatSystem_RecordItem>> recordItemList;

  void Init();
};
