// An enemy's way along the line.
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Line.h"

using State = QData_Enum::StateWaypoint;
using QCombat_Manager::wpList;

void Comp_Warrior::UpdateWaypoint() {
  if (!currentWaypoint) return MoveToWaypoint();
  auto next = currentWaypoint->nextWaypoint;
  // The last step, up to the hero, comes a little later.
  if (next && next->stateWaypoint == State::Free) MoveToWaypoint(next, false, next->nextWaypoint ? 0 : 1.5f);
}

void Comp_Warrior::MoveToWaypoint() {
  for (auto& place : wpList)
    if (place && place->stateWaypoint == State::Free) return MoveToWaypoint(place, false, 0);
}

void Comp_Warrior::MoveToWaypoint(int waypoint, bool force, float delay) {
  if (waypoint >= 0 && waypoint < static_cast<int>(wpList.size())) MoveToWaypoint(wpList[waypoint], force, delay);
}

void Comp_Warrior::MoveToWaypoint(const Ref<Comp_Waypoint>& waypoint, bool force, float delay) {
  if (!waypoint || waypoint == currentWaypoint || (!force && waypoint->occupant) || waypoint->_isTestMode) return;
  Ref<Comp_Waypoint> goal = waypoint, mine = currentWaypoint;
  if (auto other = goal->occupant; other && other != this) {
    // Who stands there makes room: to the front, to the back, or the two change places.
    auto free = [this](const Ref<Comp_Waypoint>& place) {
      return place && (!place->occupant || place->occupant == this);
    };
    auto room = free(goal->nextWaypoint) ? goal->nextWaypoint : free(goal->prevWaypoint) ? goal->prevWaypoint : mine;
    if (mine) mine->ChangeWaypointState(State::Free, nullptr);
    goal->ChangeWaypointState(State::Free, nullptr);
    if (room) other->MoveToWaypoint(room, false, delay);
  } else if (mine) {
    mine->ChangeWaypointState(State::Free, nullptr);
  }
  goal->ChangeWaypointState(State::Reserved, this);
  MoveTo(goal->object().worldPosition(), speedPerso, delay);
  PlayAnimation("Mob_move_Deb");
}

void Comp_Warrior::MoveToNextWaypoint(bool force, float delay) {
  if (currentWaypoint && currentWaypoint->nextWaypoint) MoveToWaypoint(currentWaypoint->nextWaypoint, force, delay);
}
void Comp_Warrior::MoveToPrevWaypoint(bool force, float delay) {
  if (currentWaypoint && currentWaypoint->prevWaypoint) MoveToWaypoint(currentWaypoint->prevWaypoint, force, delay);
}
