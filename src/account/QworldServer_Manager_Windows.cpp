// Opens the account's windows. Everybody asks here: what a window is given stands in one place.
#include "account/QworldServer_Manager.h"
#include "core/GameManager.h"
#include "core/GameManager_Tuning.h"
#include "engine/file/Settings.h"
#include "engine/web/WebRequest.h"
#include "platform/Links.h"
#include "save/OnlineSaveManager.h"
#include "shell/QCore_UIManager.h"

using Client = QworldServer_Manager;

namespace {

constexpr char presentation[] = "QWorld_UIWin_Presentationqw";

// The purse stays beside these windows on the map.
void open(const char* window, const Args& with) {
  bool onMap = GameManager::CurrentScene() == QData_Enum::SceneLoad::Continent;
  QCore_UIManager::OpenWindow(window, with, onMap ? ScreenTypes{"QCurrencies_WalletMain_Hud"} : ScreenTypes{});
}

void closePresentation() {
  if (QCore_UIManager::GetOpenedWindowOfType(presentation)) QCore_UIManager::CloseWindow(presentation);
}

}  // namespace

void Client::OpenWinConnexion() { open("QWorld_UIWin_Connexion", {std::string()}); }

void Client::OpenWinCreationCompte(const std::string& email) {
  auto& cloud = OnlineSaveManager::Instance;
  if (cloud && cloud->isAnotherAccounts()) return cloud->OfferOwnGame([] {});
  open("QWorld_UIWin_CreationCompte", {email});
}

void Client::OpenWinCompteReconnu(const std::string& email, bool activeIncorrectPassWord) {
  open("QWorld_UIWin_Connexion", {email, activeIncorrectPassWord});
}

void Client::OpenWinBravo(bool firstLogin) {
  closePresentation();
  open("QWorld_UIWin_Bravo", {QVectorN(GameManager::bonusInscriptionQw), firstLogin});
}

void Client::OpenWinPassport() {
  closePresentation();
  open("QWorld_UIWin_Profil", {});
}

void Client::OpenWinForgetPassword(const std::string& email) { open("QWorld_UIWin_MotDePasseOublie", {email}); }

void Client::OpenWinZorariVoroz(bool launchSynchro) { open(presentation, {launchSynchro}); }

Task<> Client::AutoShowWinPresentationQw() {
  auto wanted = [] { return instance && !instance->isIdentified() && !alradyAutoShowQwPresentionWin; };
  if (!wanted()) co_return;
  bool online = co_await TestInternetConnexion();
  if (online && wanted()) OpenWinZorariVoroz(false);
}

void Client::OpenWinReport(const std::string& messagePreRempli, Action oncloseAction) {
  if (!instance) return;
  if (QCore_UIManager::GetOpenedWindowOfType("QWorld_UI_SignalerProbleme")) return;
  if (instance->tmpLogErrorRequete.empty()) instance->tmpLogErrorRequete = instance->LogErreurAvantAuthFix();
  open("QWorld_UI_SignalerProbleme", {messagePreRempli, oncloseAction});
}

std::string Client::GetCurrencyNames(int type) {
  static constexpr const char* names[] = {"", "Vostras", "Vodavaz", "AP"};
  return type > 0 && type < 4 ? names[type] : "";
}

void Client::OpenEmailApp(const std::string& subject, const std::string& body) {
  openLink("mailto:" + Settings::text("links.support") + "?subject=" + urlEncoded(subject) +
           "&body=" + urlEncoded(body));
}
