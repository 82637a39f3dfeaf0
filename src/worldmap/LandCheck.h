// Looks over the lands: whether the story goes on from each to the next, and whether their maps show their stages. Part
// of checkData().
#pragma once

#include "engine/Standard.h"

std::vector<std::string> checkLands();
