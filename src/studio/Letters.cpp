// The letter box: mails that the studio would send. Open /letters in a browser. The link in a letter about a password
// works once, for an hour; then the letter goes, too. Nobody has more than three that work.
#include <ctime>

#include "engine/file/Cipher.h"
#include "studio/Players.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;

namespace {

AT_START = Database::table(
               "create table if not exists letters (id integer primary key, date integer, recipient text, subject"
               " text, link text)") &&
           Database::table("create table if not exists resets (hash text primary key, user text, until integer)");

constexpr int anHour = 3600;

std::string escaped(const std::string& text) {
  std::string safe;
  for (char c : text) safe += c == '<' ? "&lt;" : c == '&' ? "&amp;" : c == '"' ? "&quot;" : std::string(1, c);
  return safe;
}

// The pages speak the language of the letter.
const char* inFrench(const Request& request, const char* french, const char* english) {
  return request.get_param_value("locale") == "fr" ? french : english;
}

void setPassword(Studio& studio, const Request& request, Response& reply) {
  std::string password = request.get_param_value("password");
  if (password.size() < 6 || password.size() > 255)  // A sign-in takes no longer one.
    return answerPage(reply,
                      inFrench(request, "Il faut de 6 à 255 caractères. <a href='javascript:history.back()'>Retour</a>",
                               "Between 6 and 255 characters. <a href='javascript:history.back()'>Back</a>"));
  std::string key = Cipher::sha256(request.get_param_value("key"));
  json reset;
  auto isKnown = [&] {
    reset = studio.data().row("select * from resets where hash = ? and until > ?", {key, std::time(nullptr)});
    if (!reset.is_null()) return true;
    reply.status = 410;
    answerPage(reply, inFrench(request, "Ce lien a déjà servi, ou il est trop vieux.",
                               "This link has been used, or is too old."));
    return false;
  };
  // First of all: to hash a password takes long, and those who sign in wait for their turn.
  studio.inOneGo(isKnown);
  if (reset.is_null()) return;
  std::string hash = Players::hashed(password, studio.callerOf(request));
  studio.inOneGo([&] {
    if (!isKnown()) return;
    auto& data = studio.data();
    data.rows("delete from resets where user = ?", {reset["user"]});
    data.rows("update users set password = ? where uuid = ?", {hash, reset["user"]});
    data.rows("delete from tokens where user = ?",
              {reset["user"]});  // Whoever else is signed in has to prove it again.
    answerPage(reply, inFrench(request, "C'est fait. Retour au jeu !", "Done. Back to the game!"));
  });
}

}  // namespace

void Players::writeAboutPassword(Studio& studio, const std::string& address, bool french) {
  json user = withAddress(studio, address);
  if (user.is_null()) return;
  std::time_t now = std::time(nullptr);
  // Also what a clock that went wrong has dated for later.
  studio.data().rows("delete from resets where until not between ? and ?", {now + 1, now + anHour});
  studio.data().rows("delete from letters where date not between ? and ?", {now - anHour + 1, now});
  json links = studio.data().row("select count(*) as count from resets where user = ?", {user["uuid"]});
  if (links["count"] >= 3) return;  // Else anybody could have him written to without end.
  std::string key = newToken();
  studio.data().rows("insert into resets (hash, user, until) values (?, ?, ?)",
                     {Cipher::sha256(key), user["uuid"], now + anHour});
  studio.data().rows("insert into letters (date, recipient, subject, link) values (?, ?, ?, ?)",
                     {now, user["email"], french ? "Ton nouveau mot de passe" : "Your new password",
                      studio.publicAddress() + "/letters/password?locale=" + (french ? "fr" : "en") + "&key=" + key});
}

AT_START = Studio::add([](Studio& studio) {
  // The same answer for all: nobody learns here who has an account.
  studio.on("POST", "/api-zorarivoroz/public/reset/password", [&](const Request& request, Response& reply) {
    json question = questionIn(request);
    Players::writeAboutPassword(studio, textIn(question, "email"), textIn(question, "locale") == "fr");
    answer(reply, json::object());
  });
  studio.on("GET", "/letters", [&](const Request& request, Response& reply) {
    mustSitHere(request);  // Their links open all accounts.
    std::string all = "<h1>Letters</h1>";
    for (auto& one : studio.data().rows("select * from letters order by id desc limit 50"))
      all += "<p>" + escaped(one["recipient"]) + ": <a href='" + escaped(one["link"]) + "'>" + escaped(one["subject"]) +
             "</a>";
    answerPage(reply, all);
  });
  studio.on("GET", "/letters/password", [](const Request& request, Response& reply) {
    std::string hidden;
    for (auto name : {"key", "locale"})
      hidden +=
          std::string("<input type=hidden name=") + name + " value=\"" + escaped(request.get_param_value(name)) + "\">";
    answerPage(reply, std::string("<h1>") + inFrench(request, "Ton nouveau mot de passe", "Your new password") +
                          "</h1><form method=post>" + hidden +
                          "<input type=password name=password autofocus> <button>OK</button></form>");
  });
  studio.onSlowly("POST", "/letters/password",
                  [&](const Request& request, Response& reply) { setPassword(studio, request, reply); });
});
