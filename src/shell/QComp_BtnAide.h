// What a help button knows: when it shows, and which slideshows it plays under which conditions.
#pragma once

#include "core/QCore_Condition.h"
#include "engine/object/Component.h"

class QComp_BtnAide final : public Component {
 public:
  DESCRIBED(QComp_BtnAide, Component)

  Ptr<QCore_Condition> conditionVisible;
  List<Ptr<QCore_Condition>> listeConditionDiapo;
  List<int> listeDiapo;
};
