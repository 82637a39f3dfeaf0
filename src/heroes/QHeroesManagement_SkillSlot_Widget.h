// One of a hero's four slots: its colour, the skill in it. A tap takes the skill out; on an empty one, it puts one in.
#pragma once

#include "engine/ui/Parts.h"

class Animator;
class QHeroesManagement_SkillSelect_Widget;
struct Data_Heros;
struct Data_Skill;

class QHeroesManagement_SkillSlot_Widget final : public Component {
 public:
  DESCRIBED(QHeroesManagement_SkillSlot_Widget, Component)

  Ref<Image> img_SkillInSlot, imgColor_SkillInSlot;
  Ref<Image> frame;   // in the slot's colour
  Ref<Image> mark;    // the gem of that colour
  int indexSlot = 0;  // 3 is the solo's
  Ref<Button> btnDesequiper;
  Ref<Animator> animatorSlot;
  Ref<Object> emptyIndicator;
  Ref<QHeroesManagement_SkillSelect_Widget> skillSelectWidget;

  Ptr<Data_Skill> skillCurrent, takenOff;

  void InitSlotskill(const Ptr<Data_Heros>& hero);
  void UpdateSlot(const Ptr<Data_Heros>& hero);
  void RefreshSlot(const Ptr<Data_Skill>& skill);
  // The skill's picture leaves, and comes back a second later.
  Task<> WaitAnimOff();

 private:
  Task<> WaitButtonAnim();
  void dress(int gemColor);

  int _currentSkillID = -2;  // -1 for none
  int _heroCurrent = -1;
  int dressed = 0;  // in this colour
};
