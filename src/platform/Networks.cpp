#include "platform/Networks.h"

#include "engine/file/Cipher.h"
#include "engine/file/Settings.h"

namespace {

Networks::Chooser& chooser() {
  static Networks::Chooser one;
  return one;
}

// Who the player is at that company, sealed as the company would.
NetworkIdentity identityOf(const std::string& provider, const std::string& email) {
  NetworkIdentity found{NetworkAnswer::Chosen};
  found.id = Cipher::sha256(provider + email).substr(0, 20);
  found.email = email;
  found.firstName = found.name = email.substr(0, email.find('@'));
  found.token = Cipher::sha256(provider + "|" + found.id + "|" + email + "|" + Settings::text("networks.seal"));
  return found;
}

}  // namespace

void Networks::setChooser(Chooser one) { chooser() = std::move(one); }
void Networks::signOut() {}

Answer<NetworkIdentity> Networks::signIn(const std::string& provider) {
  Answer<NetworkIdentity> answer;
  if (!chooser()) {
    answer.give({NetworkAnswer::Failed});
    return answer;
  }
  chooser()(provider, [=](NetworkAnswer how, std::string email) {
    answer.give(how == NetworkAnswer::Chosen && !email.empty() ? identityOf(provider, email) : NetworkIdentity{how});
  });
  return answer;
}
