#include "core/data/DiveZiz_Assets.h"

#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "platform/Content.h"

namespace DiveZiz::assets {

std::optional<std::string> installed(const std::string& key) {
  std::string path = "data/" + key + ".json";
  return Files::exists(assetFile(path)) ? std::optional(readAsset(path)) : std::nullopt;
}

std::optional<std::string> updated(const std::string& key) { return Content::read(key); }

}  // namespace DiveZiz::assets
