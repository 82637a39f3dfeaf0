// What the game's data and the fighters' bodies must agree on. Part of checkData().
#pragma once

#include "engine/Standard.h"

// One line for each complaint.
std::vector<std::string> checkFights();
