// What broke on the board since the fight last looked. The board fills it, the fight empties it.
#pragma once

#include "core/QData_Enum_Puzzle.h"
#include "engine/type/List.h"
#include "engine/type/Ptr.h"

struct Data_Skill;

struct Puzzle_MatchCard {
  bool fromUserSwap = false;
  int totalG4 = 0, totalG5 = 0;
  List<Ptr<Data_Skill>> skillsList;  // emblems that broke, without solos
  int solos = 0;                     // solos' emblems that broke
  std::array<int, 7> gemCardColor{};
  int nbreGlyphe = 0;

  int TotalGem() const;
  // `specialGem` is 1 for a gem 4, 2 for a gem 5.
  void AddGemByColor(QData_Enum::GemColor color, int specialGem, const Ptr<Data_Skill>& skill, bool ultra,
                     int nbreGlyphe);
  void ResetGemCard();
};
