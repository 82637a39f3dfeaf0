// Looks over all lessons for pages that would hold the player up: one that can't end, that comes again and again, or that
// takes the board away in the middle of a fight.
#pragma once

#include "engine/Standard.h"

// One line for each complaint, with the page's name.
std::vector<std::string> checkLessons();
