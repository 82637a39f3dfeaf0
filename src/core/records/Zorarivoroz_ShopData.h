// How far the player is in the shop.
#pragma once

#include "engine/type/Record.h"

struct QCore_Condition;

struct Zorarivoroz_ShopData {
  DESCRIBED(Zorarivoroz_ShopData)
  List<Ptr<QCore_Condition>> conditionsLevelUp;  // by level
  int level = 1;
  List<int> packsUnlocks;

  void LevelUp() { ++level; }
};
