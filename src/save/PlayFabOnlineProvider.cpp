#include "save/PlayFabOnlineProvider.h"

#include "account/QworldServer_Manager.h"
#include "account/WebAnswer.h"
#include "core/DiveZiz_Device.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Random.h"
#include "engine/file/Settings.h"
#include "engine/type/Json.h"
#include "engine/ui/Parts.h"
#include "engine/web/Packing.h"
#include "save/OnlineSaveManager.h"
#include "save/PlayerRun_Manager.h"
#include "save/SavePayloads.h"

FIELDS(PlayFabOnlineProvider, Process_text, authenticationPanel)

using nlohmann::json;

namespace {

constexpr char meta[] = "Selvane_Online_Progression_Meta", core[] = "Selvane_Online_Progression_A",
               misc[] = "Selvane_Online_Progression_B", deviceKey[] = "Selvane_Online_DeviceSession",
               profile[] = "Selvane_Online_PlayerRun";

// Accounts of an earlier scheme have a password made from the address.
std::string earlierPassword(const std::string& email) {
  auto at = email.find('@');
  std::string name = email.substr(0, at) + email.substr(at + 1, email.find('.', at) - at - 1);
  if (name.size() < 6) name += Settings::text("cloud.separator");
  while (name.size() < 6) name += Settings::text("cloud.filler");
  return name;
}

template <class Record>
Ptr<Record> cloudRecord(const json& texts, const char* key) {
  Ptr<Record> record;
  if (!texts.contains(key) || !texts[key].is_string()) return nullptr;
  fromJson(record, texts[key].get<std::string>(), Form::General);
  return record;
}

// None when one of its two texts is not whole.
Ptr<QData_SaveEvo> ProcessLoadedUserDatas(const json& texts) {
  auto reached = cloudRecord<CoreGameSavedata>(texts, core);
  auto paid = cloudRecord<MiscSavedata>(texts, misc);
  if (!reached || !reached->gameEvo || !reached->system || !paid) return nullptr;
  auto save = make<QData_SaveEvo>();
  reached->ToSaveEvo(save);
  paid->ToSaveEvo(save);
  return save;
}

std::string GenerateUniqueUsername(const std::string& name) {
  return name + std::to_string(theRandom().whole(100, 998));
}

}  // namespace

Task<Ptr<WebRequest>> PlayFabOnlineProvider::ask(std::string call, json question) {
  auto& client = QworldServer_Manager::instance;
  if (!client || !client->qwUserInfos) co_return make<WebRequest>("POST", "");
  question["uuidQWUser"] = client->qwUserInfos->uuidQWUser;
  question["authTokenQW"] = client->qwUserInfos->authTokenQW;
  question["email"] = client->qwUserInfos->email;
  std::string text = question.dump(-1, ' ', false, json::error_handler_t::replace);
  bool packs = text.size() > 4096;
  Ptr<WebRequest> request;
  do {
    request = make<WebRequest>("POST", Settings::text("servers.cloud") + "/" + call);
    request->headers = {{"Content-Type", packs ? "application/zlib" : "application/json"}};
    request->body = packs ? Packing::pack(text) : text;
    request->timeOut = call == "read" || call == "write" ? 60 : 12;  // A whole game takes its time on a village's line.
    request->longestReply = 4 << 20;
    co_await request->send();
    // Servers of earlier versions can't read what is packed.
  } while (std::exchange(packs, false) && request->status == 422);
  if (request->result != WebResult::Success)
    DiveZiz::Log("[OnLineSave] - the cloud's answer to {0}: {1} {2}", call, request->status, request->error);
  co_return request;
}

void PlayFabOnlineProvider::onStart() { OnlineSaveManager::CurrentSaveProvider(this); }
void PlayFabOnlineProvider::onDestroyed() { OnlineSaveManager::Forget(this); }

void PlayFabOnlineProvider::ShowPanel(const std::string& text, bool active) {
  setText(Process_text, text);
  show(authenticationPanel, active);
}

// --- Signing in ---

Task<bool> PlayFabOnlineProvider::Authentication(bool, bool) {
  bool online = co_await QworldServer_Manager::TestInternetConnexion();
  auto& client = QworldServer_Manager::instance;
  if (!online || !client || !client->qwUserInfos) co_return false;
  // What others may see is the name that the player chose, never his address.
  std::string name = client->qwProfileInfos ? client->qwProfileInfos->pseudo : "";
  if (name.size() < 3) name = "Selvane";
  auto login = Login(client->qwUserInfos->email, name);
  serviceIsReady = co_await login;
  co_return serviceIsReady;
}

