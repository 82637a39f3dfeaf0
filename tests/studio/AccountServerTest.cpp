// The account, game-data and cloud servers, asked as the game asks them.
#include <httplib.h>

#include <atomic>
#include <chrono>
#include <nlohmann/json.hpp>
#include <thread>

#include "Testing.h"
#include "engine/Background.h"
#include "engine/file/Cipher.h"
#include "engine/file/Settings.h"
#include "engine/web/WebRequest.h"
#include "studio/Database.h"
#include "studio/Players.h"
#include "studio/Studio.h"

using nlohmann::json;

namespace {

struct AccountServerTest : testing::Test {
  Studio studio;
  int status = 0;

  // A newer version has opened the data, and added columns that this one doesn't know.
  AccountServerTest() {
    for (auto& table : studio.data().rows("select name from sqlite_master where type = 'table'"))
      studio.data().rows("alter table " + table["name"].get<std::string>() + " add column later text default ''");
  }

  json ask(std::string method, std::string path, const json& question) {
    auto request = make<WebRequest>(method, studio.address() + path);
    request->body = question.dump();
    request->send();
    Background::wait();
    status = request->status;
    return json::parse(request->reply, nullptr, false);
  }
  json account(std::string method, std::string path, const json& question) {
    return ask(method, "/api-zorarivoroz/public" + path, question);
  }
  static json by(json player, const json& rest) {
    json question = {{"uuidQWUser", player["uuidQWUser"]},
                     {"authTokenQW", player.contains("authToken") ? player["authToken"] : player["authTokenQW"]}};
    question.update(rest);
    return question;
  }
  json guest() { return account("POST", "/v3/users", {{"countryCode", "FR"}}); }
  json known(std::string email, std::string pseudo) {
    json player = guest();
    return account("PATCH", "/v3/users/" + player["uuidQWUser"].get<std::string>(),
                   by(player, {{"mode", "email"}, {"email", email}, {"password", "secret1"}, {"pseudo", pseudo}}));
  }
  // Ada, or who pretends to be her; from any thread. He says that he is somebody else each time, which only a proxy may
  // say of its callers.
  int signIn(std::string caller, std::string password) {
    httplib::Client phone(studio.address());
    phone.set_interface(caller);
    phone.set_read_timeout(60);  // On a busy machine a password is looked at for long.
    json login = {{"mode", "email"}, {"email", "ada@selvane.example"}, {"password", password}};
    httplib::Headers pretence{{"X-Forwarded-For", "10.0.0." + std::to_string(++named)}};
    auto reply = phone.Post("/api-zorarivoroz/public/v3/login", pretence, login.dump(), "application/json");
    return reply ? reply->status : 0;
  }
  std::atomic<int> named = 0;
};

json identity(std::string id, std::string email) {
  return {{"provider", "google"},
          {"id", id},
          {"email", email},
          {"name", "Ada"},
          {"token", Cipher::sha256("google|" + id + "|" + email + "|" + Settings::text("networks.seal"))}};
}

}  // namespace

