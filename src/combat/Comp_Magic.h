// A thing in the air, or a force on the ground, that strikes with the skill of who sent it. It comes from the pool and
// goes back there. Its animation may have "Magie_Proj_Fin" for its end; "Magie_Proj_Loop" stands in for it.
#pragma once

#include "combat/QComp_Character.h"

class Comp_Magic final : public QComp_Character {
 public:
  DESCRIBED(Comp_Magic, QComp_Character)

  Ptr<Data_Skill> dataSkill;
  int hitLimit = 0;  // hits that are left, for a skill that has a limit
  bool isFixed = false;
  bool inDestroy = false;

  void begin(const Ptr<Data_Skill>& skill, bool fixed, Vec2 goal);
  Task<> DestroyMagic(float delay);

  void onEnabled() override;
  void onFrame() override;
  void onPhysicsStep() override;

 private:
  void release();
  const char* lastMovement() const;

  bool canDestroy = false;       // ends when its last movement begins; without one, after its time
  bool isGroundEffect = false;   // lies on the ground, where the hero stands
  float delaiDisparaition = -1;  // seconds that it lives; below 0: as long as its movement
  float destroyChrono = 5;
  float startHeight = 0;
  int lives = 0;  // how often it was used
};
