#include "platform/Content.h"

#include "engine/file/Files.h"
#include "engine/file/Folders.h"

std::string Content::folder() { return Folders::data() + "/Content"; }

std::optional<std::string> Content::read(const std::string& key) {
  std::string path = folder() + '/' + key + ".json";
  return Files::exists(path) ? Files::read(path) : std::nullopt;
}
