// The account server as the older client knows it, for developers who try that client's windows by hand. Its accounts
// are those of today, under a number: who has one from the newer client is known here, but new to this one. The setting
// "studio.olderAccounts" opens these routes, and only to who sits at this machine: that client often proves nothing.
#include <ctime>

#include "engine/file/Cipher.h"
#include "engine/file/Settings.h"
#include "studio/Players.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;

namespace {

// `plays`: has signed in to this game. `told` is what his phone heard last, `changed` since when that is so.
AT_START = Database::table(
    "create table if not exists older_accounts (id integer primary key, user text unique, device text default '',"
    " plays integer default 0, cloud text default '', progress text default '', told text default '',"
    " changed integer default 0)");

// The user's row, with what the older client knows of him.
json numbered(Studio& studio, const json& user) {
  auto& data = studio.data();
  data.rows("insert or ignore into older_accounts (user) values (?)", {user["uuid"]});
  return data.row("select users.*, older.* from users join older_accounts as older on uuid = user where uuid = ?",
                  {user["uuid"]});
}
json withNumber(Studio& studio, const json& id) {
  json known = studio.data().row("select users.* from users join older_accounts on uuid = user where id = ?", {id});
  return known.is_null() ? known : numbered(studio, known);
}

// Who plays on that device without an address; null when nobody does. No device is nobody's, also where an account came
// without naming one.
json guestOn(Studio& studio, const std::string& device) {
  if (device.empty()) return nullptr;
  return studio.data().row(
      "select users.*, older.* from users join older_accounts as older on uuid = user"
      " where device = ? and email is null order by id desc limit 1",
      {device});
}
json newGuestOn(Studio& studio, const Request& request, const std::string& device) {
  if (device.empty()) throw Refused{422, {{"message", "no device"}}};
  studio.limit(request, "guests");
  std::string uuid = newId();
  studio.data().rows("insert into users (uuid) values (?)", {uuid});
  studio.data().rows("insert into older_accounts (user, device) values (?, ?)", {uuid, device});
  return guestOn(studio, device);
}
json someGuestOn(Studio& studio, const Request& request, const std::string& device) {
  json known = guestOn(studio, device);
  return known.is_null() ? newGuestOn(studio, request, device) : known;
}

json services(Studio& studio) {
  return {{{"id", 1},
           {"name", "Selvane"},
           {"tag", "vkmjwwqvglogwwqgwqtgp"},
           {"logo", studio.address() + "/pictures/logos/app.png"}}};
}

// As the phone that asks keeps it. What others may change counts as news.
json described(Studio& studio, const json& user, const std::string& device) {
  bool known = !user["email"].is_null();
  int filled = 0;
  for (auto key : {"email", "name", "firstname", "phone", "city"}) filled += !user[key].is_null() && user[key] != "";
  json told = {{"id", user["id"]},
               {"email", known ? user["email"] : ""},
               {"name", user["name"]},
               {"firstname", user["firstname"]},
               {"phone", user["phone"]},
               {"address", user["city"]},
               {"living_country", user["countryCode"]},
               {"pseudo", Players::profileOf(studio, user["uuid"])["pseudo"]},
               {"avatar", known ? studio.address() + "/pictures/avatars/vedov.png" : ""},
               {"profil_complete", filled * 20},
               {"password_register", !user["password"].is_null()},
               {"service_products", known ? services(studio) : json::array()},
               {"onlineSaveEmail", user["cloud"]},
               {"isConnected", known},
               {"ghostSend", true}};
  if (std::string now = Cipher::sha256(told.dump()); user["told"] != now)
    studio.data().rows("update older_accounts set told = ?, changed = ? where id = ?",
                       {now, std::time(nullptr), user["id"]});
  told.update({{"device_id", device}, {"ghost", device}, {"confirmedAccount", user["plays"] == 1}});
  return told;
}

json signedIn(Studio& studio, const json& user, const std::string& device) {
  return {{"user", described(studio, user, device)},
          {"access_token", Players::newTokenFor(studio, user["uuid"], false)}};
}

// On this device from now on. 201: new everywhere, 202: new to this game, 200: known.
void welcome(Studio& studio, const json& known, const std::string& device, bool isNew, Response& reply) {
  json user = numbered(studio, known);
  studio.data().rows("update older_accounts set device = ?, plays = 1 where id = ?", {device, user["id"]});
  answer(reply, signedIn(studio, user, device), isNew ? 201 : user["plays"] == 1 ? 200 : 202);
}

// The guest on that device gets an address.
json becomesKnown(Studio& studio, const Request& request, const std::string& device, const std::string& address) {
  if (address.find('@') == address.npos) throw Refused{422, {{"message", "no address"}}};
  json guest = someGuestOn(studio, request, device);
  studio.data().rows("update users set email = ? where uuid = ?", {address, guest["uuid"]});
  return Players::withAddress(studio, address);
}

[[noreturn]] void refuseKnown(Studio& studio) {
  throw Refused{409, {{"avatar", studio.address() + "/pictures/avatars/vedov.png"}, {"services", services(studio)}}};
}

bool hasToken(Studio& studio, const json& user, const json& question) {
  return !studio.data()
              .row("select hash from tokens where hash = ? and user = ?",
                   {Cipher::sha256(textIn(question, "access_token")), user["uuid"]})
              .is_null();
}

// --- Version 2 ---

void comeByNetwork(Studio& studio, const Request& request, const json& question, Response& reply) {
  json network = question.value("data_rs", json());
  std::string device = textIn(question, "device_id"), address = textIn(network, "email");
  Players::checkNetwork(network);
  json linked = Players::withNetwork(studio, network);
  if (!linked.is_null()) return welcome(studio, linked, device, false, reply);
  if (!Players::withAddress(studio, address).is_null()) throw Refused{401, {{"message", "known with a password"}}};
  json made = becomesKnown(studio, request, device, address);
  Players::link(studio, made["uuid"], network);
  welcome(studio, made, device, true, reply);
}

// The password is looked at outside of the other questions' turn: it takes long.
json provenIn(Studio& studio, const Request& request, const json& question) {
  json user;
  studio.inOneGo([&] { user = Players::withAddress(studio, textIn(question, "email")); });
  if (user.is_null()) throw Refused{404, {{"message", "nobody has this address"}}};
  if (!Players::knowsPassword(user, textIn(question, "password"), studio.callerOf(request)))
    throw Refused{401, {{"message", "wrong password"}}};
  return user;
}

void newGuest(Studio& studio, const Request& request, Response& reply) {
  std::string device = textIn(questionIn(request), "device_id");
  answer(reply, signedIn(studio, someGuestOn(studio, request, device), device), 201);
}

void login(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request);
  if (textIn(question, "email").empty())
    return studio.inOneGo([&] { comeByNetwork(studio, request, question, reply); });
  json user = provenIn(studio, request, question);
  studio.inOneGo([&] { welcome(studio, user, textIn(question, "device_id"), false, reply); });
}

