#include "platform/PushService.h"

namespace {

bool pushStarted;
std::map<std::string, PushService::User> pushUsers;
std::string pushUser;

}  // namespace

void PushService::start(const std::string& applicationId) { pushStarted = !applicationId.empty(); }

void PushService::login(const std::string& externalId) {
  if (!pushStarted) return;
  pushUser = externalId;
  pushUsers[pushUser].id = externalId;
}

void PushService::logout() { pushUser.clear(); }
bool PushService::hasUser() { return pushStarted && !pushUser.empty(); }

void PushService::addEmail(const std::string& email) {
  if (hasUser()) pushUsers[pushUser].email = email;
}

void PushService::tag(const std::string& key, const std::string& value) {
  if (hasUser()) pushUsers[pushUser].tags[key] = value;
}

void PushService::removeTag(const std::string& key) {
  if (hasUser()) pushUsers[pushUser].tags.erase(key);
}

const PushService::User& PushService::user() { return pushUsers[pushUser]; }
