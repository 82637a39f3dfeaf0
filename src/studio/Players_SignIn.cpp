// What proves who somebody is before he has a token: his password, or another company's word.
#include <ctime>
#include <thread>

#include "engine/file/Cipher.h"
#include "engine/file/Settings.h"
#include "studio/Players.h"

using nlohmann::json;

namespace {

// Two tries of one caller for one address are looked at at a time: whoever guesses holds up nobody but himself, the
// owner of the address least of all.
class PasswordTry {
 public:
  PasswordTry(const std::string& address, const std::string& caller) : who(address, caller) {
    std::lock_guard lock(guard);
    int& now = tries[who].now;
    if (now == 2) throw Refused{429, {{"message", "one at a time"}}};
    ++now;
  }
  ~PasswordTry() {
    std::lock_guard lock(guard);
    auto one = tries.find(who);
    if (--one->second.now == 0 && one->second.wrong == 0) tries.erase(one);
  }

  void wasWrong() {
    std::unique_lock lock(guard);
    std::time_t time = std::time(nullptr);
    std::erase_if(tries, [&](auto& one) { return one.second.now == 0 && time - one.second.last > 600; });
    auto& [wrong, last, now] = tries[who];
    if (time - last > 600) wrong = 0;
    last = time;
    int before = wrong++;
    lock.unlock();
    if (before > 2)
      std::this_thread::sleep_for(std::chrono::milliseconds(std::min(100 << std::min(before - 3, 5), 2000)));
  }

 private:
  struct Tries {
    int wrong = 0;
    std::time_t last = 0;
    int now = 0;
  };
  static inline std::mutex guard;
  using Who = std::pair<std::string, std::string>;  // address and caller
  static inline std::map<Who, Tries> tries;
  Who who;
};

}  // namespace

json Players::withAddress(Studio& studio, const std::string& address) {
  return address.empty() ? json() : studio.data().row("select * from users where email = ?", {address});
}

json Players::withNetwork(Studio& studio, const json& network) {
  return studio.data().row(
      "select users.* from networks join users on users.uuid = networks.user where provider = ? and id = ?",
      {textIn(network, "provider"), textIn(network, "id")});
}

void Players::link(Studio& studio, const std::string& uuid, const json& network) {
  studio.data().rows(
      "insert or replace into networks (provider, id, user, username, email) values (?, ?, ?, ?, ?)",
      {textIn(network, "provider"), textIn(network, "id"), uuid, textIn(network, "name"), textIn(network, "email")});
}

void Players::checkNetwork(const json& network) {
  std::string sealed = textIn(network, "provider") + "|" + textIn(network, "id") + "|" + textIn(network, "email");
  if (textIn(network, "id").empty() ||
      textIn(network, "token") != Cipher::sha256(sealed + "|" + Settings::text("networks.seal")))
    throw Refused{422, {{"message", "this network doesn't know the player"}}};
}

bool Players::knowsPassword(const json& user, const std::string& password, const std::string& caller) {
  PasswordTry now(user["email"], caller);
  bool right = fits(password, user["password"].is_null() ? "" : user["password"], caller);
  if (!right) now.wasWrong();
  return right;
}
