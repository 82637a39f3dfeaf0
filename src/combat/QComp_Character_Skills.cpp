#include "combat/QComp_Character.h"

void QComp_Character::PushSkillsList(const Ptr<Data_Skill>& skill, bool fromSkillMatch) {
  if (!skill) return;
  isSkillFinish = false;
  if (fromSkillMatch && std::find(idSkillMatch.begin(), idSkillMatch.end(), skill->id) == idSkillMatch.end())
    idSkillMatch.push_back(skill->id);
  skillsQueue.push_back(skill);
  std::stable_sort(skillsQueue.begin(), skillsQueue.end(),
                   [](auto& a, auto& b) { return a->intensity > b->intensity; });
  // Guards come last, the weakest first: they are there for what follows.
  auto guards =
      std::stable_partition(skillsQueue.begin(), skillsQueue.end(), [](auto& one) { return !one->skillParade; });
  std::stable_sort(guards, skillsQueue.end(), [](auto& a, auto& b) { return a->intensity < b->intensity; });
}

void QComp_Character::ResetSkillList() {
  skillsQueue.clear();
  isSkillFinish = true;
}
