// The three wishes of a stage, and which of them the player has made come true. Template fight/wishes.
#pragma once

#include "engine/draw/Label.h"

class QCombatSystem_ObjectifItem;
struct Data_ScenarioCombat;

class QCombatSystem_ObjectifList_UIWidget final : public Component {
 public:
  DESCRIBED(QCombatSystem_ObjectifList_UIWidget, Component)

  List<Ref<QCombatSystem_ObjectifItem>> Objectifs;
  Ref<Label> textObjectifTitle;

  void InitObjectifWidget(const Ptr<Data_ScenarioCombat>& stage, int continent);
};
