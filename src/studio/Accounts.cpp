// The account server: guests, known players, sign-in, other networks.
#include "studio/Invoices.h"
#include "studio/Players.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;

namespace {

const std::string accountRoutes = "/api-zorarivoroz/public";

// `question`: as whom he played until now.
json signedIn(Studio& studio, const std::string& uuid, const json& question) {
  Invoices::follow(studio, question, uuid);
  json user = studio.data().row("select * from users where uuid = ?", {uuid});
  bool first = user["welcomed"] == 0;
  json older = studio.data().row("select id from older_accounts where user = ?", {uuid});
  return {{"premierLoginService", first},
          {"ancienTavrin", !older.is_null()},
          {"user", Players::described(studio, user, Players::newTokenFor(studio, uuid, true))}};
}

// 400 is the game's word for a wrong one.
[[noreturn]] void refusePassword() { throw Refused{400, {{"message", "wrong password"}}}; }

void signInWithPassword(Studio& studio, const json& user, const json& question, const Request& request,
                        Response& reply) {
  if (!Players::knowsPassword(user, textIn(question, "password"), studio.callerOf(request))) refusePassword();
  studio.inOneGo([&] {
    // To look at it took a while. Who has chosen a new one meanwhile has shut out whoever knew the old one.
    if (Players::withAddress(studio, user["email"])["password"] != user["password"]) refusePassword();
    answer(reply, signedIn(studio, user["uuid"], question));
  });
}

// Who has never used the token that he got for it can't have heard of it: the answer was lost, or came after he had
// closed the form. He may still give another address.
bool heardOfIt(const json& user) { return !user["email"].is_null() && user["welcomed"] == 1; }

// A guest keeps his id and becomes known, or turns out to be known already.
void becomeKnown(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), known, network = question.value("network", json());
  bool byNetwork = textIn(question, "mode") == "rsnetwork";
  std::string uuid = request.matches[1], address = textIn(byNetwork ? network : question, "email"),
              password = textIn(question, "password"), pseudo = textIn(question, "pseudo");
  question["uuidQWUser"] = uuid;
  if (byNetwork) Players::checkNetwork(network);
  bool done = false;
  studio.inOneGo([&] {
    json guest = Players::asking(studio, question);
    json linked = byNetwork ? Players::withNetwork(studio, network) : json();
    if ((done = !linked.is_null())) return answer(reply, signedIn(studio, linked["uuid"], question));
    known = Players::withAddress(studio, address);
    if (!known.is_null() && known["uuid"] == uuid && !heardOfIt(guest)) known = json();
  });
  if (done) return;
  if (!known.is_null() && !byNetwork) return signInWithPassword(studio, known, question, request, reply);
  // Who has the address must prove it; the game then asks for the password.
  if (!known.is_null()) throw Refused{400, {{"message", "known with a password"}}};
  if (address.find('@') == address.npos || (!byNetwork && password.empty()))
    throw Refused{422, {{"message", "incomplete"}}};
  json hash = byNetwork ? json() : json(Players::hashed(password, studio.callerOf(request)));
  studio.inOneGo([&] {
    json guest = Players::asking(studio, question);
    json other = Players::withAddress(studio, address);
    // A phone that has forgotten its sign-up: it needs a new guest.
    if (heardOfIt(guest)) Players::refuse("uuidQWUser");
    if (!other.is_null() && other["uuid"] != uuid) throw Refused{422, {{"message", "this player is known already"}}};
    if (Players::nameIsTaken(studio, pseudo, uuid)) throw Refused{409, {{"message", "this name is taken"}}};
    studio.data().rows("update users set email = ?, password = ? where uuid = ?", {address, hash, uuid});
    if (byNetwork) Players::link(studio, uuid, network);
    if (!pseudo.empty()) Players::rename(studio, uuid, pseudo);
    answer(reply, signedIn(studio, uuid, question));
  });
}

void signIn(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), user;
  if (textIn(question, "mode") == "rsnetwork") {
    json network = question.value("network", json());
    Players::checkNetwork(network);
    return studio.inOneGo([&] {
      json linked = Players::withNetwork(studio, network);
      // Nobody is sent elsewhere: the game offers to make an account.
      if (linked.is_null()) throw Refused{307, {{"message", "nobody has this identity"}}};
      answer(reply, signedIn(studio, linked["uuid"], question));
    });
  }
  studio.inOneGo([&] { user = Players::withAddress(studio, textIn(question, "email")); });
  if (user.is_null()) throw Refused{422, {{"errors", {{"email", "unknown"}}}}};
  signInWithPassword(studio, user, question, request, reply);
}

