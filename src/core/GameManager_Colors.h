// Colours of gems: which ones a stage deals, and how they look elsewhere.
#pragma once

#include "core/QData_Enum_Puzzle.h"
#include "engine/Geometry.h"
#include "engine/type/List.h"
#include "engine/type/Ptr.h"

struct Data_Heros;
struct Data_RegionCombat;
struct Data_ScenarioCombat;

namespace GameManager {

// As the gems look, and as pure colours.
Color GetGemColorFromEnum(QData_Enum::GemColor color);
Color GetColorFromEnum(QData_Enum::GemColor color);

// The hero's slots come first, then skills, stage and region fill up to four. Each may be none.
List<QData_Enum::GemColor> GetStageColors(const Ptr<Data_ScenarioCombat>& stage, const Ptr<Data_Heros>& hero,
                                          const Ptr<Data_RegionCombat>& region);

}  // namespace GameManager
