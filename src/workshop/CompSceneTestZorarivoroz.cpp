// The account and the cloud, step by step, against the studio's servers on this machine; and what the client makes of
// it.
#include "account/QWorld_AccountWindow.h"
#include "account/QworldRequest.h"
#include "account/QworldServer_Manager.h"
#include "account_screens/QAvatar_Manager.h"
#include "core/DiveZiz_Log.h"
#include "core/QTrad_Manager.h"
#include "engine/file/Settings.h"
#include "engine/ui/Parts.h"
#include "engine/web/WebRequest.h"
#include "liveops/QDailyRewards_Manager.h"
#include "liveops/QDailyRewards_TestCalendars.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "platform/Networks.h"
#include "save/OnlineSaveManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "start/QLaunchingScreen_Manager.h"
#include "workshop/Comp_TestCombat.h"
#include "workshop/QAvatar_testBTN_Win.h"
#include "workshop/WorkshopButtons.h"

class CompSceneTestZorarivoroz final : public Bench {
 public:
  DESCRIBED(CompSceneTestZorarivoroz, Bench)

  void onDisabled() override { cts.cancel(); }

 protected:
  void build() override;

 private:
  using Client = QworldServer_Manager;
  using Phase = QWorld_Enum::syncSessionPhase;

  static void phase(Phase phase) {
    if (Client::instance) Client::instance->syncSessionPhase = phase;
  }
  void buildAccount();
  void buildCloud();
  void buildOthers();
  void openCloud(bool forceChoice);
  static void sign(Task<> (Client::*operation)(Ptr<Client::SignQuestion>, QWorld_Enum::modeRequeteCreaUX));
  static void TestUpdateInfosUser();
  static void TestUpdateRSUser();
  static void TestReward();
  static std::string lastRequest();
  static std::string session();
  static std::string errors();
  static std::string operations();

  Cancel cts;
  Ref<TextField> pseudo;
  Ref<Image> imageView;
};
FIELDS(CompSceneTestZorarivoroz)

void CompSceneTestZorarivoroz::build() {
  Client::Initialisation();
  buildAccount();
  buildCloud();
  buildOthers();
  heading("How it stands");
  reading(session);
  reading(all, lastRequest, [] {
    auto& client = Client::instance;
    return client && client->tempRequest && client->tempRequest->result == WebResult::Success;
  });
  reading(errors);
  reading(operations);
  // So that the game's own start runs below this panel, where there is one.
  if (auto& start = QLaunchingScreen_Manager::instance) start->SetPhase(QWorld_Enum::LoadingScreenPhase::ls0_Start);
}

void CompSceneTestZorarivoroz::buildAccount() {
  heading("Account");
  button("Create guest", WorkshopButtons::newGuest);
  button("Sync user", [] { phase(Phase::f3_SyncQwUser_Start); });
  button("Create profile", [] { phase(Phase::f5_CreateProfileService_Start); });
  button("Sync all", [] {
    if (Client::instance) Client::instance->SyncSessionServer_Launch();
  });
  button("Account", [] {
    DiveZiz::Log("je cliaue sur le bouton inscription");
    WorkshopButtons::openAccount();
  });
  button("Options", [] { QCore_UIManager::OpenWindow("UI_WinOption"); });
  button("Sign up", [] { sign(&Client::ServerOp_UXCompteUser_Creation); });
  button("Sign in", [] { sign(&Client::ServerOp_UXCompteUser_Connexion); });
  button("Change profile", TestUpdateInfosUser);
  button("Link Facebook", TestUpdateRSUser);
  pseudo = &field("name", Settings::text("test.pseudo"));
  using Operation = QWorld_Enum::qwRSTipeOperation;
  for (auto& [caption, operation] : {std::pair("Sign up by network", Operation::creationCompte),
                                     {"Sign in by network", Operation::connexion},
                                     {"Link Google", Operation::Synchro}})
    button(caption, [this, operation = operation] { Client::LoginGoogleTest(operation, pseudo->text()); });
}

