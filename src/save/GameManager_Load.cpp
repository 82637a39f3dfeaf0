#include "save/GameManager_Load.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/PileReader.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "engine/Background.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "liveops/GiftManager.h"
#include "liveops/QDailyRewards_Manager.h"
#include "save/DiveZiz_SavePatches.h"
#include "save/PlayerRun_Manager.h"
#include "save/QData_SaveInfos.h"
#include "save/QMgr_SaveManager.h"
#include "shop/Orders.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

namespace GameManager {
namespace {

// The newest save that the game's data can bring to life.
Task<Ptr<QData_GameManager>> restored() {
  PileReader<QData_SaveEvo> files;
  if (files.empty()) DiveZiz::Log("NO FILE IN LOCATION 1");
  std::exception_ptr problem;
  while (auto save = files.next()) {
    try {
      auto completing = CompleteData(save);
      auto state = co_await completing;
      files.keep(*save);
      co_return state;
    } catch (const std::exception& error) {
      logWarning(filled("[Save System] - {0} can't be restored: {1}", files.name(), error.what()));
      problem = std::current_exception();
    }
  }
  // They are whole: what is wrong is elsewhere, and they must be there when it is mended.
  if (problem) std::rethrow_exception(problem);
  savesWereDamaged = !files.empty();
  co_return nullptr;
}

void readProfile() {
  PileReader<PlayerRunSave_Data> files;
  auto profile = files.next();
  if (profile) {
    DiveZiz::Log("FICHIER DE PROFIL CHARGE = {0}", files.name());
    if (PlayerRun_Manager::instance) PlayerRun_Manager::instance->dataPlayerRun = profile;
    files.keep(*profile);
  } else if (!files.empty()) {
    DiveZiz::LogError("Tous les fichiers de ProfilsSaves sont corrompus");
  }
  DiveZiz::Log("chargment, nombre d'duviva {0}", profile ? profile->duviva : 0);
}

void readMeta() {
  PileReader<QData_SaveInfos> files;
  if (auto meta = files.next())
    files.keep(*meta);
  else if (files.empty())
    DiveZiz::Log("NO FILE IN LOCATION 2");
  else
    DiveZiz::LogError("Tous les fichiers de GameRunSave sont corrompus");
}

// What the live game has packed for its next fight. One that is only looked at packs nothing.
Task<> packGlyphs() {
  listGlypheEquiper = {};
  for (int id : listIdGlypheEquiper().copy())
    if (auto glyphe = co_await DiveZiz::GetGlyphe(id, false))
      listGlypheEquiper.add({glyphe, glyphe->quantiteEquipable});
}

}  // namespace

Task<Ptr<QData_GameManager>> CompleteData(Ptr<QData_SaveEvo> save) {
  auto restoring = save->RestoreFields(nullptr);
  auto state = co_await restoring;
  state->GameSavedEvo = save;
  co_return state;
}

Task<Ptr<QData_GameManager>> ChargePartieLocaleTambour() {
  // What is still being written belongs to the saves.
  auto written = inBackground([] {});
  co_await written;
  auto restoring = restored();
  auto state = co_await restoring;
  readProfile();
  readMeta();
  co_return state;
}

Task<std::pair<bool, bool>> ChargerPartie(int) {
  // Until the load is over the live state is an empty one, also when the game starts again after a log-out.
  QMgr_SaveManager::savesWereRead = QData_SaveZorariVoroz::AlreadyLoaded = false;
  auto reading = ChargePartieLocaleTambour();
  auto state = co_await reading;
  bool migrated = false, older = !state;
  if (older) std::tie(state, migrated) = co_await QMgr_SaveManager::LoadGame();
  QMgr_SaveManager::savesWereRead = true;
  if (state) {
    data = state;
    bool safe = true;
    if (older) {
      auto lastSave = state->GameSavedEvo->gameEvo->lastSave;
      safe = co_await QMgr_SaveManager::SaveGame();
      state->GameSavedEvo->gameEvo->lastSave = lastSave;  // The time away counts from there.
    }
    if (safe) QMgr_SaveManager::EraseAllOldData();
  }
  auto packing = packGlyphs();
  co_await packing;
  QStoryboarding_RoleRealisateur::LoadTutoPlayed();
  co_return std::pair(state != nullptr, migrated);
}

Task<> PlayOnWith(Ptr<QData_GameManager> game) {
  if (data) {
    // Payments under way belong to this phone; those that a log-out left in the cloud join them.
    auto before = std::exchange(game->GameSavedEvo->zorariVoroz, data->GameSavedEvo->zorariVoroz);
    Zorarivoroz_PaiementManager::BringAlong(before, *game->GameSavedEvo->zorariVoroz);
    Orders::bringAlong(*data->GameSavedEvo->payments, *game->GameSavedEvo->payments);
    game->keepSettingsOf(*data);
  }
  data = game;
  auto lastSave = game->GameSavedEvo->gameEvo->lastSave;  // The patches may save it.
  QStoryboarding_RoleRealisateur::LoadTutoPlayed();
  Task<> patches = DiveZiz::ApplySavePatches(true, false);
  co_await patches;
  auto packing = packGlyphs();
  co_await packing;
  // Nobody has played it since: bolts and heroes have rested as if it had waited on this phone.
  if (lastSave) {
    auto since = theClock().utc().ticks - DateTime::ofPacked(lastSave).toUtc().ticks;
    double away = std::max(0.0, static_cast<double>(since) / 1e7);
    data->data_Energie->chronoIdle.UpdateTime(static_cast<float>(away));
    RegenFor(away);
  }
  QDailyRewards_Manager::InitDayliReward();
  GiftManager::comeBack();
  auto saving = QMgr_SaveManager::SaveGame();
  co_await saving;
}

}  // namespace GameManager