TEST_F(AccountServerTest, AGuestBecomesKnownAndSignsInElsewhere) {
  json ada = known("ada@selvane.example", "Ada");
  ASSERT_EQ(status, 200) << ada;
  EXPECT_EQ(ada["premierLoginService"], true);
  for (auto key : {"uuidQWUser", "authToken", "email", "name", "firstname", "countryCode", "phoneCode", "phone"})
    EXPECT_TRUE(ada["user"][key].is_string()) << key;
  json again = known("ADA@selvane.example", "Ada");
  EXPECT_EQ(again["user"]["uuidQWUser"], ada["user"]["uuidQWUser"]) << "the address was known, and the password right";
  EXPECT_EQ(again["premierLoginService"], true) << "the game may never have seen the first answer";
  account("PATCH", "/v3/users/sync", by(ada["user"], json::object()));
  EXPECT_EQ(status, 200) << "a new token leaves the others valid";

  json login = {{"mode", "email"}, {"email", "ada@selvane.example"}, {"password", "secret1"}, {"uuidQWUser", "gone"}};
  EXPECT_EQ(account("POST", "/v3/login", login)["premierLoginService"], false);
  login["password"] = "wrong";
  double waited = 0;
  for (int guess = 0; guess < 6; ++guess) {
    auto start = std::chrono::steady_clock::now();
    account("POST", "/v3/login", login);
    EXPECT_EQ(status, 400);
    waited = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  }
  EXPECT_GT(waited, 0.4) << "whoever guesses waits longer each time";
  login["email"] = "eve@selvane.example";
  EXPECT_TRUE(account("POST", "/v3/login", login).dump().find("email") != std::string::npos);
  EXPECT_EQ(status, 422);
  known("bob@selvane.example", "ada");
  EXPECT_EQ(status, 409) << "one name, one player";
  known("eleonore@selvane.example", "Éléonore"), known("bob@selvane.example", "éléonore");
  EXPECT_EQ(status, 409) << "whatever the capitals";
  known("bob@selvane.example", std::string(300, 'b'));
  EXPECT_EQ(status, 422) << "others see it in rankings";
  account("POST", "/v3/login", "nonsense");
  EXPECT_EQ(status, 422);

  json text = studio.data().rows("select * from users, tokens");
  EXPECT_EQ(text.dump().find("secret1"), std::string::npos);
  EXPECT_EQ(text.dump().find(ada["user"]["authToken"].get<std::string>()), std::string::npos);
}

// One phone writes "é" as one letter, another one as an "e" with an accent behind it.
TEST_F(AccountServerTest, APasswordWithAccentsIsRightFromEveryPhone) {
  known("ada@selvane.example", "Ada");
  const std::string asTyped = "0123456789abcdef0123456789abcdef$0ib9jpYCz1vUGBxoE5I0nf/HL2GJO24JyIEgN6S5Bj0=";
  for (auto& kept : {asTyped, Players::hashed("e\u0301te\u0301 2025", "a letter's page")}) {
    studio.data().rows("update users set password = ?", {kept});
    for (auto password : {"e\u0301te\u0301 2025", "été 2025", "ete 2025"}) {
      account("POST", "/v3/login", {{"mode", "email"}, {"email", "ada@selvane.example"}, {"password", password}});
      EXPECT_EQ(status == 200, password != std::string("ete 2025")) << password;
    }
  }
}

// Two players had these names before capitals of accents counted.
TEST_F(AccountServerTest, WhoHasANameKeepsIt) {
  json one = known("one@selvane.example", "Élodie")["user"], two = known("two@selvane.example", "Ada")["user"];
  studio.data().rows("update profiles set pseudo = 'élodie' where user = ?", {two["uuidQWUser"]});
  for (auto& [player, name] : {std::pair(one, "Élodie"), {two, "élodie"}}) {
    account("PUT", "/v3/users/" + player["uuidQWUser"].get<std::string>(),
            by(player, {{"phone", ""}, {"profile", {{"pseudo", name}}}}));
    EXPECT_EQ(status, 200) << "he changes something else";
  }
}

TEST_F(AccountServerTest, WhoGuessesAPasswordDoesNotKeepItsOwnerOut) {
  known("ada@selvane.example", "Ada");
  std::atomic<int> turnedAway = 0;
  std::atomic<bool> enough = false;
  std::vector<std::thread> guessers;
  for (int i = 0; i < 4; ++i)
    guessers.emplace_back([&] {
      while (!enough) turnedAway += signIn("127.0.0.2", "guessed") == 429;
    });
  while (turnedAway < 20) std::this_thread::yield();
  for (int evening = 0; evening < 5; ++evening) EXPECT_EQ(signIn("127.0.0.1", "secret1"), 200);
  enough = true;
  for (auto& one : guessers) one.join();
}

