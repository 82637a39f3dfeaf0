// Who stands where: the enemies' line, from the hero on.
#pragma once

#include "combat/PerFight.h"
#include "engine/type/Ref.h"

class Comp_Waypoint;

namespace QCombat_Manager {

inline auto& wpList = perFight<std::vector<Ref<Comp_Waypoint>>>();

// The place of that number, if an enemy stands there, else the nearest one where one does; none when nobody does.
Ref<Comp_Waypoint> GetWaypointTarget(int target);
Ref<Comp_Waypoint> SiblingOccupiedPoint(const Ref<Comp_Waypoint>& place);
Ref<Comp_Waypoint> MostRightOccupiedPoint();
// Sends all who could stand nearer to the first free place, for whoever has moved places or enemies by hand.
void UpdateWarriorsWaypoint();

}  // namespace QCombat_Manager