void CompSceneTestZorarivoroz::buildCloud() {
  heading("Cloud");
  button("Get, and choose", [this] { openCloud(true); });
  button("Get", [this] { openCloud(false); });
  button("Save", [] {
    if (OnlineSaveManager::Instance && Client::instance && Client::instance->isIdentified())
      OnlineSaveManager::Instance->StartOnlineSave();
  });
  reading([] {
    auto& cloud = OnlineSaveManager::Instance;
    return cloud ? filled("{0}, {1}", OnlineSaveManager::OnlineSaveSystemState, cloud->myState) : "";
  });
  heading("Full synchronisation");
  button("Soon", quarter, [] {
    if (Client::instance) Client::instance->FLOR_Launch(false);
  });
  button("Now", quarter, [] {
    if (Client::instance) Client::instance->FLOR_Launch(true);
  });
  button("Pause", quarter, [] {
    if (Client::instance) Client::instance->FLOR_Pause();
  });
  button("Stop", quarter, [] {
    if (Client::instance) Client::instance->FLOR_Stop();
  });
}

void CompSceneTestZorarivoroz::buildOthers() {
  heading("Others");
  button("500 AP", TestReward);
  button("Calendar CAS2_1", [] {
    QDailyRewards_Manager::FillTestCalendarDataCAS2_1();
    QDailyRewards_Manager::InitDayliReward();
  });
  piece("map/calendar", {130, 140});
  button("Report", [] { Client::OpenWinReport("ceci est un test de report", nullptr); });
  button("Letter", [] {
    using QData_Enum::notifTipeButtons;
    QNotificationPopUp_Manager::ShowCustomNotif(QData_Enum::TypeNotificationDialog::confirmation, "Infos",
                                                Data_GameVocab::GetTexte("reportViaEmail_Notif"),
                                                notifTipeButtons::Continuer, notifTipeButtons::Annuler,
                                                [] { Client::OpenEmailApp("essai ", "ceci est un message d'essai"); });
  });
  button("Partners' server", [] { Comp_TestCombat::GetHeaders(); });
  auto& avatars = object().add<QAvatar_testBTN_Win>();
  avatars.btntest = &button("Avatars", nullptr);
  avatars.avatar = Template("account/avatars").copy(*panel().parent());
  avatars.chosen.add([this](int id) {
    setPicture(imageView, QAvatar_Manager::LoadAvatarSprite(id));
    imageView->enabled(true);
    show(imageView, true);
  });
  nextRow();
  button("Clear picture", [this] { imageView->enabled(false); });  // Without a picture it would be a white box.
  button("Close picture", [this] { show(imageView, false); });
  imageView = &picture(120, 120);
  imageView->picture = QAvatar_Manager::LoadAvatarSprite(avatars.worn);
}

// Guests have no cloud.
void CompSceneTestZorarivoroz::openCloud(bool forceChoice) {
  if (!OnlineSaveManager::Instance || !Client::instance || !Client::instance->isIdentified()) return;
  cts = Cancel();
  OnlineSaveManager::Instance->Initialize(cts, forceChoice);
}

// --- Requests, with what the settings call a test ---

void CompSceneTestZorarivoroz::sign(Task<> (Client::*operation)(Ptr<Client::SignQuestion>,
                                                                QWorld_Enum::modeRequeteCreaUX)) {
  if (!Client::instance) return;
  auto form = make<Client::SignQuestion>();
  form->email = Settings::text("test.email");
  form->password = form->password_confirmation = Settings::text("test.password");
  form->pseudo = Settings::text("test.pseudo");
  (*Client::instance.*operation)(form, QWorld_Enum::modeRequeteCreaUX::email);
}

void CompSceneTestZorarivoroz::TestUpdateInfosUser() {
  if (!Client::instance) return;
  auto form = make<QworldRequest_UXUserUpdateInfos>();
  form->FillRequestWithSessionInfo();
  form->gender = "man";
  form->name = Settings::text("test.name");
  form->firstname = Settings::text("test.firstname");
  form->phoneCode = Settings::text("test.phoneCode");
  form->phone = Settings::text("test.phone");
  form->countryCode = Settings::text("test.country");
  form->city = Settings::text("test.city");
  form->profile->pseudo = Settings::text("test.pseudo");
  form->profile->grade = "Assistant";
  form->profile->avatar_id = 10;
  Client::instance->ServerOp_UXUpdteUserinfos(form);
}

void CompSceneTestZorarivoroz::TestUpdateRSUser() {
  if (!Client::instance) return;
  auto form = make<QworldRequest_UXUserUpdateRS>();
  auto& identity = *form->network;
  auto found = Networks::identityOf("facebook", Settings::text("test.networkEmail"));
  identity.provider = "facebook";
  identity.token = found.token;
  identity.id = found.id;
  identity.name = Settings::text("test.name");
  identity.email = found.email;
  identity.avatar = identity.avatar_original = Settings::text("test.pictures") + "/avatar.png";
  Client::instance->ServerOp_UXUpdateUserRS(form, QWorld_Enum::RS_SyncOperation::sync);
}

