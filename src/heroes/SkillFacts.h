// What a skill does at a level, in numbers: for texts and pictures that promise it.
#pragma once

#include "core/records/Data_Skill.h"

struct SkillFacts {
  int hits = 1, force = 0;  // percent of the hero's own, for each hit
  bool all = false;         // every foe, not the first one
  int guard = 0;            // hits that are softened
  int more = 0;             // percent that a stat grows for a while

  // Not learnt yet, a skill promises what level 1 does.
  static SkillFacts of(const Data_Skill& skill, int level);
  // "4 × 36 %", "+30 %", "3" beside a shield.
  std::string text() const;
};
