#include "platform/Permissions.h"

#include <nlohmann/json.hpp>

#include "engine/file/Folders.h"
#include "engine/file/JsonFile.h"
#include "platform/PhoneSheet.h"

namespace {

std::string permissionsFile() { return Folders::home() + "/phone/permissions.json"; }

// "true" for what is allowed, else how often it was refused.
void remember(const std::string& name, const nlohmann::json& what) {
  auto all = readJsonFile(permissionsFile());
  all[name] = what;
  writeJsonFile(permissionsFile(), all);
}

int refusals(const std::string& name) {
  auto known = readJsonFile(permissionsFile()).value(name, nlohmann::json());
  return known.is_number_integer() ? known.get<int>() : 0;
}

}  // namespace

bool Permissions::granted(const std::string& name) {
  return readJsonFile(permissionsFile()).value(name, nlohmann::json()) == true;
}

bool Permissions::asksNoMore(const std::string& name) { return refusals(name) >= 2; }

Answer<bool> Permissions::ask(const std::string& name) {
  if (behaviour != Behaviour::Works || granted(name) || asksNoMore(name)) return answerLater(behaviour, granted(name));
  return openSettings(name);
}

Answer<bool> Permissions::openSettings(const std::string& name) {
  Answer<bool> answer;
  [](std::string name, Answer<bool> answer) -> Task<> {
    constexpr int allow = 0, refuse = 1;
    PhoneSheet sheet{.title = "PhoneSheet_phone",
                     .message = "PhoneSheet_" + name,
                     .choices = {"PhoneSheet_allow", "PhoneSheet_refuse"}};
    auto asked = PhoneSheet::ask(sheet);
    int choice = co_await asked;
    if (choice == allow) remember(name, true);
    if (choice == refuse) remember(name, refusals(name) + 1);
    answer.give(choice == allow);
  }(name, answer);
  return answer;
}
