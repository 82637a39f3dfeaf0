// What a hero brings home from an exploration.
#pragma once

#include "engine/type/Record.h"

struct Data_Glyphe;
struct Data_ScenarioCombat;

struct QData_SacDeVoyage {
  DESCRIBED(QData_SacDeVoyage)
  Ptr<Data_ScenarioCombat> nouveauStageBonus;
  Ptr<Data_Glyphe> glypheTrouver;
};
