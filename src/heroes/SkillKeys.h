// The five levels of a skill as the keys of a balafon: those that play are awake, the next one is marked, the others
// sleep. Each says what it does.
#pragma once

#include "engine/ui/Parts.h"

struct Data_Skill;

class SkillKeys final : public Component {
 public:
  DESCRIBED(SkillKeys, Component)

  List<Ref<Image>> keys;
  List<Ref<Label>> numbers, texts;
  Ref<Object> ring;  // around the next one
  Ref<Label> awake;

  void show(const Data_Skill& skill, bool open);
  // The key of this level goes down and rings.
  void ringKey(int level);
};
