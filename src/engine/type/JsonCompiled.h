// Reading and writing JSON is much code, and many sources do it: JsonCompiled.cpp compiles it once for them all. Only
// precompiled headers read this; a source includes <nlohmann/json.hpp> as ever.
#pragma once

#include <nlohmann/json.hpp>

#define JSON_CLASSES(declared, Map)                                              \
  declared template class basic_json<Map>;                                       \
  declared template class detail::serializer<basic_json<Map>>;                   \
  declared template class detail::json_sax_dom_parser<basic_json<Map>>;          \
  declared template class detail::json_sax_dom_callback_parser<basic_json<Map>>; \
  declared template class detail::lexer<basic_json<Map>, JsonText>;              \
  declared template class detail::parser<basic_json<Map>, JsonText>

namespace nlohmann {
using JsonText = detail::iterator_input_adapter<std::string::const_iterator>;
JSON_CLASSES(extern, std::map);
JSON_CLASSES(extern, ordered_map);
}  // namespace nlohmann
