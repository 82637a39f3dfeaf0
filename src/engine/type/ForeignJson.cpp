#include "engine/type/ForeignJson.h"

using nlohmann::json;

json foreignJson(std::string_view text, std::size_t most) {
  struct TooMuch {};
  auto look = [&](int depth, json::parse_event_t, json&) { return depth > 32 || most-- == 0 ? throw TooMuch() : true; };
  try {
    return json::parse(text, look, false);
  } catch (const TooMuch&) {
    return json::value_t::discarded;
  }
}
