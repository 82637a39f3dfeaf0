// Where the last error of this thread was thrown, for log lines: "src/shell/Menu.cpp:42".
#pragma once

#include "engine/Standard.h"

// Empty when nobody can tell.
std::string whereThrown();

// Looking a place up takes a second in a large program: whoever provokes errors by the hundred turns it off.
inline bool findsWhereThrown = true;
