// What nearly every source includes, read once for the whole build.
#pragma once

#include <deque>
#include <variant>

#include "engine/AtStart.h"
#include "engine/Geometry.h"
#include "engine/Log.h"
#include "engine/Standard.h"
#include "engine/object/Call.h"
#include "engine/object/Component.h"
#include "engine/object/Template.h"
#include "engine/task/Task.h"
#include "engine/type/JsonCompiled.h"
#include "engine/type/Record.h"
#include "engine/type/Value.h"
#include "engine/ui/Parts.h"
