// What older versions of the game have left on the device.
#include "core/DiveZiz_Log.h"
#include "core/QData_GameManager.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/object/World.h"
#include "save/GameManager_Load.h"
#include "save/IOnlineSaveProvider.h"
#include "save/QMgr_SaveManager.h"

namespace {

// What a service holds that only earlier versions wrote to; none when it has no game.
Task<Ptr<QData_GameManager>> gameOf(IOnlineSaveProvider& provider) {
  DiveZiz::Log("[Save System] Start Loading Save From obsolete Online Provider: {0}", provider.ServiceName());
  bool opened = provider.ServiceReady() || co_await provider.Initialization(true, false);
  if (opened && !provider.ServiceReady()) co_await provider.Authentication(true, false);
  auto reading = provider.OnlineLoadGame();
  CloudCopy copy = co_await reading;
  DiveZiz::Log("[Save System] Loaded {0} Save From obsolete Online Provider: {1}", copy.save ? "a" : "no",
               provider.ServiceName());
  if (!copy.save) co_return nullptr;
  auto completing = GameManager::CompleteData(copy.save);
  co_return co_await completing;
}

}  // namespace

Task<QMgr_SaveManager::Found> QMgr_SaveManager::LoadGame() {
  Found best;
  for (auto& format : olderFormats) {
    Found found = co_await format();
    if (found.first && (!best.first || found.first->CompareTo(best.first) > 0)) best = found;
  }
  if (best.first) co_return best;
  for (auto* provider : theWorld().findAll<IOnlineSaveProvider>()) {
    if (!provider->IsObsolete() || provider->ServicePlatform() != device().platform) continue;
    try {
      auto loading = gameOf(*provider);
      auto game = co_await loading;
      if (game && (!best.first || game->CompareTo(best.first) > 0)) best.first = game;
    } catch (const std::exception& error) {
      DiveZiz::LogError(
          "[Save System] - Unable to Load Game From Obsolete Prodider: {0}\nPlatform is {1} and provider awaits {2}. "
          "error: {3}",
          provider->ServiceName(), nameOf(device().platform), nameOf(provider->ServicePlatform()), error.what());
    }
  }
  co_return best;
}

void QMgr_SaveManager::EraseAllOldData() {
  for (auto& name : Files::list(DataSaveDirectory()))
    for (auto old : {"SelvaneZVXSaves_A", "SelvaneZVXSaves_B", "SelvaneZVXSaves_Meta_"})
      if (name.find(old) != name.npos) Files::remove(DataSaveDirectory() + "/" + name);
  for (auto& name : Files::list(Folders::data()))
    if (name.starts_with("SelvaneZVXSaves_") || name == "SaveCache") Files::remove(Folders::data() + "/" + name);
}

std::vector<std::pair<std::string, std::string>> QMgr_SaveManager::filesForSupport() {
  std::vector<std::pair<std::string, std::string>> files;
  auto add = [&](const std::string& folder, const std::string& name) {
    if (auto content = Files::read(folder + "/" + name)) files.emplace_back(name, *content);
  };
  if (auto name = QData_SaveEvo().GetLastSaveFile(); !name.empty()) add(DataSaveDirectory(), name);
  std::string damaged = DataSaveDirectory() + "/damaged";
  for (auto& name : Files::list(damaged))
    if (name.find("Qworld") == name.npos) add(damaged, name);  // Those hold the keys to the account.
  for (auto& name : Files::list(Folders::data() + "/damaged"))
    if (name.starts_with("SelvaneZVXSaves_")) add(Folders::data() + "/damaged", name);
  return files;
}

std::vector<std::pair<std::string, std::string>> QMgr_SaveManager::GetAllSavedFiles() {
  std::vector<std::pair<std::string, std::string>> all;
  for (char slot = '0'; slot < '5'; ++slot) {
    std::vector<std::pair<std::string, std::string>> files;
    for (std::string kind : {"SelvaneZVXSaves_Meta_", "SelvaneZVXSaves_A_", "SelvaneZVXSaves_B_"}) {
      std::string path = DataSaveDirectory() + "/" + kind + slot;
      if (auto content = Files::exists(path) ? Files::read(path) : std::nullopt)
        files.emplace_back(kind + slot, *content);
    }
    if (files.size() == 3) all.insert(all.end(), files.begin(), files.end());
  }
  return all;
}
