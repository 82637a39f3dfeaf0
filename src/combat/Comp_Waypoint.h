// A place in the enemies' line. An enemy keeps it free for itself, walks there, stands there, and then fights from it.
#pragma once

#include "core/QData_Enum_Combat.h"
#include "engine/object/Component.h"
#include "engine/type/Plane.h"

class Comp_Warrior;

class Comp_Waypoint final : public Component {
 public:
  DESCRIBED(Comp_Waypoint, Component)
  using State = QData_Enum::StateWaypoint;

  int index = 0;                                  // 0 stands next to the hero
  Ref<Comp_Waypoint> nextWaypoint, prevWaypoint;  // towards the hero, and away from him
  Vec2 area{0.6f, 1};                             // whoever walks here has arrived within it
  bool _isTestMode = false;                       // for scenes that push enemies about: it only follows who stands here

  State stateWaypoint = State::Free;
  Ref<Comp_Warrior> occupant;  // who walks here or stands here

  bool occupied() const { return stateWaypoint == State::Occupied; }
  void ChangeWaypointState(State state) { stateWaypoint = state; }
  // Who leaves forgets the place, unless it has another one by now.
  void ChangeWaypointState(State state, const Ref<Comp_Warrior>& newOccupant);

  void onFrame() override;
  void onPhysicsStep() override;

 private:
  bool holds(const Comp_Warrior& warrior) const;
  void take(State state, const Ref<Comp_Warrior>& newOccupant);
  void followContacts();
  float autoFixError = 3;  // seconds until it looks for what went wrong
};
