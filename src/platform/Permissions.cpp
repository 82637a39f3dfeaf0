#include "platform/Permissions.h"

#include <nlohmann/json.hpp>

#include "engine/file/Folders.h"
#include "engine/file/JsonFile.h"

namespace {

std::string path() { return Folders::home() + "/phone/permissions.json"; }

}  // namespace

bool Permissions::granted(const std::string& name) { return readJsonFile(path()).value(name, false); }

Answer<bool> Permissions::ask(const std::string& name) {
  if (behaviour == Behaviour::Works && !granted(name)) {
    auto all = readJsonFile(path());
    all[name] = true;
    writeJsonFile(path(), all);
  }
  return answerLater(behaviour, granted(name));
}
