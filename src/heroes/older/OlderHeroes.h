// Brings the older hero windows up, for who wants to see them: nothing in the game leads there.
#pragma once

#include "engine/type/Value.h"

// "sheet", "change" (which skills he wears) or "detail" (one of them). False for other names.
bool showOlderHeroes(const std::string& window, const Args& = {});
