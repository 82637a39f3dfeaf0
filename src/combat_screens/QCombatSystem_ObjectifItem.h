// One wish of a stage: its words, and a star that sleeps until it has come true.
#pragma once

#include "engine/ui/Parts.h"

class QCombatSystem_ObjectifItem final : public Component {
 public:
  DESCRIBED(QCombatSystem_ObjectifItem, Component)

  Ref<Label> objectifLibelle;
  Ref<Object> objectifEmpty, objectifFull, objectifOkIcone;

  void SetLibelle(const std::string& text) { setText(objectifLibelle, " " + text); }
  void CheckObjectifFull(bool full);
};
