#include "account/Phone.h"

#include "Boot.h"
#include "Testing.h"
#include "engine/Background.h"
#include "engine/file/Folders.h"
#include "engine/web/WebRequest.h"
#include "save/OnlineSaveManager.h"
#include "shell/QNotificationPopUp_Manager.h"

using QWorld_Enum::statutUxCreaCompte;

QworldServer_Manager& phone::client() { return *QworldServer_Manager::instance; }

void phone::start() {
  player::start();
  QworldServer_Manager::Initialisation();
  frames(1);
}

void phone::putAway() {
  WebRequest::cancelAll();
  theWorld().clear();
  Background::wait();
}

void phone::use(const std::string& home) {
  putAway();
  Folders::home(home);
  boot();
  start();
  syncSession();
}

bool phone::until(const std::function<bool()>& test, double seconds) {
  for (int left = static_cast<int>(seconds * 60); left > 0 && !test(); --left) frames(1);
  return test();
}

bool phone::answerPopUp(bool again) {
  auto shown = QNotificationPopUp_Manager::instance->CurrentNotif();
  if (!shown) return false;
  QNotificationPopUp_Manager::CloseNotif();
  if (auto& action = again ? shown->okAction : shown->cancelAction) action();
  return true;
}

bool phone::syncSession() {
  client().SyncSessionServer_Launch();
  return until([] {
    answerPopUp();
    return +client().syncSessionPhase == 0 && +client().erreurConnexionPhase == 0 && +client().errorAuthPhase == 0;
  });
}

namespace {

void sign(const std::string& email, const std::string& pseudo, bool creates) {
  auto form = make<QworldRequest_UXCompteUserCreationConnexion>();
  form->email = email;
  form->password = form->password_confirmation = "secret1";
  form->pseudo = pseudo;
  auto mode = QWorld_Enum::modeRequeteCreaUX::email;
  auto& status = creates ? QworldServer_Manager::statut_UXCompteCrea : QworldServer_Manager::statut_UXCompteConnexion;
  if (creates)
    phone::client().ServerOp_UXCompteUser_Creation(form, mode);
  else
    phone::client().ServerOp_UXCompteUser_Connexion(form, mode);
  ASSERT_TRUE(phone::until([&] { return status != statutUxCreaCompte::s2_WaitingRequestResult; }));
  EXPECT_GE(status, statutUxCreaCompte::s3_Success_NewUser);
  EXPECT_LE(status, statutUxCreaCompte::s5_Success_OpenProfil);
  status = {};
}

}  // namespace

void phone::signUp(const std::string& email, const std::string& pseudo) { sign(email, pseudo, true); }
void phone::signIn(const std::string& email) { sign(email, "", false); }

phone::Mischief::Mischief(Studio& studio, Mood mood, std::string path) : studio(studio), path(std::move(path)) {
  studio.mood(mood, this->path);
  if (mood == Mood::Silence || mood == Mood::Endless) WebRequest::patience = 0.02f;
}

phone::Mischief::~Mischief() {
  studio.mood(Mood::Normal, path);
  WebRequest::patience = 1;
}
