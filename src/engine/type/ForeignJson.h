// JSON that strangers write: servers to the game, anybody to the servers.
#pragma once

#include <nlohmann/json.hpp>

// Discarded, thus neither object nor list, when it is no JSON or deeply nested: to copy a value takes as much stack as
// it is deep. Also when it has more than `most` parts: each key, value, beginning and end is one.
nlohmann::json foreignJson(std::string_view text, std::size_t most = -1);
