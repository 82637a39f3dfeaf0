// Copies of players' saves. Each player has one account here, opened with an address and a password that the game knows
// for all; the player's own token proves the rest. A copy has a name: who writes says which one he replaces, so nobody
// writes over a game that he hasn't seen. All its texts come and go together.
#include "studio/Players.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;

namespace {

AT_START = Database::table(
               "create table if not exists cloud (user text primary key, password text, username text,"
               " name text default '', copy text default '')") &&
           Database::table(
               "create table if not exists cloud_texts (user text, key text, value text, primary key (user, key))");

constexpr std::size_t mostTexts = 100;  // The game has five; others wait while they are written.

[[noreturn]] void fail(int status, const char* why) { throw Refused{status, {{"message", why}}}; }

// The asking player, who has the address that the question names.
json owner(Studio& studio, const json& question) {
  json user = Players::asking(studio, question);
  if (user["email"].is_null() || user["email"] != textIn(question, "email")) fail(403, "another player's address");
  return user;
}

json accountOf(Studio& studio, const json& question) {
  json account = studio.data().row("select * from cloud where user = ?", {owner(studio, question)["uuid"]});
  if (account.is_null()) fail(404, "no cloud account");
  return account;
}

json told(const json& account) {
  return {{"playerId", account["user"]}, {"userName", account[account["name"] == "" ? "username" : "name"]}};
}

void open(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), account;
  studio.inOneGo([&] { account = accountOf(studio, question); });
  if (!Players::fits(textIn(question, "password"), account["password"], studio.callerOf(request)))
    fail(403, "wrong password");
  answer(reply, told(account));
}

void createCloud(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request);
  std::string password = textIn(question, "password");
  if (password.size() < 6) fail(422, "the password is too short");
  studio.inOneGo([&] { owner(studio, question); });  // Nobody has others wait for a password that he can't set.
  std::string hash = Players::hashed(password, studio.callerOf(request));
  studio.inOneGo([&] {
    json user = owner(studio, question);
    if (!studio.data().row("select user from cloud where user = ?", {user["uuid"]}).is_null())
      fail(403, "there is an account");
    studio.limit(request, "saves", 2000);  // Only what is left here counts: others may share his address.
    studio.data().rows("insert into cloud (user, password, username) values (?, ?, ?)",
                       {user["uuid"], hash, textIn(question, "userName")});
    answer(reply, told(accountOf(studio, question)));
  });
}

// Many pay for each megabyte: who knows the copy that stands here gets its summary alone.
void read(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), account = accountOf(studio, question), texts = json::object();
  json known = question.value("known", json::array());
  bool knows = known.is_array() && std::find(known.begin(), known.end(), account["copy"]) != known.end();
  for (auto& one : studio.data().rows("select key, value from cloud_texts where user = ?", {account["user"]}))
    if (!knows || one["key"] == question.value("summary", json())) texts[one["key"].get<std::string>()] = one["value"];
  answer(reply, {{"copy", account["copy"]}, {"data", texts}});
}

void write(Studio& studio, const json& question, Response& reply) {
  json account = accountOf(studio, question);
  json texts = question.value("data", json()), replaces = question.value("replaces", json::array());
  std::string copy = textIn(question, "copy");
  bool whole = texts.is_object() && !texts.empty() && texts.size() <= mostTexts && !copy.empty() && replaces.is_array();
  if (!whole || std::any_of(texts.begin(), texts.end(), [](auto& text) { return !text.is_string(); }))
    fail(422, "not a whole copy");
  if (json(copy) != account["copy"] && std::find(replaces.begin(), replaces.end(), account["copy"]) == replaces.end())
    throw Refused{409, {{"copy", account["copy"]}}};
  auto& data = studio.data();
  data.rows("delete from cloud_texts where user = ?", {account["user"]});
  for (auto& [key, text] : texts.items())
    data.rows("insert into cloud_texts (user, key, value) values (?, ?, ?)", {account["user"], key, text});
  data.rows("update cloud set copy = ? where user = ?", {copy, account["user"]});
  answer(reply, {{"copy", copy}});
}

AT_START = Studio::add([](Studio& studio) {
  studio.onSlowly("POST", "/cloud/login",
                  [&](const Request& request, Response& reply) { open(studio, request, reply); });
  studio.onSlowly("POST", "/cloud/register",
                  [&](const Request& request, Response& reply) { createCloud(studio, request, reply); });
  studio.on("POST", "/cloud/name", [&](const Request& request, Response& reply) {
    json question = questionIn(request), account = accountOf(studio, question);
    studio.data().rows("update cloud set name = ? where user = ?", {textIn(question, "displayName"), account["user"]});
    answer(reply, json::object());
  });
  studio.on("POST", "/cloud/read", [&](const Request& request, Response& reply) { read(studio, request, reply); });
  // A question of this size takes time and memory to read, also one of nobody's. So they come one after the other, and
  // only those who save wait.
  studio.onSlowly("POST", "/cloud/write", [&](const Request& request, Response& reply) {
    static std::mutex turn;
    std::lock_guard lock(turn);
    json question = questionIn(request, 2 << 20);
    studio.inOneGo([&] { write(studio, question, reply); });
  });
});

}  // namespace
