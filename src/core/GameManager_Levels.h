// How far heroes and skills can grow, and how fast heroes get better by themselves.
#pragma once

#include "engine/Geometry.h"

namespace GameManager {

inline constexpr int levelCapStats = 55, levelCapSkill = 5;
inline constexpr bool skillLevelUp = true;  // a skill that is launched takes the limits of its level

// Points of health given back at each step, and the seconds between two steps: from the longest at the lowest maximum
// of health to the shortest at the highest.
inline constexpr int regenHpHeros = 1;
inline constexpr Vec2 regenFrequenceNormale{0.8f, 1.8f}, regenEquilibreHpMax{150, 4000};
// The former rule: from so much health on, so many seconds.
inline constexpr Vec2 regenFrequenceIntervalle[]{{200, 8},     {500, 5},     {1000, 3},    {2000, 2.25f},
                                                 {3000, 1.8f}, {4500, 1.7f}, {6000, 1.5f}, {8000, 1.25f}};

// Adverts a day for each hero.
inline constexpr int pubResurrectHerosJourMax = 1, pubExploAccelJourMax = 2;

}  // namespace GameManager
