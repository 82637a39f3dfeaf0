#include "services/RemoteConfigSystem_Manager.h"

#include <nlohmann/json.hpp>

#include "account/WebAnswer.h"
#include "core/DiveZiz_Cipher.h"
#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/web/WebRequest.h"
#include "services/PublishedSet.h"

namespace RemoteConfigSystem_Manager {

namespace {

using nlohmann::json;

std::optional<PublishedSet> config;
Ptr<QWPay_PackMetaDataBase_Data> metaDataBase;
bool isRunning, isReady, hasAnswered, toldOfSilence;
int starts;  // An answer to an earlier start changes nothing any more.

AT_START = Features::service([] {
  config.reset();
  metaDataBase = nullptr;
  isRunning = isReady = hasAnswered = toldOfSilence = false;
  ++starts;
});

// By these a studio could answer some players differently. Ours has one configuration for all.
constexpr char aboutPlayer[] = "?expansionFlag=false&level=0&score=0&appVersion=";

std::string cacheFile() { return Folders::data() + "/RemoteConfigCache.json"; }
std::string backupFile() { return Folders::data() + "/RemoteConfigBackUp/RemoteConfigCache.json"; }

// None when there is no such file, or it holds less than the game needs.
std::optional<PublishedSet> readKept(const std::string& file, const PublishedSet& shipped, const char* problem) {
  if (!Files::exists(file)) return std::nullopt;
  try {
    return PublishedSet(Files::read(file).value_or(""), &shipped);
  } catch (const std::exception& error) {
    DiveZiz::LogWarning("{0}{1}", problem, error.what());
    return std::nullopt;
  }
}

PublishedSet readConfiguration() {
  PublishedSet shipped(readAsset("studio/published.json"), nullptr);
  if (auto cache = readKept(cacheFile(), shipped, "erreur sur remote: ")) return *cache;
  if (auto backup = readKept(backupFile(), shipped, "erreur sur backup des remotes: ")) {
    Files::copy(backupFile(), cacheFile());
    return *backup;
  }
  return shipped;
}

const PublishedSet& current() {
  if (!config) config = readConfiguration();
  return *config;
}

// The new set once it is kept; none when the studio has nothing new, or nothing good.
Task<std::optional<PublishedSet>> FetchRemoteConfig() {
  std::string studio = Settings::text("servers.configuration");
  auto number = make<WebRequest>("GET", studio + "/version" + aboutPlayer);
  number->timeOut = 10;
  bool answered = co_await number->send();
  if (!answered || isPage(*number)) {
    if (!std::exchange(toldOfSilence, true))
      DiveZiz::LogWarning("error lors de la tentative du chargement des remotes config: {0}",
                          answered ? "a page answered in the studio's place" : number->error);
    co_return std::nullopt;
  }
  hasAnswered = true;
  if (number->reply == std::to_string(current().version())) co_return std::nullopt;
  auto everything = make<WebRequest>("GET", studio + aboutPlayer);
  everything->timeOut = 30;
  if (!co_await everything->send()) {
    DiveZiz::LogWarning("error lors du telechargement des remotes {0}", everything->error);
    co_return std::nullopt;
  }
  try {
    PublishedSet fresh(everything->reply, &current());
    if (Files::write(cacheFile(), everything->reply)) Files::copy(cacheFile(), backupFile());
    co_return fresh;
  } catch (const std::exception& error) {
    DiveZiz::LogWarning("error lors de la tentative du chargement des remotes config: {0}", error.what());
  }
  co_return std::nullopt;
}

Task<> CheckRemoteConfig(int start) {
  Task<std::optional<PublishedSet>> fetching = FetchRemoteConfig();
  auto fresh = co_await fetching;
  if (start != starts) co_return;
  if (fresh && !isReady) config = fresh;  // Else readers have begun with what was there.
  isReady = true;
  if (hasAnswered) co_return;
  // Who starts without a network may have one later: the next start knows what is new, wherever it happens.
  co_await realSeconds(60);
  if (start == starts) CheckRemoteConfig(start);
}

Task<> waitNoLonger(int start) {
  co_await realSeconds(1);
  if (start == starts) isReady = true;
}

}  // namespace

void Init() {
  config = readConfiguration();
  isRunning = true;
  if (isReady) return;
  ++starts;
  CheckRemoteConfig(starts);
  waitNoLonger(starts);
}
bool isRemoteConfigReady() { return isReady; }
bool IsRunning() { return isRunning; }
bool hasBeenInitialized() { return hasAnswered; }

// --- Entries ---

std::string keyOf(QData_Enum::TypeRemote type) { return PublishedSet::keyOf(type); }

std::string entryText(const std::string& key) {
  std::string text = key.empty() ? "" : current().text(key);
  if (text.empty()) DiveZiz::Log("key {0} n'existe pas dans les configs ou la valeur est null", key);
  return text;
}

template <class T>
static T numberAt(const std::string& key, T fallback) {
  json value = json::parse(current().text(key), nullptr, false);
  if (value.is_string()) value = json::parse(value.get<std::string>(), nullptr, false);  // "12" is a number, too.
  if (value.is_boolean()) return static_cast<T>(value.get<bool>());
  if (!value.is_number()) return fallback;
  auto number = value.get<double>();
  constexpr auto most = static_cast<double>(std::numeric_limits<T>::max());
  return number >= -most && number <= most ? value.get<T>() : fallback;
}

bool HasKey(const std::string& key) { return current().has(key); }
bool GetBool(const std::string& key, bool fallback) { return numberAt<float>(key, fallback) != 0; }
float GetFloat(const std::string& key, float fallback) { return numberAt(key, fallback); }
int GetInt(const std::string& key, int fallback) { return numberAt(key, fallback); }
std::int64_t GetLong(const std::string& key, std::int64_t fallback) { return numberAt(key, fallback); }
std::string GetString(const std::string& key, const std::string& fallback) {
  if (!HasKey(key)) return fallback;
  std::string text = current().text(key);
  json value = json::parse(text, nullptr, false);
  return value.is_string() ? value.get<std::string>() : text;
}
std::string GetJson(const std::string& key, const std::string& fallback) {
  return HasKey(key) ? current().text(key) : fallback;
}

void tellOfUnreadable(const std::string& record, const std::string& why) {
  DiveZiz::LogError("echec de conversion en {0} error_msg: {1}", record, why);
}

// --- Packs ---

static const Ptr<QWPayMetaDataPack>* findPack(const std::string& tag) {
  if (tag.empty()) return nullptr;
  if (!metaDataBase) metaDataBase = GetConfig<QWPay_PackMetaDataBase_Data>(QData_Enum::TypeRemote::MetaDataBase);
  if (!metaDataBase) return nullptr;
  return metaDataBase->listMetaDataPack.find([&](auto& pack) { return pack && pack->tagPack == tag; });
}

Ptr<QWPayMetaDataPack> GetMetaDataPack(const std::string& packTag) {
  auto* pack = findPack(packTag);
  return pack ? DiveZiz::Clone(*pack) : nullptr;
}
bool IsMetaDataPackExist(const std::string& packTag) { return findPack(packTag); }

}  // namespace RemoteConfigSystem_Manager
