#include "account/QworldServer_Manager.h"

#include "account/QWorld_AccountWindow.h"
#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/PileReader.h"
#include "engine/object/World.h"
#include "services/RemoteConfigSystem_Manager.h"

FIELDS(QworldServer_Manager)

using Client = QworldServer_Manager;

namespace {

// What the last run, or the last player of this phone, has left.
AT_START = Features::reset([] {
  Client::interBlocageDevice = Client::alradyAutoShowQwPresentionWin = false;
  Client::countryCodeTmp = Client::playerPseudoForCreationWithRs = "";
  Client::statut_UXCompteCrea = Client::statut_UXCompteConnexion = {};
  Client::statut_UXUserInfosUpdate = {};
  Client::statut_UXUserRSUpdate = {};
  Client::statut_UXReportError = Client::statut_UXForgetPassword = {};
});

template <class Record>
void read(Ptr<Record>& into) {
  into = nullptr;
  PileReader<Record> files;
  if (auto record = files.next()) {
    into = record;
    files.keep(*record);
  } else if (!files.empty()) {
    DiveZiz::LogError("Tous les fichiers de ProfilsSaves sont corrompus");
  }
}

}  // namespace

bool DiveZiz::json::enciphers() { return !Client::instance || Client::instance->config->saveFilesCrypted; }

void Client::Initialisation() {
  if (instance) return;
  theWorld().lasting().addChild("~~ QWORLD_MANAGER ~~").add<Client>();
  instance->LoadingSessionServerLocale(instance->config->saveFilesCrypted);
  instance->config->SetupBaseURL(0);
}

void Client::GetTavrinConfigToRemote() {
  if (!instance) return;
  auto published = RemoteConfigSystem_Manager::GetConfig<QWorldConfig_Data>(QData_Enum::TypeRemote::qwServerConfig);
  DiveZiz::Log(" [remote] j'ai recupere les remotes {0}", published != nullptr);
  if (published) instance->config = published;
  instance->config->SetupBaseURL(0);
}

// Each arrival on the map brings everything in line with the servers, once the player is at rest there.
void Client::onCreated() {
  instance = this;
  theWorld().sceneChanged.add(weak(this, [this](std::string, std::string) {
    if (GameManager::CurrentScene() == QData_Enum::SceneLoad::Continent) FLOR_Launch(false);
  }));
}

void Client::onFrame() {
  forgetClosedWindows();
  Update_SyncSessionServer();
  Update_ErrorConnexion();
  Update_ErreurAuthentification();
  Update_FLOR();
  UpdateKdoSyncServer();
}

// Who has gone away waits for nothing any more. Else a failure would lead back to his window instead of on.
void Client::forgetClosedWindows() {
  auto waits = [](const Ref<Component>& window) {
    auto* open = QWorld_AccountWindow::in(window);
    return open && open->myState > 0;
  };
  synchManuelLaunchedByWinProfil &= waits(_winPassport);
  synchManuelLaunchedBywinReport &= waits(_winReport);
  synchManuelLaunchedByWinTavrinPresentation &= waits(_winPresentationQW);
}

// --- On this device ---

// Each file tells by itself whether it is enciphered.
void Client::LoadingSessionServerLocale(bool) {
  read(qwUserInfos);
  read(qwProfileInfos);
  read(qwDeviceSession);
  if (qwDeviceSession) qwDeviceSession->active = false;
}

void Client::SauvegardeSessionQW() {
  if (qwUserInfos) qwUserInfos->SauvegardeLocaleTambour();
  if (qwProfileInfos) qwProfileInfos->SauvegardeLocaleTambour();
  if (qwDeviceSession) qwDeviceSession->SauvegardeLocaleTambour();
}

void Client::EraseAllZorariVorozFiles() {
  if (qwUserInfos) qwUserInfos->EraseAllSaveFilesTambour();
  if (qwProfileInfos) qwProfileInfos->EraseAllSaveFilesTambour();
  if (qwDeviceSession) qwDeviceSession->EraseAllSaveFilesTambour();
}