void create(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request);
  std::string address = textIn(question, "email"), device = textIn(question, "device_id");
  if (!textIn(question.value("data_rs", json()), "token").empty())
    return comeByNetwork(studio, request, question, reply);
  json known = Players::withAddress(studio, address);
  if (!known.is_null() && !hasToken(studio, known, question)) refuseKnown(studio);
  if (!known.is_null()) return welcome(studio, known, device, false, reply);
  welcome(studio, becomesKnown(studio, request, device, address), device, true, reply);
  Players::writeAboutPassword(studio, address, textIn(question, "local") == "fr");  // Nobody has asked for one yet.
}

void check(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), user = withNumber(studio, question.value("user_id", json()));
  if (user.is_null()) throw Refused{404, {{"message", "nobody has this number"}}};
  described(studio, user, "");
  json changed = withNumber(studio, user["id"])["changed"];
  reply.status = question.value("last_sync_at", 0LL) < changed.get<std::int64_t>() ? 205 : 204;
}

// A guest is who holds his device; an account wants its token.
void tell(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), user = withNumber(studio, std::stoi(request.matches[1]));
  std::string device = textIn(question, "device_id");
  if (user.is_null()) throw Refused{451, {{"message", "nobody has this number"}}};
  if (hasToken(studio, user, question)) return answer(reply, {{"user", described(studio, user, device)}});
  if (!user["email"].is_null() || device.empty() || user["device"] != device)
    throw Refused{451, {{"message", "somebody else"}}};
  answer(reply, signedIn(studio, user, device));
}

