// Makes long texts small for their way over the net: many players pay for each megabyte.
#pragma once

#include "engine/Standard.h"

namespace Packing {

std::string pack(const std::string& text);
// Empty when it was not packed so, or is longer than `longest`: a few bytes may stand for gigabytes.
std::string unpack(const std::string& packed, std::size_t longest);

}  // namespace Packing
