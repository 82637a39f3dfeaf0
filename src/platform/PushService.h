// The push-notification service, which knows players by an id of their own and by tags. The local one keeps what it was
// told for tests and developers; no message ever comes.
#pragma once

#include "engine/Standard.h"

namespace PushService {

// An empty id leaves it off.
void start(const std::string& applicationId);

void login(const std::string& externalId);
void logout();
bool hasUser();

// All about the present user.
void addEmail(const std::string& email);
void tag(const std::string& key, const std::string& value);
void removeTag(const std::string& key);

struct User {
  std::string id, email;
  std::map<std::string, std::string> tags;
};
const User& user();

}  // namespace PushService
