#include "save/Zorarivoroz_SavePatchManager.h"

#include <nlohmann/json.hpp>

#include "account/WebAnswer.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Cipher.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "save/GameManager_Load.h"
#include "save/SaveDatas.h"

namespace Zorarivoroz_SavePatchManager {

namespace {

AT_START = Features::reset([] { patchData = {}; });

Task<Ptr<WebRequest>> ask(std::string route, std::string question) {
  std::string server = Zorarivoroz_AccountManager::accountServer();
  auto request = make<WebRequest>("POST", server.empty() ? "" : server + route);
  request->headers = {{"content-type", "application/json"}};
  request->body = question;
  request->timeOut = 30;
  co_await request->send();
  DiveZiz::Log("[Save Patch - Get Data] {0}: {1}", route, request->status);
  co_return request;
}

// The last part of the address names the file here, so it must be a plain name.
std::string FilenameFromURL(const std::string& address) {
  std::string name = address.substr(address.rfind('/') + 1);
  bool plain = (address.starts_with("http://") || address.starts_with("https://")) && !name.starts_with('.') &&
               std::all_of(name.begin(), name.end(),
                           [](unsigned char c) { return std::isalnum(c) || c == '.' || c == '_' || c == '-'; });
  return plain ? name : "";
}

// What the studio doesn't know yet.
Task<> UpdateStatus() {
  auto next = patchData.bkpSave_json.empty() ? PatchStatus::Used : PatchStatus::Received;
  bool due = next == PatchStatus::Received ? patchData.status != next : patchData.status == PatchStatus::Received;
  if (!due) co_return;
  std::string question =
      "{\"id\":" + std::to_string(patchData.id) + ",\"status\":" + std::to_string(static_cast<int>(next)) + "}";
  auto request = co_await ask("/patch-saves/status", question);
  if (request->status == 200) patchData.status = next;
}

}  // namespace

Task<bool> GetPatchData() {
  patchData = {};
  std::string question = "{\"user_id\":" + std::to_string(Zorarivoroz_AccountManager::userAccount->id) +
                         ",\"service_tag\":\"" + DiveZiz::zorariVorozServiceTag + "\"}";
  auto request = co_await ask("/patch-saves/get-save", question);
  auto reply = objectIn(*request);
  if (request->status != 202 || !hasTexts(reply, {"backup_file"}) || !reply["id"].is_number_integer()) co_return false;
  patchData.id = reply["id"];
  patchData.backup_file = reply["backup_file"];
  if (int status = reply["status"].is_number_integer() ? reply["status"].get<int>() : 0; status == 1 || status == 2)
    patchData.status = static_cast<PatchStatus>(status);
  co_return true;
}

Task<bool> LoadSavePatch() {
  std::string name = FilenameFromURL(patchData.backup_file), path = Folders::data() + "/backups/" + name;
  if (patchData.id == -1 || name.empty()) co_return false;
  if (!Files::exists(path)) {
    auto request = make<WebRequest>("GET", patchData.backup_file);
    request->timeOut = 60;
    co_await request->send();
    if (request->status != 200 || request->reply.empty()) {
      DiveZiz::LogWarning("[Save Patch - Load Backup Patch] failed to download patched save ({0})", request->status);
      co_return false;
    }
    Files::remove(Files::folderOf(path));
    if (!Files::write(path, request->reply)) co_return false;
  }
  patchData.bkpSave_json = Files::read(path).value_or("");
  if (patchData.bkpSave_json.empty()) co_return false;
  Task<> telling = UpdateStatus();
  co_await telling;
  try {
    auto restoring = SaveDatas::RestoreAll(DiveZiz::Decrypt(patchData.bkpSave_json, DiveZiz::SavePassPhrase()));
    patchData.bkpSave = co_await restoring;
  } catch (const std::exception& error) {
    DiveZiz::LogWarning("[Save Patch - Load Backup Patch] {0}", error.what());
    Files::setAside(path);
  }
  co_return patchData.bkpSave != nullptr;
}

Task<bool> ApplyPatchedSave() {
  if (!patchData.bkpSave || !GameManager::data) co_return false;
  SaveDatas::LoadLocalCache(patchData.bkpSave);
  // What earlier versions' saves have no room for stays in the player's own: lessons, purchases, gifts, explorers.
  auto root = make<QData_SaveEvo>(*GameManager::data->GameSavedEvo);
  patchData.bkpSave->keepSettingsOf(*GameManager::data);
  root->FillFields(*patchData.bkpSave);
  patchData.bkpSave->GameSavedEvo = root;
  Task<> playing = GameManager::PlayOnWith(patchData.bkpSave);
  co_await playing;
  patchData.bkpSave_json.clear();
  Task<> telling = UpdateStatus();
  co_await telling;
  patchData = {.id = patchData.id};
  co_return true;
}

}  // namespace Zorarivoroz_SavePatchManager
