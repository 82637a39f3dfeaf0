// The game's one general-purpose record: a code, six numbers, a large number and two texts. Each user decides what the
// code says and which numbers it reads: conditions, wishes of a stage, rewards, rules of an enemy's brain, curve
// points. Whole numbers kept in x to k stay within 16,777,216 either way, or they lose their last digits.
//
// What the numbers of a code mean stands where they are read: conditions in storyboard/QCore_Condition_Codes.cpp,
// commands in storyboard/QStoryboarding_RoleCommand_*.cpp, wishes in combat/Data_EvoMission_Wishes.cpp, rules of a
// brain in combat/Data_IA_Rules.cpp, rewards in liveops/QLootingSystem_RewardManager_Make.h.
#pragma once

#include "engine/type/Record.h"

struct QVectorN {
  DESCRIBED(QVectorN)

  std::string Libelle, special;
  int code = 0;
  float x = 0, y = 0, w = 0, z = 0, t = 0, k = 0;
  std::int64_t val = 0;

  QVectorN() = default;
  QVectorN(int code, float x, float y) : code(code), x(x), y(y) {}
  QVectorN(float x, float y) : x(x), y(y) {}

  // Takes over everything but the two texts.
  void Fill(const QVectorN& other);
  // Back to zeros; the texts and `val` stay.
  void Reset();
  // For logs.
  std::string ToString() const;
};
