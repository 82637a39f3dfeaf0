// Tells a player without bolts how to get some. Those that wait among his gifts come first: the map shows gifts, and
// who goes from fight to fight hasn't been there. Once he has taken them, he goes on with what he wanted: `then`.
#pragma once

#include "engine/task/Task.h"

Task<> askForEnergy(Action then = {});