void changeContacts(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), profile = question.value("profile", json::object());
  question["uuidQWUser"] = request.matches[1];
  json user = Players::asking(studio, question);
  std::string uuid = user["uuid"], phone = textIn(question, "phone"), pseudo = textIn(profile, "pseudo");
  // Names that differ in an accent's capital alone were two once: both players keep theirs.
  if (json(pseudo) != Players::profileOf(studio, uuid)["pseudo"] && Players::nameIsTaken(studio, pseudo, uuid))
    throw Refused{409, {{"message", "this name is taken"}}};
  json other;
  if (!phone.empty())  // Most give none.
    other = studio.data().row("select uuid from users where phone = ? and phoneCode = ? and uuid != ?",
                              {phone, textIn(question, "phoneCode"), uuid});
  if (!other.is_null()) throw Refused{422, {{"errors", {{"phone", "taken"}}}}};
  for (std::string key : {"name", "firstname", "countryCode", "phoneCode", "phone", "city", "gender"})
    if (question.contains(key)) user[key] = textIn(question, key);
  studio.data().rows(
      "update users set name = ?, firstname = ?, countryCode = ?, phoneCode = ?, phone = ?, city = ?, gender = ?"
      " where uuid = ?",
      {user["name"], user["firstname"], user["countryCode"], user["phoneCode"], user["phone"], user["city"],
       user["gender"], uuid});
  Players::rename(studio, uuid, pseudo);
  if (json avatar = profile.value("avatar_id", json()); avatar.is_number_integer())
    studio.data().rows("update profiles set avatar_id = ? where user = ?", {avatar, uuid});
  answer(reply, Players::described(studio, user, textIn(question, "authTokenQW")));
}

void changeNetwork(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), network = question.value("network", json::object());
  question["uuidQWUser"] = request.matches[1];
  json user = Players::asking(studio, question);
  if (textIn(question, "operation") == "desync") {
    json ways = studio.data().row("select count(*) as count from networks where user = ?", {user["uuid"]});
    if (user["password"].is_null() && ways["count"] < 2) throw Refused{422, {{"message", "the only way in"}}};
    studio.data().rows("delete from networks where user = ? and provider = ?",
                       {user["uuid"], textIn(network, "provider")});
  } else {
    Players::checkNetwork(network);
    json linked = Players::withNetwork(studio, network);
    if (!linked.is_null() && linked["uuid"] != user["uuid"]) throw Refused{409, {{"message", "another player's"}}};
    Players::link(studio, user["uuid"], network);
  }
  answer(reply, json::object());
}

AT_START = Studio::add([](Studio& studio) {
  auto makeGuest = [&](const Request& request, Response& reply) {
    studio.limit(request, "guests");
    std::string uuid = newId();
    studio.data().rows("insert into users (uuid, countryCode) values (?, ?)",
                       {uuid, textIn(questionIn(request), "countryCode")});
    answer(reply, {{"uuidQWUser", uuid}, {"authTokenQW", Players::newTokenFor(studio, uuid, false)}});
  };
  studio.on("POST", accountRoutes + "/v3/users", makeGuest, false);  // Nothing is his yet.
  studio.on("PATCH", accountRoutes + "/v3/users/sync", [&](const Request& request, Response& reply) {
    json question = questionIn(request), user = Players::asking(studio, question);
    answer(reply, Players::described(studio, user, textIn(question, "authTokenQW")));
  });
  studio.onSlowly("PATCH", accountRoutes + "/v3/users/([\\w-]+)",
                  [&](const Request& request, Response& reply) { becomeKnown(studio, request, reply); });
  studio.onSlowly("POST", accountRoutes + "/v3/login",
                  [&](const Request& request, Response& reply) { signIn(studio, request, reply); });
  studio.on("PUT", accountRoutes + "/v3/users/([\\w-]+)",
            [&](const Request& request, Response& reply) { changeContacts(studio, request, reply); });
  studio.on("POST", accountRoutes + "/v3/users/([\\w-]+)/networks",
            [&](const Request& request, Response& reply) { changeNetwork(studio, request, reply); });
});

}  // namespace
