// The phone's own short message: two seconds over whatever is shown. It asks nothing and holds nothing up.
#pragma once

#include "engine/Standard.h"

namespace Toast {

void show(const std::string& text);

// Who draws it, since this phone has no screen of its own.
void setShower(void (*shower)(const std::string& text));

}  // namespace Toast
