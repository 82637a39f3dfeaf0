// One of the present hero's slots in the older windows.
#pragma once

#include "engine/ui/Parts.h"

class Animator;
struct Data_Skill;

class UI_Comp_Slot_Skill : public Component {
 public:
  DESCRIBED(UI_Comp_Slot_Skill, Component)

  Ref<Image> img_SkillInSlot, imgColor_SkillInSlot;
  int indexSlot = 0;  // 3 is the solo's
  Ref<Button> btn;
  Ref<Animator> animatorSlot;

  void SetUpComSlot(int slot);
  // False when the skill doesn't belong here, or is here already.
  bool EquipeSlot(const Ptr<Data_Skill>& skill);
  void UnEquipedSlot();

  void onStart() override;
  void onEnabled() override;

 private:
  Ptr<Data_Skill>* content() const;
  void play(const char* state);
};

class QHeroesManagement_Slot_Skil_Compl final : public UI_Comp_Slot_Skill {
 public:
  DESCRIBED(QHeroesManagement_Slot_Skil_Compl, UI_Comp_Slot_Skill)
};
