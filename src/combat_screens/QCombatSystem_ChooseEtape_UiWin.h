// The window in which players choose a stage, a hero and glyphs.
#pragma once

#include "engine/object/Component.h"

struct Data_ScenarioCombat;

class QCombatSystem_ChooseEtape_UiWin final : public Component {
 public:
  DESCRIBED(QCombatSystem_ChooseEtape_UiWin, Component)

  Ptr<Data_ScenarioCombat> scenariosCombatSelectionner;
  Ref<Object> glypheObject;  // the panel of glyphs
};
