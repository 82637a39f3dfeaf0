// Signing in through another company: the phone shows who the player is there, and he chooses, cancels, or it fails. On
// this machine a small chooser stands for the companies' own windows.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/Enum.h"

ENUM(NetworkAnswer, Chosen, Cancelled, Failed)

struct NetworkIdentity {
  NetworkAnswer answer = NetworkAnswer::Failed;
  std::string id, token, email, name, firstName, lastName, picture;
  std::int64_t expires = 0;  // The token, in Unix seconds; 0: it doesn't say.
};

namespace Networks {

// "google", "facebook" or "apple". The token is the company's word for it; the studio's servers check it.
Answer<NetworkIdentity> signIn(const std::string& provider);
// Who has that address there, without asking the player. For developers.
NetworkIdentity identityOf(const std::string& provider, const std::string& email);
// The next sign-in asks again.
void signOut();

// Who shows the chooser; the game gives it a window. Tests answer themselves.
using Chooser = std::function<void(const std::string& provider, std::function<void(NetworkAnswer, std::string email)>)>;
void setChooser(Chooser chooser);

}  // namespace Networks
