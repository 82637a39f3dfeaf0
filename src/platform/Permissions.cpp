#include "platform/Permissions.h"

#include <nlohmann/json.hpp>

#include "engine/file/Folders.h"
#include "engine/file/JsonFile.h"

namespace {

std::string permissionsFile() { return Folders::home() + "/phone/permissions.json"; }

}  // namespace

bool Permissions::granted(const std::string& name) { return readJsonFile(permissionsFile()).value(name, false); }

Answer<bool> Permissions::ask(const std::string& name) {
  if (behaviour == Behaviour::Works && !granted(name)) {
    auto all = readJsonFile(permissionsFile());
    all[name] = true;
    writeJsonFile(permissionsFile(), all);
  }
  return answerLater(behaviour, granted(name));
}
