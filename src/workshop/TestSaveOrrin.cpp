// What surrounds a save: the configuration, the account, gifts from the studio.
#include <sstream>

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/file/Settings.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "save/GameManager_Load.h"
#include "save/PlayerRun_Manager.h"
#include "save/SaveDatas.h"
#include "save/UI_OnlineSavesManager.h"
#include "save/UI_WinActiveSave.h"
#include "save/Zorarivoroz_SavePatchManager.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/QCore_UIManager.h"
#include "workshop/WorkshopButtons.h"

class TestSaveOrrin final : public Bench {
 public:
  DESCRIBED(TestSaveOrrin, Bench)

 protected:
  void build() override;

 private:
  Task<> LoadGames();
  static Task<> showMended();
  static void AddKDOToSave();
  static void GrantReward();
  static std::string gifts();
  std::string states() const;

  bool canShowSave = false;
  std::string allKdo;
};
FIELDS(TestSaveOrrin)

void TestSaveOrrin::build() {
  heading("Save, configuration, gifts");
  button("Configuration", [] { RemoteConfigSystem_Manager::Init(); });
  button("Account", [] {
    QworldServer_Manager::Initialisation();
    QworldServer_Manager::instance->config->SetupBaseURL(+QWorld_Enum::baseURLMode::ServeurTestOnline);
  });
  button(" LoadGames: ", [this] { LoadGames(); });
  button("A gift comes", AddKDOToSave);
  button("Show the gifts", [this] { allKdo = gifts(); });
  button("Gifts' window", [] { QCore_UIManager::OpenWindow("Qworld_WinKdo_UI"); });
  button("Ask for gifts", [] {
    auto& client = QworldServer_Manager::instance;
    if (!client) return;
    client->FLOR_Launch(true);
    client->florPhase = QWorld_Enum::FlorPhase::f13_QWMessageSync_Start;
  });
  button("Take all gifts", GrantReward);
  heading("Games of earlier phones");
  button("The games app", [] { QCore_UIManager::OpenModal<UI_WinActiveSave>(); });
  button("Two addresses", [this] {
    UI_WinActiveSave::Chosen chosen = [this](const std::string& email) { tell("he plays with " + email); };
    QCore_UIManager::OpenModal<UI_WinActiveSave>({chosen, std::string("new@a.example"), std::string("old@a.example")});
  });
  button("A mended game", [] { showMended(); });
  piece("save/game-services", {420, 100});
  reading([this] { return lastWords(3); });
  reading([this] { return states(); });
  reading([this] { return allKdo; });
}

std::string TestSaveOrrin::states() const {
  auto& client = QworldServer_Manager::instance;
  bool ready = RemoteConfigSystem_Manager::IsRunning() && RemoteConfigSystem_Manager::isRemoteConfigReady();
  bool charged = canShowSave && GameManager::data && GameManager::data->GameSavedEvo;
  return filled("ETAT QW: {0}\nETAT RC: {1}\n{2}\n", bool(client), ready,
                charged ? "SAVE CHARGED" : "SAVE NOT CHARGED") +
         (client ? filled("phase flor: {0}  \n phase kdo {1}", client->florPhase, QworldServer_Manager::PhaseKdo())
                 : " Server down");
}

Task<> TestSaveOrrin::LoadGames() {
  PlayerRun_Manager::Initialisation();
  canShowSave = false;
  co_await until([] { return bool(PlayerRun_Manager::instance); });
  co_await GameManager::ChargerPartie(0);
  canShowSave = true;
}

// The present one, with some stars more: as the studio would send it.
Task<> TestSaveOrrin::showMended() {
  auto restoring = SaveDatas::RestoreAll(SaveDatas::ExtractAll(GameManager::data));
  auto mended = co_await restoring;
  mended->etoiles += 5;
  Zorarivoroz_SavePatchManager::patchData.bkpSave = mended;
  UI_OnlineSavesManager::AskForMended(mended, [] { Zorarivoroz_SavePatchManager::ApplyPatchedSave(); });
}

// --- Gifts ---

std::string TestSaveOrrin::gifts() {
  auto profile = GameManager::dataProfilPlayer();
  if (!profile) return "";
  return "KDO A RECUP: \n " + toJson(profile->KdoARecuperer, Form::General, true) + "  \n KDO DEJA TAKE: \n " +
         toJson(profile->kdoDejaRecupere, Form::General, true);
}

// As if the studio had sent it: of each pack that it publishes, two.
void TestSaveOrrin::AddKDOToSave() {
  auto profile = GameManager::dataProfilPlayer();
  if (!profile) return;
  constexpr char uid[] = "KDOX_1";
  if (profile->KdoARecuperer.find([&](auto& gift) { return gift->metadata->uidKdo == uid; })) return;
  auto gift = make<Qworld_Kdo_Data>();
  std::istringstream tags(Settings::text("test.gifts"));
  for (std::string tag; tags >> tag;) {
    if (!RemoteConfigSystem_Manager::IsMetaDataPackExist(tag)) continue;
    gift->allTagPack.add(tag);
    gift->allPackQte.add(2);
  }
  if (gift->allTagPack.empty()) return;
  gift->metadata->uidKdo = uid;
  gift->metadata->kdoStatu = QData_Enum::KDOStatu::recu;
  gift->datelastMAJlocale = theClock().utc().ticks;
  gift->lastDateSyncQW = gift->datelastMAJlocale - 2 * 10000000;
  profile->KdoARecuperer.add(gift);
}

void TestSaveOrrin::GrantReward() {
  using namespace QLootingSystem_RewardManager;
  auto profile = GameManager::dataProfilPlayer();
  if (!profile || profile->KdoARecuperer.empty()) return;
  std::vector<std::pair<int, int>> totals;  // by currency, in the order in which they come
  for (auto& gift : profile->KdoARecuperer)
    for (int place = 0; place < gift->allTagPack.size(); ++place) {
      auto pack = RemoteConfigSystem_Manager::GetMetaDataPack(gift->allTagPack[place]);
      if (!pack || !gift->allPackQte.has(place)) continue;
      for (auto& reward : pack->rewards) {
        auto known =
            std::find_if(totals.begin(), totals.end(), [&](auto& total) { return total.first == reward->code; });
        if (known == totals.end()) known = totals.insert(known, {reward->code, 0});
        known->second += toInt(static_cast<float>(gift->allPackQte[place]) * reward->x);
      }
    }
  // Rewards and marks go to the disk together, since nothing here waits.
  for (auto [currency, amount] : totals)
    AddReward(
        MakeCurrencyReward(RewardSource::AnnoncesTavrin, static_cast<QData_Enum::CurrencyTypes>(currency), amount));
  for (auto& gift : profile->KdoARecuperer) {
    gift->metadata->kdoStatu = QData_Enum::KDOStatu::recupere;
    profile->kdoDejaRecupere.add(DiveZiz::Clone(gift->metadata));
  }
  profile->KdoARecuperer.clear();
  ShowRewards();
}
