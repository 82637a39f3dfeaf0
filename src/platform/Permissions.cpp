#include "platform/Permissions.h"

#include <nlohmann/json.hpp>

#include "engine/file/Folders.h"
#include "engine/file/JsonFile.h"
#include "platform/PhoneSheet.h"

namespace {

std::string permissionsFile() { return Folders::home() + "/phone/permissions.json"; }

}  // namespace

bool Permissions::granted(const std::string& name) { return readJsonFile(permissionsFile()).value(name, false); }

Answer<bool> Permissions::ask(const std::string& name) {
  if (behaviour != Behaviour::Works || granted(name)) return answerLater(behaviour, granted(name));
  Answer<bool> answer;
  [](std::string name, Answer<bool> answer) -> Task<> {
    constexpr int allow = 0;
    PhoneSheet sheet{.title = "PhoneSheet_phone", .message = "PhoneSheet_" + name, .choices = {"PhoneSheet_allow", "PhoneSheet_refuse"}};
    auto asked = PhoneSheet::ask(sheet);
    bool allowed = co_await asked == allow;
    if (allowed) {
      auto all = readJsonFile(permissionsFile());
      all[name] = true;
      writeJsonFile(permissionsFile(), all);
    }
    answer.give(allowed);
  }(name, answer);
  return answer;
}
