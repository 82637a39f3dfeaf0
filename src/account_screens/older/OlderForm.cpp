#include "account_screens/older/OlderForm.h"

#include "account/QworldServer_Manager.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "account_screens/AccountForm.h"
#include "account_screens/older/UI_WinCompteDetecte.h"
#include "account_screens/older/UI_WinConnection.h"
#include "account_screens/older/UI_WinConnexionRate.h"
#include "account_screens/older/UI_WinPasswordOublie.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "platform/Networks.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shop/GameManager_Packs.h"
#include "shop_screens/older/UI_WinBravo.h"

FIELDS(OlderForm, btn_Close, loaderOTP)

namespace older = Zorarivoroz_AccountManager;
using QData_Enum::AnalyticEvent;

// New to this game is who hears 201 or 202, and has had his gift.
static int giftOf(int code) { return code == 200 ? 0 : older::giftFor(code == 202); }

void OlderForm::congratulate(bool creation, int gift) {
  using GameManager::SpokenNumber;
  older::nbEssaieConnect = 0;  // Only refusals in a row count.
  auto points = [](int ap) { return "+ " + SpokenNumber(ap) + " AP"; };
  int more = creation ? 0 : std::max(0, gift - older::giftFor(false));  // A new account is told of all at once.
  QCore_UIManager::OpenWindow<UI_WinBravo>(
      {creation ? UI_WinBravo::View::Inscription : UI_WinBravo::View::Connection,
       vocab(creation ? "UI_WinTavrinBravo_inscription_0" : "UI_WinTavrinBravo_connexionOK_0"),
       vocab(!creation  ? "UI_WinTavrinBravo_connexionOK_2"
             : gift > 0 ? "UI_WinTavrinBravo_inscription_1"
                        : "UI_WinTavrinBravo_inscription_2"),
       gift > 0 ? points(gift - more) : "", gift > 0 ? Picture() : Picture("vedov/cheer"), more > 0 ? points(more) : "",
       more > 0 ? replaced(vocab("UI_WinTavrinBravo_connexionOK_1"), "#X", SpokenNumber(more)) : ""});
}

bool OlderForm::OpenWindow(const Args&) {
  onClick(btn_Close, [this] { leave(); });
  onEnabled();
  return true;
}

bool OlderForm::CloseWindow(const Args&) {
  DiveZiz::Log("[Session] Fermeture de {0}", object().name);
  return true;
}

void OlderForm::leave() { QCore_UIManager::CloseWindow(type().name().c_str()); }

Task<bool> OlderForm::begin(Action again) {
  show(loaderOTP, true);
  bool online = co_await QworldServer_Manager::TestInternetConnexion();
  if (online) co_return true;
  show(loaderOTP, false);
  QCore_UIManager::OpenWindow<UI_WinSessionError>({nullptr, UI_WinSessionError::ErreurInternet, "", "", again});
  co_return false;
}

void OlderForm::fail(int code, const char* detail, Action again) {
  std::string message = code == 0 ? "" : std::to_string(code);
  QCore_UIManager::OpenWindow<UI_WinSessionError>(
      {nullptr, UI_WinSessionError::ErreurServeur, message, replaced(vocab(detail), "#X", message), again});
}

void OlderForm::networkFails(int kind, Action again) {
  QCore_UIManager::OpenWindow<UI_WinSessionError>({nullptr, UI_WinSessionError::ErreurRS, "", "", again, kind});
}

