// Where a stage lies: its land and its number.
#pragma once

#include "engine/task/Task.h"
#include "engine/ui/Parts.h"

struct Data_ScenarioCombat;

class QCombatSystem_scenarioWidget final : public Component {
 public:
  DESCRIBED(QCombatSystem_scenarioWidget, Component)

  Ref<Label> textRegion, textStage, textName;
  Ref<Object> land;  // Gets the ground of the fight, for who wants to show it.

  Task<> InitWidget(Ptr<Data_ScenarioCombat> stage);
};