void writeTo(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request);
  std::string address = textIn(question, "email");
  if (Players::withAddress(studio, address).is_null()) throw Refused{404, {{"message", "nobody has this address"}}};
  Players::writeAboutPassword(studio, address, textIn(question, "locale") == "fr");
  answer(reply, json::object(), 202);
}

// --- Before it ---

void firstGuest(Studio& studio, const Request& request, Response& reply) {
  std::string device = request.get_param_value("ghost");
  json known = guestOn(studio, device);
  bool isNew = known.is_null();
  if (isNew) known = newGuestOn(studio, request, device);
  answer(reply, {{"user", described(studio, known, device)}}, isNew ? 200 : 202);
}

void firstUpdate(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), data = question.value("data", json::object());
  std::string address = textIn(data, "email"), device = textIn(question, "ghost");
  json known = Players::withAddress(studio, address);
  if (known.is_null()) {
    known = becomesKnown(studio, request, device, address);
    Players::writeAboutPassword(studio, address, false);
  } else {
    json user = numbered(studio, known);
    if (user["id"].dump() != textIn(data, "qw_id") || user["device"] != device) refuseKnown(studio);
  }
  if (std::string name = textIn(data, "name"); !name.empty())
    studio.data().rows("update users set name = ? where uuid = ?", {name, known["uuid"]});
  welcome(studio, known, device, false, reply);
  reply.status = 200;
}

void firstLogin(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), user = provenIn(studio, request, question);
  studio.inOneGo([&] { welcome(studio, user, textIn(question, "ghost"), false, reply); });
  reply.status = 200;
}

// One about a forgotten password is today's.
void firstLetter(Studio& studio, const Request& request, Response& reply) {
  Players::writeAboutPassword(studio, textIn(questionIn(request), "email"), false);
  answer(reply, json::object());
}

// --- The game's own server: progress, events, the address of the cloud save ---

void keepProgress(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request, 1 << 20);
  studio.data().rows("update older_accounts set progress = ? where id = ?",
                     {question.dump(), question.value("user_id", 0)});
  answer(reply, {{"message", "kept"}});
}

void keepAddress(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), user = withNumber(studio, std::stoi(request.matches[1]));
  if (user.is_null()) throw Refused{404, {{"message", "nobody has this number"}}};
  studio.data().rows("update older_accounts set cloud = ? where id = ?", {textIn(question, "email"), user["id"]});
  answer(reply, json::object(), 202);
}

void tellAddress(Studio& studio, const Request& request, Response& reply) {
  json user = withNumber(studio, std::stoi(request.matches[1]));
  answer(reply, {{"email_save", user.is_null() ? "" : user["cloud"]}});
}

// Where only the code counts.
void hear(Studio&, const Request&, Response& reply) { answer(reply, json::object()); }

AT_START = Studio::add([](Studio& studio) {
  if (!Settings::flag("studio.olderAccounts")) return;
  using Answering = void (*)(Studio&, const Request&, Response&);
  auto here = [&studio](Answering answering) {
    return [&studio, answering](const Request& request, Response& reply) {
      mustSitHere(request);
      answering(studio, request, reply);
    };
  };
  const std::string accounts = "/api-zorarivoroz/public", game = "/api-(?:drell|games)/public", number = "([0-9]{1,9})";
  studio.on("GET", accounts, here(hear));
  studio.on("POST", accounts + "/v2/user/create-ghost", here(newGuest));
  studio.on("POST", accounts + "/v2/user/check", here(check));
  studio.on("POST", accounts + "/v2/user/" + number, here(tell));
  studio.on("PUT", accounts + "/v2/user/" + number, here(create));
  studio.on("POST", accounts + "/v2/(?:reset/password|profile/complete)", here(writeTo));
  studio.onSlowly("POST", accounts + "/v2/login", here(login));
  studio.on("POST", accounts + "/user", here(firstGuest));
  studio.on("PUT", accounts + "/user", here(firstUpdate));
  studio.on("POST", accounts + "/complete-data", here(firstLetter));
  studio.onSlowly("POST", accounts + "/login", here(firstLogin));
  studio.on("PUT", game + "/sync_progression", here(keepProgress));
  studio.on("GET", game + "/user/" + number + "/get-email-save", here(tellAddress));
  studio.on("POST", game + "/user/" + number + "/save-email", here(keepAddress));
  studio.on("POST", game + "/record-event/.+", here(hear));
});

}  // namespace