TEST(StudioCallers, WhoHasManyPasswordsLookedAtWaitsForHimself) {
  std::atomic<int> done = 0;
  std::vector<std::thread> crowd;
  for (int i = 0; i < 24; ++i)
    crowd.emplace_back([&, i] {
      Players::hashed("guessed", i % 2 ? "10.0.0.1" : "10.0.0.2");
      ++done;
    });
  int before = done;
  Players::hashed("secret1", "10.0.0.3");
  EXPECT_LT(done - before, 12);
  for (auto& one : crowd) one.join();
}

TEST(StudioCallers, OnlyItsOwnProxyNamesThem) {
  Settings::change("studio.proxy", "10.0.0.1");
  Studio studio;
  Settings::change("studio.proxy", "");
  auto caller = [&](std::string from, std::string named) {
    httplib::Request request;
    request.remote_addr = from;
    if (!named.empty()) request.headers.emplace("X-Forwarded-For", named);
    return studio.callerOf(request);
  };
  EXPECT_EQ(caller("10.0.0.9", "1.1.1.1"), "10.0.0.9");
  EXPECT_EQ(caller("10.0.0.1", ""), "10.0.0.1");
  EXPECT_EQ(caller("10.0.0.1", "2.2.2.2"), "2.2.2.2");
  EXPECT_EQ(caller("10.0.0.1", "3.3.3.3, 2.2.2.2"), "2.2.2.2") << "the others are the caller's own words";
  EXPECT_EQ(caller("10.0.0.1", "2001:db8:1:2:3::4"), caller("10.0.0.1", "2001:db8:1:2::5")) << "he has them all";
}

TEST_F(AccountServerTest, ANewPasswordShutsOutWhoIsJustSigningIn) {
  known("ada@selvane.example", "Ada");
  int said = 0;
  std::thread thief([&] { said = signIn("127.0.0.1", "secret1"); });
  std::this_thread::sleep_for(std::chrono::milliseconds(20));  // His password is being looked at.
  studio.inOneGo([&] { studio.data().rows("update users set password = 'another'"); });
  thief.join();
  EXPECT_EQ(said, 400);
}

TEST_F(AccountServerTest, WhoNeverHeardTheAnswerMayGiveAnotherAddress) {
  json player = guest();
  auto create = [&](const char* email, const char* password) {
    return account("PATCH", "/v3/users/" + player["uuidQWUser"].get<std::string>(),
                   by(player, {{"mode", "email"}, {"email", email}, {"password", password}, {"pseudo", "Ada"}}));
  };
  create("ada@selvane.exmaple", "secret1");
  create("ada@selvane.example", "secret1");
  EXPECT_EQ(status, 200) << "the first answer was lost";
  json ada = create("ada@selvane.example", "secret2");
  EXPECT_EQ(status, 200);
  account("PATCH", "/v3/users/sync", by(ada["user"], json::object()));
  EXPECT_EQ(status, 200);
  create("eve@selvane.example", "secret3");
  EXPECT_EQ(status, 401) << "from now on the address is his, and he is no guest any more";
  account("POST", "/v3/login", {{"mode", "email"}, {"email", "ada@selvane.example"}, {"password", "secret2"}});
  EXPECT_EQ(status, 200);
}

