// What the studio changes from afar: numbers of the economy and the adverts, packs, the calendar, links. Each is an
// entry with a record of its own; see PublishedEntry.
//
//   if (auto numbers = RemoteConfigSystem_Manager::GetConfig<EconomyConfig_Data>(TypeRemote::economie)) use(*numbers);
//
// There always is a configuration: the last good one that the studio sent, else the one that the game ships with. The
// start asks for a newer one, and waits a second for it at most; what comes later counts at the next start.
#pragma once

#include "core/QData_Enum_Services.h"
#include "core/records/QWPayMetaDataPack.h"
#include "engine/type/Json.h"

namespace RemoteConfigSystem_Manager {

// At the game's start: reads the configuration again, and asks the studio whether there is another.
void Init();
// The studio has answered, or had its time. Readers need not wait for it.
bool isRemoteConfigReady();
// It has begun in this run.
bool IsRunning();
// The studio has answered in this run.
bool hasBeenInitialized();

// The entry's text, as the record's JSON. Empty when there is no such entry.
std::string entryText(const std::string& key);
std::string keyOf(QData_Enum::TypeRemote type);
void tellOfUnreadable(const std::string& record, const std::string& why);

// Single values, for entries that are no records. The fallback stands for an entry that is missing or of another kind;
// an entry without a text gives an empty one. "_remoteVersion1" is the number of the whole configuration.
bool HasKey(const std::string& key);
bool GetBool(const std::string& key, bool fallback);
int GetInt(const std::string& key, int fallback);
std::int64_t GetLong(const std::string& key, std::int64_t fallback);
float GetFloat(const std::string& key, float fallback);
std::string GetString(const std::string& key, const std::string& fallback);
std::string GetJson(const std::string& key, const std::string& fallback);

// A new record each time; none when there is no such entry, or it can't be read.
template <class T>
Ptr<T> GetConfig(const std::string& key) {
  std::string text = entryText(key);
  if (text.empty()) return nullptr;
  auto record = make<T>();
  try {
    fromJson(*record, text, Form::General);
  } catch (const std::exception& error) {
    tellOfUnreadable(T::described().name(), error.what());
    return nullptr;
  }
  return record;
}
template <class T>
Ptr<T> GetConfig(QData_Enum::TypeRemote type) {
  return GetConfig<T>(keyOf(type));
}

// What a pack gives, by its tag: a copy that the caller may keep. None for a tag that nobody published.
Ptr<QWPayMetaDataPack> GetMetaDataPack(const std::string& packTag);
bool IsMetaDataPackExist(const std::string& packTag);

}  // namespace RemoteConfigSystem_Manager
