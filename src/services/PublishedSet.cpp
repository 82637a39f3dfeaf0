#include "services/PublishedSet.h"

#include <cstdio>
#include <nlohmann/json.hpp>
#include <set>

#include "core/DiveZiz_Cipher.h"
#include "core/records/PublishedEntry.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/type/ForeignJson.h"

using nlohmann::json;
using QData_Enum::TypeRemote;

static constexpr const char* versionKey = "_remoteVersion1";
// Where the entries stand in the text.
static const json::json_pointer entriesPlace("/settings/body/configs/settings");

std::string PublishedSet::keyOf(TypeRemote type) {
  static constexpr const char* keys[] = {"",
                                         "economie_key_0",
                                         "drellStore_Key_0",
                                         "drellBet_key_0",
                                         "community_key_0",
                                         "qwServerConfig_key_0",
                                         "adsSystem_key_0",
                                         "leaderBoard_Key_0",
                                         "BoutiqueBackup_Key_0",
                                         "MetaDataBase_Key_0",
                                         "DailyReward_Key_0"};
  return +type >= 0 && +type < static_cast<int>(std::size(keys)) ? keys[+type] : "";
}

PublishedSet::PublishedSet(const std::string& text, const PublishedSet* before) {
  json all = foreignJson(text).at(entriesPlace);
  number = all.at(versionKey).get<int>();
  for (auto& [key, value] : all.items())
    if (key != versionKey) entries[key] = DiveZiz::Decrypt(value.get<std::string>(), DiveZiz::SavePassPhrase());
  for (auto& entry : PublishedEntry::all())
    if (auto found = entries.find(keyOf(entry.type)); found != entries.end()) entry.examine(found->second);
  // Other servers are only published in need, and taken back afterwards.
  if (before)
    for (auto& [key, value] : before->entries)
      if (!entries.count(key) && key != keyOf(TypeRemote::qwServerConfig))
        throw std::runtime_error(key + " is missing");
}

std::string PublishedSet::text(const std::string& key) const {
  auto found = entries.find(key);
  return found == entries.end() ? "" : found->second;
}

// --- At the studio ---

// From 1 to 16,000,000, which any number format of the phones can hold. The same content has the same number.
static int numberOf(const json& content) {
  std::uint64_t hash = 14695981039346656037u;
  for (unsigned char c : content.dump()) hash = (hash ^ c) * 1099511628211u;
  return static_cast<int>(hash % 16000000) + 1;
}

// What is sold, and what it gives, stand in two files. A pack that only one of them knows would take money for nothing.
static void checkSold(const std::string& packs) {
  std::set<std::string> sold, given;
  json shop = json::parse(readAsset("studio/shop.json")), goods = json::parse(packs);
  for (auto& pack : shop.at("packs")) sold.insert(pack.at("tag"));
  for (auto& pack : goods.at("listMetaDataPack"))
    if (pack.value("tagUX", "aucun") != "aucun") given.insert(pack.at("tagPack"));
  for (auto& tag : sold)
    if (!given.contains(tag)) throw std::runtime_error(tag + " is sold in shop.json, and gives nothing");
  for (auto& tag : given)
    if (!sold.contains(tag)) throw std::runtime_error(tag + " isn't sold in shop.json");
}

bool PublishedSet::publish() {
  std::string folder = Folders::game() + "/assets/studio/published/";
  json content = json::object();
  bool sound = true;
  for (auto& file : Files::list(folder)) {
    if (!file.ends_with(".json")) continue;
    std::string name = file.substr(0, file.size() - 5);
    try {
      auto& all = PublishedEntry::all();
      auto entry = std::find_if(all.begin(), all.end(), [&](auto& one) { return one.file == name; });
      if (entry == all.end()) throw std::runtime_error("the game reads no such entry");
      std::string written = Files::read(folder + file).value();
      content[keyOf(entry->type)] = DiveZiz::Encrypt(entry->prepare(written), DiveZiz::SavePassPhrase());
      if (entry->type == TypeRemote::MetaDataBase) checkSold(written);
    } catch (const std::exception& error) {
      std::fprintf(stderr, "assets/studio/published/%s: %s\n", file.c_str(), error.what());
      sound = false;
    }
  }
  // Phones refuse a set that lacks something they have. Other servers than theirs are only published in need.
  for (auto& entry : PublishedEntry::all()) {
    if (!sound || entry.type == TypeRemote::qwServerConfig || content.contains(keyOf(entry.type))) continue;
    std::fprintf(stderr, "assets/studio/published/%s.json is missing\n", entry.file.c_str());
    sound = false;
  }
  if (!sound) return false;
  content[versionKey] = numberOf(content);
  json text;
  text[entriesPlace] = content;
  return Files::write(assetFolder() + "/studio/published.json", text.dump(1));
}
