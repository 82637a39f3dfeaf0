// An enemy.
#pragma once

#include "core/records/QData_Warrior.h"
#include "engine/Geometry.h"

struct Data_Warrior : QData_Warrior {
  DESCRIBED(Data_Warrior, QData_Warrior)
  using Action = std::function<void()>;

  Vec3 ScaleVisuel{1, 1, 1};

  // As for any fighter, except that stats never hold an enemy back.
  int SkillUsable(const Ptr<Data_Skill>& skillUsed) const;
  Task<int> SkillUsable(int idskill) const;

  void LaunchSkill(Ptr<Data_Skill> skillUsed);
  Task<> LaunchSkill(int idSkill);
  // Makes a skill the next one: it goes off when its gauge is full.
  void PreLaunchSKill(Ptr<Data_Skill> skillUsed, Action actionOnEnd = {});
  Task<> PreLaunchSKill(int idSKill, Action endAction);
  // How full the gauge of the next skill is, up to 100.
  float TailleJaugeSkillAtb() const;
};