Task<bool> PlayFabOnlineProvider::Login(std::string email, std::string playerName) {
  if (!DiveZiz::IsEmail(email)) {
    DiveZiz::LogWarning("[OnLineSave] - the account's address is none");
    co_return false;
  }
  std::string shared = Settings::text("cloud.password");
  std::vector<std::string> passwords{shared, earlierPassword(email)};
  for (auto& password : passwords) {
    json question = {{"password", password}};
    auto request = co_await ask("login", question);
    json account = objectIn(*request);
    if (hasTexts(account, {"playerId"})) {
      signedIn(account);
      if (webText(account, "userName") != playerName) ask("name", {{"displayName", playerName}});
      co_return true;
    }
    if (request->status == 404) break;            // There is none yet.
    if (request->status != 403) co_return false;  // It may well exist.
  }
  auto registering = Register(email, shared, GenerateUniqueUsername(playerName));
  co_return co_await registering;
}

Task<bool> PlayFabOnlineProvider::Register(std::string, std::string password, std::string userName) {
  if (password.size() < 6) {
    DiveZiz::LogWarning("[OnLineSave] - the cloud's shared password is too short");
    co_return false;
  }
  json question = {{"password", password}, {"userName", userName}};
  auto request = co_await ask("register", question);
  json account = objectIn(*request);
  if (!hasTexts(account, {"playerId"})) co_return false;
  signedIn(account);
  co_return true;
}

void PlayFabOnlineProvider::signedIn(const json& account) {
  PlayfabID = webText(account, "playerId");
  auto& keeper = PlayerRun_Manager::instance;
  if (keeper && keeper->data3rdParty) keeper->data3rdParty->unityPlayerID = PlayfabID;
}

// --- Copies ---

Task<CloudCopy> PlayFabOnlineProvider::OnlineLoadGame() {
  CloudCopy copy;
  if (!serviceIsReady) co_return copy;
  // Of a copy that this game comes from its summary is enough.
  auto& game = GameManager::data;
  auto known = game && game->GameSavedEvo ? game->GameSavedEvo->cloudCopies.copy() : List<std::string>();
  json question = {{"known", known.items()}, {"summary", meta}};
  auto request = co_await ask("read", question);
  json reply = objectIn(*request), texts = reply.is_object() ? reply.value("data", json()) : json();
  if (!texts.is_object() || !hasTexts(reply, {}, {"copy"})) co_return copy;
  copy.id = webText(reply, "copy");
  copy.answered = copy.id.empty() == texts.empty();
  if (copy.id.empty() || !copy.answered) co_return copy;
  try {
    copy.meta = texts.contains(meta) && texts[meta].is_string()
                    ? QData_SaveInfos::FromJson(texts[meta].get<std::string>())
                    : nullptr;
    if (copy.meta && known.contains(copy.id) && !texts.contains(core)) co_return copy;
    copy.profile = cloudRecord<PlayerRunSave_Data>(texts, profile);
    copy.save = ProcessLoadedUserDatas(texts);
    if (!copy.meta || !copy.save) throw std::runtime_error("half a copy");
  } catch (const std::exception& error) {
    logWarning(std::string("[OnLineSave] - the copy in the cloud can't be read: ") + error.what());
    copy.answered = false;
  }
  co_return copy;
}

CloudTexts PlayFabOnlineProvider::TextsOf(const Ptr<QData_SaveInfos>& infos, const Ptr<QData_SaveEvo>& saveData,
                                          const Ptr<PlayerRunSave_Data>& profilData) {
  auto& client = QworldServer_Manager::instance;
  auto device = client && client->qwDeviceSession ? client->qwDeviceSession : make<QWorldDeviceSession_Data>();
  CloudTexts made;
  made.texts[meta] = infos->AsJson();
  made.texts[core] = toJson(*CoreGameSavedata::FromSaveEvo(saveData), Form::General);
  made.texts[misc] = toJson(*MiscSavedata::FromSaveEvo(saveData), Form::General);
  made.texts[deviceKey] = toJson(*device, Form::General);
  made.texts[profile] = toJson(*(profilData ? profilData : make<PlayerRunSave_Data>()), Form::General);
  return made;
}

Task<CloudWrite> PlayFabOnlineProvider::OnlineSaveGame(CloudTexts copy) {
  if (!serviceIsReady) co_return CloudWrite::Failed;
  json question = {{"copy", copy.id}, {"replaces", copy.replaces}, {"data", copy.texts}};
  auto request = co_await ask("write", question);
  if (request->status == 409) co_return CloudWrite::OtherCopy;
  json reply = objectIn(*request);
  co_return hasTexts(reply, {"copy"}) && reply["copy"] == copy.id ? CloudWrite::Done : CloudWrite::Failed;
}
