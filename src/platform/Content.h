// Game data that came after the game was installed, with content updates: one file for each key.
#pragma once

#include "engine/Standard.h"

namespace Content {

std::string folder();
// None when no update brought this.
std::optional<std::string> read(const std::string& key);

}  // namespace Content
