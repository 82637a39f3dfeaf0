// A skill at work, as a picture: the hero, his skill as large as its level, and whom it reaches, with the numbers.
#pragma once

#include "engine/ui/Parts.h"

struct Data_Heros;
struct Data_Skill;

class SkillScene final : public Component {
 public:
  DESCRIBED(SkillScene, Component)

  Ref<Object> hero;  // holds his figure
  Ref<Image> icon;
  Ref<Object> sparks;        // around the icon, one more with each level
  List<Ref<Object>> foes;    // from the first one on
  List<Ref<Label>> numbers;  // over each
  Ref<Label> own;            // over the hero, for what he does for himself

  void show(const Data_Skill& skill, const Ptr<Data_Heros>& of);
  // A level was learnt.
  void cheer();

 private:
  Ref<Object> figure;
  int shownHero = -1;
  Vec3 scale{0.92f, 0.92f, 1};
};
