// What all skills have in common.
#pragma once

#include "core/records/QData_StatsGame.h"

struct QData_Skill : QData_StatsGame {
  DESCRIBED(QData_Skill, QData_StatsGame)

  bool skillHeal = false;
  std::string animationState;
  // Lists by level; a skill at a level without an entry keeps what it has.
  List<std::string> animationStateLv = List<std::string>(5);
  int intensity = 0;  // QData_Enum::SkillIntensity
  bool IsUltra() const { return intensity == +QData_Enum::SkillIntensity::Technique_Ultra; }  // a solo
  bool isSkillMagic = false;
  std::array<bool, 3> reach{};
  List<int> statsOwner, elementalOwner;  // of who launched it
  List<int> statsCost;                   // what the caster's stats must reach
  bool skillParade = false;              // a guard: gives points that soften hits
  List<int> hitCancelPerLv = List<int>(5);
  bool skillDeplacement = false, skillInvocation = false, skillTeleportation = false;
  int skillTeleportationDefautTarget = 5;
  Vec3 ordreDeplacement, ordreInvocation;
  QData_Enum::EtatIASkill etatIA = QData_Enum::EtatIASkill::Aucun;
  bool avecHitLimite = false;
  int hitLimite = 0;
  List<int> hitLimitePerLv = List<int>(5);
};