void CompSceneTestZorarivoroz::TestReward() {
  using namespace QLootingSystem_RewardManager;
  AddReward(MakeCurrencyReward(RewardSource::SuccesInGame, QData_Enum::CurrencyTypes::AP, 500));
  DiveZiz::Log("je clique sur le bouton test rewards {0}", payments()->recompense_pending.size());
  ShowRewards();
}

// --- What the client says. No key, no address, no name, no server's answer ---

std::string CompSceneTestZorarivoroz::session() {
  auto& client = Client::instance;
  if (!client) return "";
  auto& user = client->qwUserInfos;
  std::string who = !user                  ? "Vide"
                    : user->isIdentified() ? "identifié"
                    : user->isGhost()      ? "Ghost/invité"
                    : user->isCorrect()    ? "Correcte"
                                           : "Incorrecte";
  std::string text = filled("Phase Sync Session = {0}\nEtat Session QWUser = {1}", client->syncSessionPhase, who);
  if (user) text += "\nQwUser uuid = " + user->uuidQWUser;
  if (auto& profile = client->qwProfileInfos)
    text += filled("\n uidProfileService = {0}     Pseudo = {1} idAvatar = {2}", profile->uidProfileService,
                   profile->pseudo, profile->avatar_id);
  if (user) {
    text += "\n RS ETAT: ";
    for (const char* name : {"facebook", "google", "apple", "tiktok"}) {
      auto& known = *user->network(name);
      text += filled("{0}: {1} ", name, known && !known->token.empty() ? "SyncOK" : "NotSync");
    }
  }
  if (client->qwDeviceSession) text += "\n" + client->qwDeviceSession->ToString();
  return text +
         filled("\nPhase FLOr = {0}  |  Chrono for Next Flor = {1}", client->florPhase, textOf(client->florChrono, 0));
}

std::string CompSceneTestZorarivoroz::lastRequest() {
  auto& client = Client::instance;
  if (!client || !client->tempRequest) return "......Pas de requetes pour le moment.......";
  auto& request = *client->tempRequest;
  std::string text = filled("-Code Resultat = {0}\n \n", request.status);
  if (request.result == WebResult::Success) return text + "-------SUCCESS Handler----- \n";
  text += "-------ERROR Handler----- \n" + request.error;
  if (Client::interBlocageDevice) text += "\nAnother phone holds this account.";
  return text;
}

std::string CompSceneTestZorarivoroz::errors() {
  auto& client = Client::instance;
  if (!client) return "";
  return filled(
      "Phase Erreur de connexion: {0}\nAutoRepair Erreur: Tentative: {1} cooldown = {2}\n"
      "Phase Erreur Authentification: {3}    Nb Error Auth{4}/{5}",
      client->erreurConnexionPhase, client->erreurConnexionCompteur, textOf(client->erreurQwCooldownChrono, 1),
      client->errorAuthPhase, client->erreurAuthCompteur, client->config->errorAuthMax);
}

std::string CompSceneTestZorarivoroz::operations() {
  auto state = [](const Ref<Component>& window) {
    auto* open = QWorld_AccountWindow::in(window);
    return open ? nameOf(static_cast<QWorld_Enum::qw_HudState>(open->myState)) : "";
  };
  auto* passport = QWorld_AccountWindow::in(Client::_winPassport);
  return filled("Etat de la requete de creation : {0}\nEtat de la fentre de creation:{1}\n",
                Client::statut_UXCompteCrea, state(Client::_winCreationCompte)) +
         filled("Etat de la requete de connexion : {0}\nEtat de la fentre de connexion :{1}\n",
                Client::statut_UXCompteConnexion, state(Client::_winConnexion)) +
         filled("Etat de la requete de passort  : {0}\nEtat de la fentre de passort :{1}\n",
                Client::statut_UXUserInfosUpdate,
                passport ? nameOf(static_cast<QWorld_Enum::qw_ProfilHudState>(passport->myState)) : "") +
         filled("Etat de la requete signaler erreur  : {0}\nEtat de la fentre signaler erreur :{1}",
                Client::statut_UXReportError, state(Client::_winReport));
}
