// Where the last error of this thread was thrown, for log lines: "src/shell/Menu.cpp:42".
#pragma once

#include "engine/Standard.h"

// Empty when nobody can tell.
std::string whereThrown();
