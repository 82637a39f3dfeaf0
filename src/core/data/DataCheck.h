// Looks over the game's static data for what the rules of the game can't bear: the tests do it, and the game when it
// starts, if the setting developer.checkData says so. What is wrong in a single file is told while it is read; this
// looks at how the files go together.
#pragma once

#include "engine/AtStart.h"
#include "engine/Standard.h"

// One line for each complaint: "stages-1.json: 17: waves: there is no enemy 99". None when all is well.
std::vector<std::string> checkData();

namespace DataCheck {

// A feature looks after its own data, too:  AT_START = DataCheck::add(checkLessons);
bool add(std::vector<std::string> (*check)());

}  // namespace DataCheck
