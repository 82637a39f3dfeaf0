// A body that dashes to where somebody stands, does something there and dashes home. Five rules are tried in turn: the
// first one whose condition holds says where to and what.
#pragma once

#include "engine/anim/Animator.h"

class QComp_DashAndSkill final : public Component {
 public:
  DESCRIBED(QComp_DashAndSkill, Component)

  struct DashRule {
    DESCRIBED(DashRule)
    enum Condition { Always, HeroLevel, SkillLevel, GreatAttacks };
    int condition = Always;
    Vec2 parametre;       // a level; or a skill and its level; or a number of attacks
    int destination = 0;  // 0 home, 1 the hero, 2 to 4 the first three places, 5 the last enemy
    std::string plays;    // on arrival
    Vec3 offset;
  };
  std::vector<DashRule> rules;
  float speedDash = 0.1f;  // seconds for a way
  std::string dashAnim;

  // To try it out without a fight: these stand for the hero's progress, and for the places of the enemies.
  bool testMode = false;
  int testLevelPerso = 0, testLevelSkill = 0, testNombreCombo = 0;
  List<Ref<Object>> goPositions;

  void DashAndSkill();
  void StopCombo();
  void onStart() override;

 private:
  bool holds(const DashRule& rule) const;
  const DashRule* ChooseCondition() const;
  void findGoal(int destination);
  void PlayAnim(std::string_view state);
  void go(Vec3 to, std::function<void()> then);
  void LooQDestination(Vec3 to);

  Ref<Animator> animator;
  Vec3 startPos, currentDest;
};