Task<> OlderForm::login(std::string email, std::string password) {
  Action again = weak(this, [this, email, password] { login(email, password); });
  auto beginning = begin(again);
  if (!co_await beginning) co_return;
  int network = older::tmpTypeConnexion;
  auto asking = older::LoginZorariVoroz(email, password);
  int code = co_await asking;
  show(loaderOTP, false);
  if (code >= 200 && code <= 202) {
    bool atTitle = LoadingManager::CurrentScene == QData_Enum::SceneLoad::Titre;
    tell(atTitle ? AnalyticEvent::QW_Profil_LoginOKSceneTitre : AnalyticEvent::QW_Profil_LoginCompte_Success);
    GameManager::HandlePackAsGifts();
    congratulate(false, giftOf(code));
    co_return leave();
  }
  if (code == 401) ++older::nbEssaieConnect;
  if (network != 0 && (code == 401 || code == 404))  // He has typed nothing that could be wrong.
    networkFails(network, again);
  else if (code == 401)
    wrongPassword();
  else if (code == 404)
    unknownAccount();
  else
    fail(code, "UI_WinSessionError_14", again);
  if (older::nbEssaieConnect < older::nbMaxEssaieConnect) co_return;
  older::nbEssaieConnect = 0;
  goTo<UI_WinConnexionRate>();
}

Task<> OlderForm::createAccount() {
  Action again = weak(this, [this] { createAccount(); });
  auto beginning = begin(again);
  if (!co_await beginning) co_return;
  auto asking = older::CreateAccount(older::tmpEmail, GameManager::data->langue());
  int code = co_await asking;
  show(loaderOTP, false);
  if (code == 409) co_return goTo<UI_WinCompteDetecte>();
  if (code < 200 || code > 202) co_return fail(code, "UI_WinSessionError_13", again);
  tell(AnalyticEvent::QW_Profil_CreatioCompteSuccess);
  congratulate(true, giftOf(code));
  leave();
}

Task<> OlderForm::sendLetter(bool forgotten) {
  Action again = weak(this, [this, forgotten] { sendLetter(forgotten); });
  auto beginning = begin(again);
  if (!co_await beginning) co_return;
  auto asking = older::SendEmailForResetPasswordOrCompleteData(forgotten, older::tmpEmail, GameManager::data->langue());
  int code = co_await asking;
  show(loaderOTP, false);
  if (code == 202)
    goTo<UI_WinPasswordOublie>({forgotten});
  else if (code == 404)
    goTo<UI_WinConnection>({true});
  else
    fail(code, forgotten ? "UI_WinSessionError_16" : "UI_WinSessionError_15", again);
}

Task<> OlderForm::goOnWith(QWorld_Enum::qw_InscriptionType network, bool creates) {
  using Network = QWorld_Enum::qw_InscriptionType;
  using Kind = QData_Enum::TipeConnction;  // Which counts them in its own way.
  if (network != Network::Google && network != Network::Facebook && network != Network::Apple) co_return;
  int kind = +(network == Network::Google ? Kind::Gmail : Kind::Facebook);
  std::string provider = network == Network::Google ? "google" : "facebook";
  Action again = weak(this, [this, network, creates] { goOnWith(network, creates); });
  auto beginning = begin(again);
  if (!co_await beginning) co_return;
  if (network == Network::Apple) co_return show(loaderOTP, false);
  auto found = co_await Networks::signIn(provider);
  show(loaderOTP, false);
  if (found.answer == NetworkAnswer::Cancelled) co_return;
  if (found.answer == NetworkAnswer::Failed) co_return networkFails(kind, again);
  older::data_rs = make<Zorarivoroz_RsRequest>();
  older::data_rs->provider = provider;
  older::data_rs->id = found.id;
  older::data_rs->token = found.token;
  older::data_rs->expiresIn = static_cast<double>(found.expires);
  older::data_rs->email = found.email;
  older::data_rs->name = found.name;
  older::data_rs->avatar = found.picture;
  if (network == Network::Google) older::data_rs->avatar_original = found.picture;
  if (!found.picture.empty()) older::tmpAvatar = found.picture;
  older::tmpTypeConnexion = kind;
  older::tmpEmail = found.email;  // Not what stood in the form.
  if (creates)
    createAccount();
  else
    login("", "");
}

void OlderForm::tell(AnalyticEvent event) {
  QAnalytic_Manager::SendAnalyticRepeatEvent(event, "User: " + std::to_string(older::userAccount->id),
                                             "at: " + theClock().local().iso().substr(0, 10));
}
