#include "core/records/Data_Warrior.h"

#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Skill.h"
#include "engine/type/Plane.h"

FIELDS(Data_Warrior, ScaleVisuel)

int Data_Warrior::SkillUsable(const Ptr<Data_Skill>& skillUsed) const {
  int code = SkillQUsable(skillUsed);
  return code == 1 ? 0 : code;
}

Task<int> Data_Warrior::SkillUsable(int idskill) const {
  co_return SkillQUsable(co_await DiveZiz::GetSkill(idskill, false));
}

void Data_Warrior::LaunchSkill(Ptr<Data_Skill> skillUsed) {
  if (skillUsed) skillUsed->InitializeStats();
  QData_Warrior::LaunchSkill(skillUsed);
}

Task<> Data_Warrior::LaunchSkill(int idSkill) { LaunchSkill(co_await DiveZiz::GetSkill(idSkill, false)); }

void Data_Warrior::PreLaunchSKill(Ptr<Data_Skill> skillUsed, Action actionOnEnd) {
  if (!skillUsed) return;
  skillUsed->atbValue = 0;
  skillUsed->etatIA = QData_Enum::EtatIASkill::Prelaunched;
  skillUsed->atbActive = true;
  skillEnCours = skillUsed;
  if (actionOnEnd) actionOnEnd();
}

Task<> Data_Warrior::PreLaunchSKill(int idSKill, Action endAction) {
  PreLaunchSKill(co_await DiveZiz::GetSkill(idSKill, false), endAction);
}

float Data_Warrior::TailleJaugeSkillAtb() const { return skillEnCours ? skillEnCours->atbValue : 0; }
