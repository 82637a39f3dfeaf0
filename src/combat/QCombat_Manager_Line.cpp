#include "combat/QCombat_Manager_Line.h"

#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager.h"

namespace QCombat_Manager {

namespace {

Ref<Comp_Waypoint> ifOccupied(const Ref<Comp_Waypoint>& place) { return place && place->occupied() ? place : nullptr; }

}  // namespace

Ref<Comp_Waypoint> GetWaypointTarget(int target) {
  if (wpList.empty()) return nullptr;
  auto& place = wpList[std::clamp<int>(target, 0, static_cast<int>(wpList.size()) - 1)];
  return place && place->occupied() ? place : SiblingOccupiedPoint(place);
}

Ref<Comp_Waypoint> SiblingOccupiedPoint(const Ref<Comp_Waypoint>& place) {
  if (!place) return nullptr;
  if (auto behind = ifOccupied(place->prevWaypoint)) return behind;
  if (auto before = ifOccupied(place->nextWaypoint)) return before;
  for (auto& one : wpList)
    if (ifOccupied(one)) return one;
  return nullptr;
}

Ref<Comp_Waypoint> MostRightOccupiedPoint() {
  for (auto one = wpList.rbegin(); one != wpList.rend(); ++one)
    if (ifOccupied(*one)) return *one;
  return nullptr;
}

void UpdateWarriorsWaypoint() {
  for (auto& one : std::vector(compWarrios))
    if (one && (!one->currentWaypoint || one->currentWaypoint->nextWaypoint)) one->MoveToWaypoint();
}

}  // namespace QCombat_Manager