TEST_F(AccountServerTest, RefusalsNameWhatIsWrong) {
  json player = guest(), other = guest();
  auto refused = [&](std::string server, std::string path, json question) {
    json reply = ask("PATCH", server + path, question);
    return status == 401 ? reply["errors"].begin().key() : "status " + std::to_string(status);
  };
  std::string game = "/api-drell/public", users = "/v3/users/sync", phones = "/v3/devices-sessions/sync";
  EXPECT_EQ(refused("/api-zorarivoroz/public", users, {{"uuidQWUser", "x"}}), "uuidQWUser");
  for (json token : {json("x"), other["authTokenQW"]})
    EXPECT_EQ(refused("/api-zorarivoroz/public", users, by(player, {{"authTokenQW", token}})), "authTokenQW");
  EXPECT_EQ(refused(game, users, by(player, {{"uidProfileService", "x"}})), "uidProfileService");
  json others = ask("POST", game + "/v3/devices-sessions", by(other, json::object()));
  for (json phone : {json("x"), others["uidDeviceSession"]})
    EXPECT_EQ(refused(game, phones, by(player, {{"uidDeviceSession", phone}, {"active", false}})), "uidDeviceSession");

  json one = ask("POST", game + "/v3/devices-sessions", by(player, {{"deviceModel", "Old"}, {"deviceOS", "android"}}));
  json two = ask("POST", game + "/v3/devices-sessions", by(player, {{"deviceModel", "New"}, {"deviceOS", "ios"}}));
  json still = by(player, {{"uidDeviceSession", one["uidDeviceSession"]}, {"active", true}}), start = still;
  start["active"] = false;
  EXPECT_EQ(ask("PATCH", game + phones, still), (json{{"deviceModel", "New"}, {"deviceOs", "ios"}}));
  EXPECT_EQ(status, 409);
  ask("PATCH", game + phones, start);
  EXPECT_EQ(status, 200) << "who starts takes over";
  ask("PATCH", game + phones, still);
  EXPECT_EQ(status, 200);
}

TEST_F(AccountServerTest, OtherNetworksOpenOnlyTheirOwnAccounts) {
  json google = {{"mode", "rsnetwork"}, {"network", identity("7", "zoe@selvane.example")}}, forged = google;
  account("POST", "/v3/login", google);
  EXPECT_EQ(status, 307);
  json player = guest();
  std::string path = "/v3/users/" + player["uuidQWUser"].get<std::string>();
  json zoe = account("PATCH", path, by(player, google))["user"];
  EXPECT_EQ(zoe["email"], "zoe@selvane.example");
  EXPECT_EQ(zoe["networks"][0]["google"]["id_user"], "7");
  EXPECT_EQ(account("POST", "/v3/login", google)["user"]["uuidQWUser"], zoe["uuidQWUser"]);
  forged["network"]["email"] = "ada@selvane.example";
  account("POST", "/v3/login", forged);
  EXPECT_EQ(status, 422);
  account("POST", path + "/networks", by(zoe, {{"operation", "desync"}, {"network", google["network"]}}));
  EXPECT_EQ(status, 422) << "the only way in";
  json ada = known("ada@selvane.example", "")["user"];
  account("POST", "/v3/users/" + ada["uuidQWUser"].get<std::string>() + "/networks",
          by(ada, {{"operation", "sync"}, {"network", google["network"]}}));
  EXPECT_EQ(status, 409);
}

TEST_F(AccountServerTest, ALetterOpensAnAccountOnce) {
  json ada = known("ada@selvane.example", "Ada")["user"];
  for (auto address : {"ada@selvane.example", "nobody@selvane.example"}) {
    account("POST", "/reset/password", {{"email", address}, {"locale", "fr"}});
    EXPECT_EQ(status, 200);
  }
  json letters = studio.data().rows("select * from letters");
  ASSERT_EQ(letters.size(), 1u);
  std::string link = letters[0]["link"];
  for (int expected : {200, 410}) {
    auto request = make<WebRequest>("POST", studio.address() + "/letters/password");
    request->form = {{"key", link.substr(link.rfind('=') + 1), ""}, {"password", "another", ""}};
    request->send();
    Background::wait();
    EXPECT_EQ(request->status, expected);
  }
  account("POST", "/v3/login", {{"mode", "email"}, {"email", "ada@selvane.example"}, {"password", "another"}});
  EXPECT_EQ(status, 200);
  json refused =
      account("PATCH", "/v3/users/sync", by(ada, json::object()));  // Whoever was signed in before is no more.
  EXPECT_EQ(status, 401);
  EXPECT_TRUE(refused["errors"].contains("authTokenQW"));
  for (int i = 0; i < 5; ++i) {
    account("POST", "/reset/password", {{"email", "ada@selvane.example"}});
    EXPECT_EQ(status, 200) << "who asks learns nothing";
  }
  EXPECT_EQ(studio.data().rows("select * from letters").size(), 4u) << "nobody is written to without end";
  auto stranger = make<WebRequest>("GET", studio.address() + "/letters");
  stranger->headers = {{"X-Forwarded-For", "1.1.1.1"}};
  stranger->send();
  Background::wait();
  EXPECT_EQ(stranger->status, 404) << "he would read the links of all";
}

