#include "engine/type/JsonCompiled.h"

namespace nlohmann {
JSON_CLASSES(, std::map);
JSON_CLASSES(, ordered_map);
}  // namespace nlohmann
