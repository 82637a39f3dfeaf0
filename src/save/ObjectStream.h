// Records as older versions streamed them: Microsoft's published binary format for remoting (MS-NRBF). Only reading.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/Standard.h"

namespace ObjectStream {

bool isOne(std::string_view bytes);
// The stream's object with its members by name. Lists become arrays, maps objects, dates texts. Throws when it is
// broken.
nlohmann::json read(std::string_view bytes);

}  // namespace ObjectStream
