#include "combat/Comp_Waypoint.h"

#include "combat/Comp_Warrior.h"
#include "combat/QCombat_Manager.h"
#include "engine/Clock.h"

FIELDS(Comp_Waypoint, index, nextWaypoint, prevWaypoint, area, _isTestMode)

void Comp_Waypoint::ChangeWaypointState(State state, const Ref<Comp_Warrior>& newOccupant) {
  if (!_isTestMode) take(state, newOccupant);
}

void Comp_Waypoint::take(State state, const Ref<Comp_Warrior>& newOccupant) {
  if (occupant && occupant->currentWaypoint == this) occupant->currentWaypoint = nullptr;
  occupant = newOccupant;
  stateWaypoint = state;
  if (newOccupant) newOccupant->currentWaypoint = this;
}

bool Comp_Waypoint::holds(const Comp_Warrior& warrior) const {
  Vec3 away = warrior.object().worldPosition() - object().worldPosition();
  return std::abs(away.x) <= area.x / 2 && std::abs(away.y) <= area.y / 2;
}

// Asks at each step instead of waiting for the moment in which somebody comes or goes: no moment can be missed.
void Comp_Waypoint::onPhysicsStep() {
  if (_isTestMode) return followContacts();
  if (!occupant) return;
  bool here = holds(*occupant);
  if (stateWaypoint == State::Reserved && here && occupant->currentWaypoint == this) {
    stateWaypoint = State::Occupied;
    occupant->canReachHero = true;
    occupant->PlayAnimation("Mob_move_Retour");
  } else if (stateWaypoint == State::Occupied && !here) {
    ChangeWaypointState(State::Free, nullptr);
  }
}

void Comp_Waypoint::followContacts() {
  if (occupied() && (!occupant || !holds(*occupant))) take(State::Free, nullptr);
  for (auto& one : QCombat_Manager::compWarrios)
    if (!occupant && one && holds(*one)) take(State::Occupied, one);
}

void Comp_Waypoint::onFrame() {
  if ((autoFixError -= theClock().delta()) > 0) return;
  autoFixError = 3;
  if (stateWaypoint == State::Free) return;
  if (!occupant || (occupant->currentWaypoint && occupant->currentWaypoint != this))
    ChangeWaypointState(State::Free, nullptr);
}
