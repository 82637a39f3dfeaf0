// What was copied last, here or in another program.
#pragma once

#include "engine/Standard.h"

namespace Clipboard {

std::string read();
void write(const std::string& text);

}  // namespace Clipboard