TEST_F(AccountServerTest, NobodyWritesOverACopyThatHeHasNotSeen) {
  json ada = known("ada@selvane.example", "Ada")["user"], eve = known("eve@selvane.example", "Eve")["user"];
  auto cloud = [&](std::string call, json player, json rest) {
    rest.update({{"email", "ada@selvane.example"}, {"password", "shared password"}});
    return ask("POST", "/cloud/" + call, by(player, rest));
  };
  cloud("login", ada, json::object());
  EXPECT_EQ(status, 404);
  cloud("register", ada, {{"userName", "ada1"}});
  EXPECT_EQ(cloud("login", ada, json::object())["userName"], "ada1");
  EXPECT_EQ(cloud("read", ada, json::object()), (json{{"copy", ""}, {"data", json::object()}}));
  cloud("read", eve, json::object());
  EXPECT_EQ(status, 403) << "the password that all share opens nobody else's games";

  auto write = [&](std::string copy, json replaces, json texts) {
    return cloud("write", ada, {{"copy", copy}, {"replaces", replaces}, {"data", texts}});
  };
  write("1", {""}, {{"a", "1"}, {"b", "1"}});
  EXPECT_EQ(write("2", {""}, {{"a", "2"}})["copy"], "1");
  EXPECT_EQ(status, 409);
  write("1", {""}, {{"a", "1"}, {"b", "1"}});
  EXPECT_EQ(status, 200) << "sent again, since the first answer was lost";
  write("3", {"1"}, {{"a", 3}});
  EXPECT_EQ(status, 422);
  EXPECT_EQ(cloud("read", ada, json::object()), (json{{"copy", "1"}, {"data", {{"a", "1"}, {"b", "1"}}}}));
  json knowing = {{"known", {"0", "1"}}, {"summary", "b"}};
  EXPECT_EQ(cloud("read", ada, knowing), (json{{"copy", "1"}, {"data", {{"b", "1"}}}})) << "the rest is on her phone";
  write("3", {"1"}, {{"a", "3"}});
  EXPECT_EQ(cloud("read", ada, knowing), (json{{"copy", "3"}, {"data", {{"a", "3"}}}}));
  EXPECT_EQ(cloud("read", ada, json::object()), (json{{"copy", "3"}, {"data", {{"a", "3"}}}}));
}

TEST_F(AccountServerTest, AGiftIsItsPlayersAlone) {
  json ada = known("ada@selvane.example", "Ada")["user"], eve = known("eve@selvane.example", "Eve")["user"];
  studio.data().rows("insert into gifts (uid, user, rewards) values ('1', ?, '[]')", {ada["uuidQWUser"]});
  auto waiting = [&](json player, json told) {
    return ask("POST", "/payment-gateway/public/v3/kdosync", by(player, {{"kdosync", told}}))["kdoARecevoir"].size();
  };
  json taken = {{{"uidPaymentKdo", "1"}, {"statutPaymentKdo", "recupéré"}}};
  EXPECT_EQ(waiting(eve, taken), 0u);
  EXPECT_EQ(waiting(ada, json::array()), 1u) << "nobody else can say that she has it";
  EXPECT_EQ(waiting(ada, taken), 0u);
  taken[0]["statutPaymentKdo"] = "";
  EXPECT_EQ(waiting(ada, taken), 0u) << "what she had once isn't given again";
}
