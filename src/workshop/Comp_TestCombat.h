// A fight at once: a new game, one hero as far as its settings say, one stage. It stands on the scene of the fights and
// fills what that scene's driver is going to ask for.
#pragma once

#include "engine/object/Component.h"

struct Data_Heros;

class Comp_TestCombat final : public Component {
 public:
  DESCRIBED(Comp_TestCombat, Component)

  int heros = 0;  // QData_Enum::HeroIndex
  int idContinent = 1, idScenarioCombat = 10;
  // 0 leaves them as a new hero has them.
  int lvSkillGem4 = 1, lvSkillGem5 = 1, lvHP = 0, lvForce = 0, lvDefense = 0;
  int lvCombo = 3;

  void ChangeHeroLevel();
  // His first four skills, learnt and at hand.
  static void equip(Data_Heros& hero);
  // Tells what the partners' server says of itself.
  static Task<> GetHeaders();

  void onCreated() override;

 private:
  Task<bool> begin();
};

// Says which slot all saves of a test use.
class Comp_TestGlobal final : public Component {
 public:
  DESCRIBED(Comp_TestGlobal, Component)
  int idSlot = 0;
  void onCreated() override;
};
