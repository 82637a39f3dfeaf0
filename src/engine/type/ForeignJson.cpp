#include "engine/type/ForeignJson.h"

using nlohmann::json;

json foreignJson(std::string_view text) {
  struct TooDeep {};
  auto look = [](int depth, json::parse_event_t, json&) { return depth > 32 ? throw TooDeep() : true; };
  try {
    return json::parse(text, look, false);
  } catch (const TooDeep&) {
    return json::value_t::discarded;
  }
}
