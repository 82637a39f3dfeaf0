#include "start/DiveZiz_Start.h"

#include <nlohmann/json.hpp>

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Thread.h"
#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/QCore_TimeManager.h"
#include "core/QData_GameManager.h"
#include "core/QIdle_Manager.h"
#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/QData_GroupeTarifaire.h"
#include "engine/file/Preferences.h"
#include "platform/Device.h"
#include "save/DiveZiz_SavePatches.h"
#include "save/GameManager_Load.h"
#include "save/QMgr_SaveManager.h"
#include "services/JoinCommunityConfig_Data.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop/GameManager_Country.h"
#include "shop/Orders.h"
#include "start/QLaunchingScreen_Manager.h"
#include "worldmap/UI_WinContinent.h"

using GameManager::data;
using QData_Enum::Langue;
using QWorld_Enum::LoadingScreenPhase;

namespace DiveZiz {

namespace {

void moveTo(LoadingScreenPhase phase) {
  if (QLaunchingScreen_Manager::instance) QLaunchingScreen_Manager::instance->SetPhase(phase);
}

Task<> readGameData() {
  GameManager::heroesCache = co_await GetAllHeroes(false);
  GameManager::skillCache = co_await GetAllSkills(false);
  GameManager::dataExplorationEvo = co_await GetAPTimeExplorationsEvo(false);
  if (GameManager::heroesCache == nullptr || GameManager::heroesCache.empty())
    throw std::runtime_error("the game's data holds no heroes");
  Task<> sounds = CreaBD();
  co_await sounds;
}

// Until a save says otherwise the game speaks and sounds as it has begun.
void beginAnew() {
  auto before = std::exchange(data, make<QData_GameManager>());
  if (!before) return data->langue(+Langue::Francais);
  data->keepSettingsOf(*before);
  Orders::leaveBehind(*before->GameSavedEvo->payments, *data->GameSavedEvo->payments);  // After a log-out, once more.
}

Task<> readSave() {
  beginAnew();  // No wait before the load: a save in between would put the empty state in place of the player's.
  std::tie(loadedSave, migratedFromOldSave) = co_await GameManager::ChargerPartie(slotSauvegardeActu);
  data->sessionDateLastStart = theClock().local().iso();
  // Newer saves hold their own shop.
  if (migratedFromOldSave) GameManager::shopDATA = co_await GetShopData(false);
}

Task<> tellOfDamagedSaves() {
  bool open = QCore_UIManager::OpenModal<UI_WinMessageSystem>(UI_WinMessageSystem::Special{
      .title = Data_GameVocab::GetTexte("Saves_Damaged"), .message = Data_GameVocab::GetTexte("Saves_Damaged_Text")});
  if (open) co_await until([] { return !QCore_UIManager::IsModalOpened(); });
}

void countTimeAway() {
  Log("Avant recuperation temps absence");
  GameManager::tempsAbsence = GetTempsAbsence();
  GameManager::RegenReprise(2);
  Log("Apres recuepration temps absence");
  QCore_TimeManager::ComputeIdleTime(data->GameSavedEvo->gameEvo->lastSave);
  UI_WinContinent::SetPreviousDate();
  GameManager::heroesCache = nullptr;
  GameManager::skillCache = nullptr;
}

// Where the player is, for the shop's markets. Nobody waits for it.
Task<> findCountry(std::function<void(std::string)> phaseAction) {
  auto& account = data->GameSavedEvo->zorariVoroz;
  if (account && QData_Country::ValidCountry(account->country)) co_return;
  Log("[Get Location] - Start checking country");
  if (phaseAction) phaseAction("Getting Your Location");
  try {
    std::string location = co_await QWebManager::GetUserLocationByIp();
    Log("[Get Location] - location is {0}", location);
    if (location.empty()) co_return;
    auto place = nlohmann::json::parse(location);
    Log("[Get Location] - New country is {0}; {1}; ", place.value("country_code", ""), place.value("country", ""));
    co_await GameManager::FetchCountries();
  } catch (const std::exception& error) {
    LogWarning("[Get Location] - Auto country failed: {0}", error.what());
  }
}

// What the save tells of the player's progress. Without internet only his number is brought up to date.
Task<> noteProgress() {
  try {
    co_await Zorarivoroz_AccountManager::UpdateProgressionToSync();
  } catch (const std::exception& error) {
    LogWarning("[Authentification-Progression] {0}", error.what());
  }
}

}  // namespace

Task<> LoadBD() {
  Task<> reading = readGameData();
  co_await reading;
  RunOnTheMainThreadAsync(QMgr_SaveManager::Initialisation);
  moveTo(LoadingScreenPhase::ls3_LoadLocalSave_Start);
}

Task<> LoadLocalSave() {
  Task<> reading = readSave();
  co_await reading;
  if (!loadedSave) {
    if (GameManager::savesWereDamaged && QLaunchingScreen_Manager::instance) {
      Task<> told = tellOfDamagedSaves();
      co_await told;
    }
    moveTo(LoadingScreenPhase::ls5_CreateNewPartie_Start);
    co_return;
  }
  // The patches and the first save change it.
  GameManager::EX_sessionDateLastEnd = data->sessionDateLastEnd;
  Task<> update = ApplyPatchAndIdleTime();
  co_await update;
  moveTo(LoadingScreenPhase::ls8_RemoteConfig_Start);
}

Task<> CreateNewPartie() {
  Task<> settings = InitGame();
  co_await settings;
  Task<> update = ApplyPatchAndIdleTime();
  co_await update;
  moveTo(LoadingScreenPhase::ls8_RemoteConfig_Start);
}

Task<> InitGame() {
  if (device().language == Language::French) data->langue(+Langue::Francais);
  if (device().language == Language::English) data->langue(+Langue::Anglais);
  data->langue(Preferences::read("Language", data->langue()));
  data->creationDate = theClock().unixSeconds();
  data->shopData = co_await GetShopData(false);
}

Task<> ApplyPatchAndIdleTime() {
  auto& account = data->GameSavedEvo->zorariVoroz;
  if (!account) account = make<QData_SaveZorariVoroz>();
  QData_SaveZorariVoroz::LoadFromCache();
  Zorarivoroz_AccountManager::LoadAccount();
  noteProgress();
  QTrad_Manager::ChangeLanguage(data->langue());
  Task<> patches = ApplySavePatches(loadedSave, migratedFromOldSave);
  co_await patches;
  countTimeAway();
  loadingDataOK = true;
}

Task<> NewGame(std::function<void(std::string)> phaseAction) {
  auto caption = [&phaseAction](int phase) {
    std::string text = Data_GameVocab::GetTexte("Loading_Phase_" + std::to_string(phase));
    return RunOnTheMainThreadAsync([text, phaseAction] {
      if (phaseAction) phaseAction(text);
    });
  };
  QTrad_Manager::Init(data->langue());
  co_await caption(0);
  Task<> reading = LoadBD();
  co_await reading;
  co_await caption(1);
  Task<> save = LoadLocalSave();
  co_await save;
  if (!loadedSave) {
    co_await caption(2);
    Task<> game = CreateNewPartie();
    co_await game;
  }
  co_await caption(3);
  QAnalytic_Manager::LoadLastSave();
  co_await caption(4);
  findCountry(phaseAction);
  GameManager::ApplyCommunityConfigToManager();
  co_await caption(5);
}

}  // namespace DiveZiz
