#include "services/PublishedSet.h"

#include <nlohmann/json.hpp>

#include "core/DiveZiz_Cipher.h"
#include "core/records/PublishedEntry.h"
#include "engine/type/ForeignJson.h"

using nlohmann::json;
using QData_Enum::TypeRemote;

static constexpr const char* versionKey = "_remoteVersion1";
// Where the entries stand in the text.
static const json::json_pointer entriesPlace("/settings/body/configs/settings");

std::string PublishedSet::keyOf(TypeRemote type) {
  switch (type) {  // The compiler warns of an entry without a key: no phone would ever find it.
    case TypeRemote::none: break;
    case TypeRemote::economie: return "economie_key_0";
    case TypeRemote::drellStore: return "drellStore_Key_0";
    case TypeRemote::drellBet: return "drellBet_key_0";
    case TypeRemote::community: return "community_key_0";
    case TypeRemote::qwServerConfig: return "qwServerConfig_key_0";
    case TypeRemote::pubConfig: return "adsSystem_key_0";
    case TypeRemote::leaderboard: return "leaderBoard_Key_0";
    case TypeRemote::BoutiqueBackup: return "BoutiqueBackup_Key_0";
    case TypeRemote::MetaDataBase: return "MetaDataBase_Key_0";
    case TypeRemote::DailyRewards: return "DailyReward_Key_0";
  }
  return "";
}

// Records are enciphered; a single value may stand there as it is.
static std::string entryIn(const std::string& key, const json& value) {
  try {
    return DiveZiz::Decrypt(value.get<std::string>(), DiveZiz::SavePassPhrase());
  } catch (const std::exception&) {
    for (auto& record : PublishedEntry::all())
      if (PublishedSet::keyOf(record.type) == key) throw;
  }
  return value.is_null() ? "" : value.dump();
}

PublishedSet::PublishedSet(const std::string& text, const PublishedSet* before) {
  json all = foreignJson(text).at(entriesPlace);
  number = all.at(versionKey).get<int>();
  for (auto& [key, value] : all.items())
    if (key != versionKey) entries[key] = entryIn(key, value);
  for (auto& entry : PublishedEntry::all())
    if (auto found = entries.find(keyOf(entry.type)); found != entries.end()) entry.examine(found->second);
  // Other servers are only published in need, and taken back afterwards.
  if (before)
    for (auto& [key, value] : before->entries)
      if (!entries.count(key) && key != keyOf(TypeRemote::qwServerConfig))
        throw std::runtime_error(key + " is missing");
}

bool PublishedSet::has(const std::string& key) const { return key == versionKey || entries.contains(key); }

std::string PublishedSet::text(const std::string& key) const {
  if (key == versionKey) return std::to_string(number);
  auto found = entries.find(key);
  return found == entries.end() ? "" : found->second;
}

// From 1 to 16,000,000, which any number format of the phones can hold. The same content has the same number.
static int numberOf(const json& content) {
  std::uint64_t hash = 14695981039346656037u;
  for (unsigned char c : content.dump()) hash = (hash ^ c) * 1099511628211u;
  return static_cast<int>(hash % 16000000) + 1;
}

std::string PublishedSet::textWith(const std::map<std::string, std::string>& entries) {
  json content = entries, all;
  content[versionKey] = numberOf(entries);
  all[entriesPlace] = content;
  return all.dump(1);
}
