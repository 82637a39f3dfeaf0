#include "liveops/StudioGift.h"

#include <cstdio>
#include <nlohmann/json.hpp>
#include <thread>

#include "core/records/QWPayMetaDataPack.h"
#include "engine/file/Assets.h"
#include "engine/type/Json.h"
#include "services/PublishedSet.h"
#include "studio/Answer.h"

using nlohmann::json;

namespace {

// "kdo_ap:3" is three of them. Only what phones can read is sent: they know what is published.
json packsIn(const std::vector<std::string>& words) {
  QWPay_PackMetaDataBase_Data known;
  PublishedSet published(readAsset("studio/published.json"), nullptr);
  fromJson(known, published.text(PublishedSet::keyOf(QData_Enum::TypeRemote::MetaDataBase)), Form::General);
  json packs = json::array();
  for (std::size_t place = 1; place < words.size(); ++place) {
    auto colon = words[place].find(':');
    std::string tag = words[place].substr(0, colon);
    int count = colon == std::string::npos ? 1 : std::atoi(words[place].c_str() + colon + 1);
    if (!known.listMetaDataPack.find([&](auto& pack) { return pack->tagPack == tag; }))
      throw std::runtime_error(tag + " is not published");
    if (count < 1 || count > 1000) throw std::runtime_error(words[place] + ": from 1 to 1000");
    packs.push_back({{"tagPack", tag}, {"quantite", count}});
  }
  if (packs.empty()) throw std::runtime_error("say for whom, and what: --gift all kdo_ap:3 kdo_eclair");
  return packs;
}

// While gifts are written, no player gets an answer: a million in one go held up all for half a minute. So they come in
// portions with pauses, and are given once all are there; a run that ends too soon gives none.
constexpr std::size_t portion = 2000;

}  // namespace

bool sendStudioGift(const std::vector<std::string>& words, const std::string& studioFolder) {
  try {
    std::string packs = packsIn(words).dump();
    Database studio(studioFolder + "/studio.db");
    json players = words[0] == "all" ? studio.rows("select uuid from users where email is not null")
                                     : studio.rows("select uuid from users where email = ?", {words[0]});
    if (players.empty())
      throw std::runtime_error(words[0] == "all" ? "nobody has an account yet"
                                                 : "nobody has such an account: " + words[0]);
    json last = studio.row("select coalesce(max(rowid), 0) as gift from gifts", {})["gift"];
    for (std::size_t place = 0; place < players.size();) {
      if (place > 0) std::this_thread::sleep_for(std::chrono::milliseconds(100));
      studio.rows("begin immediate");
      for (std::size_t end = std::min(place + portion, players.size()); place < end; ++place)
        studio.rows("insert into gifts (uid, user, rewards, state) values (?, ?, ?, 'coming')",
                    {newId(), players[place]["uuid"], packs});
      studio.rows("commit");
    }
    studio.rows("update gifts set state = '' where state = 'coming' and rowid > ?", {last});
    studio.reachDisk();
    std::printf("Sent to %zu.\n", players.size());
    return true;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "Nothing was sent: %s\n", error.what());
    return false;
  }
}
