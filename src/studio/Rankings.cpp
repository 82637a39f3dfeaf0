// The rankings of the bosses. Each player has one value in each, his highest; of equals the earlier stands first.
// Others see the name that he chose and nothing else of him.
//
// How many stand above somebody is told by counts for ranges of values: only his own range is counted one by one.
#include "engine/file/Assets.h"
#include "studio/Players.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;

namespace {

constexpr int rangeWidth = 50, mostRows = 100;

// Who comes later with the same value has a lower turn, so that rows stand in order by value and turn.
AT_START = Database::table(
               "create table if not exists rankings (name text, value integer, turn integer, user text,"
               " primary key (name, value, turn), unique (name, user)) without rowid") &&
           Database::table(
               "create table if not exists ranking_parts (name text, part integer, players integer,"
               " primary key (name, part)) without rowid");

// The stages of the game name them; there are no others.
const std::set<std::string>& knownRankings() {
  static const auto known = [] {
    std::set<std::string> names;
    for (auto& file : assetNames("data", ".json"))
      if (file.starts_with("stages-"))
        for (auto& stage : json::parse(readAsset("data/" + file + ".json")))
          if (stage.contains("ranking")) names.insert(stage["ranking"].get<std::string>());
    return names;
  }();
  return known;
}

int wholeIn(const json& question, const char* key) {
  json value = question.value(key, json());
  auto number = value.is_number_integer() ? value.get<std::int64_t>() : -1;
  if (number < 0 || number > std::numeric_limits<int>::max()) throw Refused{422, {{"message", key}}};
  return static_cast<int>(number);
}

std::string rankingIn(const json& question) {
  std::string name = textIn(question, "name");
  if (!knownRankings().contains(name)) throw Refused{404, {{"message", "there is no such ranking"}}};
  return name;
}

void countIn(Database& data, const std::string& name, int value, int players) {
  data.rows(
      "insert into ranking_parts (name, part, players) values (?1, ?2, ?3)"
      " on conflict (name, part) do update set players = players + ?3",
      {name, value / rangeWidth, players});
}

void takeValue(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), player = Players::asking(studio, question), user = player["uuid"];
  // Guests have no name to stand under.
  if (player["email"].is_null()) throw Refused{403, {{"message", "needs an account"}}};
  std::string name = rankingIn(question);
  int value = wholeIn(question, "value");
  auto& data = studio.data();
  json held = data.row("select value from rankings where name = ? and user = ?", {name, user});
  if (!held.is_null() && held["value"] >= value) return answer(reply, held);
  if (!held.is_null()) {
    countIn(data, name, held["value"], -1);
    data.rows("delete from rankings where name = ? and user = ?", {name, user});
  }
  data.rows(
      "insert into rankings (name, value, turn, user) values"
      " (?1, ?2, (select coalesce(min(turn), 0) - 1 from rankings where name = ?1 and value = ?2), ?3)",
      {name, value, user});
  countIn(data, name, value, 1);
  answer(reply, {{"value", value}});
}

int playersAbove(Database& data, const json& own) {
  int range = own["value"].get<int>() / rangeWidth;
  json higher = data.row("select coalesce(sum(players), 0) as players from ranking_parts where name = ? and part > ?",
                         {own["name"], range});
  json near =
      data.row("select count(*) as players from rankings where name = ? and (value, turn) > (?, ?) and value < ?",
               {own["name"], own["value"], own["turn"], (std::int64_t(range) + 1) * rangeWidth});
  return higher["players"].get<int>() + near["players"].get<int>();
}

// The player in the middle; the first ones for who has no value yet.
void tellRanking(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), user = Players::asking(studio, question)["uuid"];
  std::string name = rankingIn(question);
  int count = std::clamp(wholeIn(question, "count"), 1, mostRows), position = 0;
  auto& data = studio.data();
  json own = data.row("select * from rankings where name = ? and user = ?", {name, user}), found = json::array();
  if (own.is_null()) {
    found = data.rows("select * from rankings where name = ? order by value desc, turn desc limit ?", {name, count});
  } else {
    auto beside = [&](const char* sql, int most) { return data.rows(sql, {name, own["value"], own["turn"], most}); };
    json rest = beside(
        "select * from rankings where name = ? and (value, turn) <= (?, ?) order by value desc, turn desc limit ?",
        count);
    // Who is nearly last sees more of those above him.
    json above = beside("select * from rankings where name = ? and (value, turn) > (?, ?) order by value, turn limit ?",
                        std::max(count / 2, count - static_cast<int>(rest.size())));
    for (auto one = above.rbegin(); one != above.rend(); ++one) found.push_back(*one);
    position = playersAbove(data, own) - static_cast<int>(above.size());
    found.insert(found.end(), rest.begin(), rest.end());
    if (static_cast<int>(found.size()) > count) found.erase(found.begin() + count, found.end());
  }
  json told = json::array();
  for (auto& one : found) {
    json profile = data.row("select pseudo from profiles where user = ?", {one["user"]});
    told.push_back({{"position", position++},
                    {"displayName", textIn(profile, "pseudo")},
                    {"value", one["value"]},
                    {"self", one["user"] == user}});
  }
  answer(reply, told);
}

AT_START = Studio::add([](Studio& studio) {
  studio.on("POST", "/cloud/score",
            [&](const Request& request, Response& reply) { takeValue(studio, request, reply); });
  studio.on("POST", "/cloud/ranking",
            [&](const Request& request, Response& reply) { tellRanking(studio, request, reply); });
});

}  // namespace
