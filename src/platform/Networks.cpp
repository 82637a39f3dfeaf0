#include "platform/Networks.h"

#include "engine/Clock.h"
#include "engine/file/Cipher.h"
#include "engine/file/Settings.h"

namespace {

Networks::Chooser& chooser() {
  static Networks::Chooser one;
  return one;
}

}  // namespace

// Sealed as the company would. "ada.byron@..." is Ada Byron.
NetworkIdentity Networks::identityOf(const std::string& provider, const std::string& email) {
  NetworkIdentity found{NetworkAnswer::Chosen};
  found.id = Cipher::sha256(provider + email).substr(0, 20);
  found.email = email;
  found.name = email.substr(0, email.find('@'));
  auto dot = found.name.find('.');
  found.firstName = found.name.substr(0, dot);
  if (dot != found.name.npos) found.lastName = found.name.substr(dot + 1), found.name[dot] = ' ';
  found.token = Cipher::sha256(provider + "|" + found.id + "|" + email + "|" + Settings::text("networks.seal"));
  if (provider == "facebook") found.expires = theClock().unixSeconds() + 60 * 86400;
  return found;
}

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
