// What the studio gives to players: packs, which everybody gets until he has confirmed them, and gifts for one of them,
// until he has reported them once.
#include "studio/Players.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;

namespace {

AT_START = Database::table("create table if not exists packs (id integer, tag text primary key)") &&
           Database::table("create table if not exists packs_taken (user text, tag text, primary key (user, tag))") &&
           Database::table(
               "create table if not exists gifts (uid text primary key, user text, rewards text, state text default"
               " '')") &&
           Database::table("create index if not exists giftsOf on gifts (user)");

void givePacks(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), user = Players::asking(studio, question)["uuid"];
  std::set<std::string> confirmed;
  for (auto& one : question.value("packs", json::array())) confirmed.insert(textIn(one, "tag"));
  // There are few, however many he names: others wait meanwhile.
  for (auto& pack : studio.data().rows("select tag from packs"))
    if (confirmed.contains(pack["tag"]))
      studio.data().rows("insert or ignore into packs_taken (user, tag) values (?, ?)", {user, pack["tag"]});
  answer(reply, {{"packs", studio.data().rows("select id, tag from packs where tag not in"
                                              " (select tag from packs_taken where user = ?) order by rowid",
                                              {user})}});
}

void giveGifts(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), user = Players::asking(studio, question);
  if (user["email"].is_null()) throw Refused{422, {{"message", "guests get no gifts"}}};
  json heard = json::array(), waiting = json::array();
  for (auto& one : question.value("kdosync", json::array())) {
    std::string uid = textIn(one, "uidPaymentKdo"), state = textIn(one, "statutPaymentKdo");
    if (!state.empty())  // Else it would be given once more.
      studio.data().rows("update gifts set state = ? where uid = ? and user = ?", {state, uid, user["uuid"]});
    heard.push_back(uid);
  }
  for (auto& gift : studio.data().rows("select * from gifts where user = ? and state = ''", {user["uuid"]}))
    waiting.push_back({{"uidKdo", gift["uid"]}, {"rewards", json::parse(gift["rewards"].get<std::string>())}});
  answer(reply, {{"kdoBienSync", heard}, {"kdoARecevoir", waiting}});
}

AT_START = Studio::add([](Studio& studio) {
  studio.on("POST", "/api-zorarivoroz/public/receive-packs",
            [&](const Request& request, Response& reply) { givePacks(studio, request, reply); });
  studio.on("POST", "/payment-gateway/public/v3/kdosync",
            [&](const Request& request, Response& reply) { giveGifts(studio, request, reply); });
});

}  // namespace
