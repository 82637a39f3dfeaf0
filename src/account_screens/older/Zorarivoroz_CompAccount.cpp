#include "account_screens/older/Zorarivoroz_CompAccount.h"

#include <nlohmann/json.hpp>

#include "account/RequestResponse.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "account_screens/older/UI_WinCompteDetecte.h"
#include "account_screens/older/UI_WinConnection.h"
#include "account_screens/older/UI_WinConnexionRate.h"
#include "account_screens/older/UI_WinCreerCompte.h"
#include "account_screens/older/UI_WinPasMoi.h"
#include "account_screens/older/UI_WinPasswordOublie.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Device.h"
#include "core/DiveZiz_Log.h"
#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "engine/file/Settings.h"
#include "engine/type/Letters.h"
#include "platform/Links.h"
#include "shell/QNotification_ModalWin.h"
#include "shop/GameManager_Packs.h"

FIELDS(Zorarivoroz_CompAccount)

using Comp = Zorarivoroz_CompAccount;
using Windows = QCore_UIManager;
namespace older = Zorarivoroz_AccountManager;

namespace {

template <class Form>
Ref<Form> opened() {
  return Windows::GetOpenedWindowOfType<Form>();
}

template <class Form>
void open(const Args& with = {}) {
  if (Windows::OpenWindow<Form>(with)) Comp::CloseOtherWin(ScreenType::of<Form>());
}

// The account is this phone's from now on. Its gift comes once.
void welcome(const RequestResponse& reply, bool creation, bool welcomed) {
  welcomed = welcomed || reply.user->confirmedAccount;
  older::AssignUserAfterRequest(reply.user, reply.access_token);
  reply.user->isConnected = reply.user->confirmedAccount = true;
  if (!welcomed) older::RewardOnConnection(!creation);
  OlderForm::congratulate(creation, welcomed ? 0 : older::giftFor(!creation));
  older::SaveAccount();
  Comp::CloseWin();
}

}  // namespace

// --- Windows ---

void Comp::OpenWinCreeCompte() { open<UI_WinCreerCompte>(); }

void Comp::OpenWinConnecte() {
  older::nbEssaieConnect = 0;
  open<UI_WinConnection>();
}

void Comp::OpenConnexionRate() { open<UI_WinConnexionRate>(); }

void Comp::OpenWinCompteDetecte() {
  older::nbEssaieConnect = 0;
  open<UI_WinCompteDetecte>();
}

void Comp::OnCestPasMoiClick() { open<UI_WinPasMoi>(); }

void Comp::OpenWinMdpOublie(bool forgotten) { Windows::OpenWindow<UI_WinPasswordOublie>({forgotten}); }

void Comp::CloseOtherWin(const ScreenType& except) {
  for (auto& type :
       {ScreenType::of<UI_WinCreerCompte>(), ScreenType::of<UI_WinConnection>(), ScreenType::of<UI_WinConnexionRate>(),
        ScreenType::of<UI_WinCompteDetecte>(), ScreenType::of<UI_WinPasMoi>(), ScreenType::of<UI_WinPasswordOublie>()})
    if (type.name() != except.name()) Windows::CloseWindow(type);
}

bool Comp::IsWinOpen() {
  return opened<UI_WinCreerCompte>() || opened<UI_WinConnection>() || opened<UI_WinConnexionRate>() ||
         opened<UI_WinPasMoi>() || opened<UI_WinPasswordOublie>();
}

void Comp::OpenZorarivoroz() { openLink(Settings::text("links.account")); }

// --- The forms' buttons ---

void Comp::serve(UI_WinCreerCompte& form) {
  onClick(form.btn_Ok, weak(this, [this] { OnCreerCompteClick(QData_Enum::TipeInscription::Email); }));
  form.listRs->SetupRs(weak(this, &Comp::askNetwork));
}

void Comp::serve(UI_WinConnection& form) {
  onClick(form.btn_Ok, weak(this, &Comp::OnConnectOkClick));
  onClick(form.btn_PwdOblie, weak(this, [this] { OnSendMailPwdClick(true); }));
  onClick(form.btn_NoPassword, weak(this, &Comp::OnSendMailPasDePwdClick));
  onClick(form.btn_Back, weak(this, &Comp::OnConnectBackClick));
  form.listRs->SetupRs(weak(this, &Comp::askNetwork));
}

void Comp::serve(UI_WinCompteDetecte& form) {
  onClick(form.btn_Ok, weak(this, &Comp::OnDetecteOkClick));
  onClick(form.btn_PasMoi, weak(this, &Comp::OnCestPasMoiClick));
  onClick(form.btn_PwdOublie,
          weak(this, [this] { OnSendMailPwdClick(false); }));  // It shows the address, and has no field for it.
  onClick(form.btn_NoPassword, weak(this, &Comp::OnSendMailPasDePwdClick));
}

void Comp::serve(UI_WinPasswordOublie& form) { onClick(form.btn_ResendMail, weak(this, &Comp::ReSendEmail)); }

// --- Signing in ---

Task<> Comp::OnConnectOkClick() {
  auto form = opened<UI_WinConnection>();
  if (!form || form->loaderShows()) co_return;
  std::string email = trimmed(form->inputField_Email->text()), password = form->inputField_Mdp->text();
  if (email.empty() || password.empty()) co_return alert(form->mdpAlert, "UI_WinTavrinConnection_9");
  if (!DiveZiz::IsEmail(email)) co_return alert(form->emailAlert, "qw_FormError_email");
  older::tmpEmail = email;
  auto signing = signIn(form, password, form->mdpAlert, false);
  co_await signing;
}

Task<> Comp::OnDetecteOkClick() {
  auto form = opened<UI_WinCompteDetecte>();
  if (!form || form->loaderShows() || form->inputField_Mdp->text().empty()) co_return;
  if (!DiveZiz::IsEmail(older::tmpEmail)) co_return;
  auto signing = signIn(form, form->inputField_Mdp->text(), form->mdpAlert, true);
  co_await signing;
}

// Only the servers' word signs anybody in. Who is refused three times in a row, and then once more, is offered another
// way.
Task<> Comp::signIn(Ref<OlderForm> form, std::string password, Ref<QWorld_AlertObject_Comp> beside, bool detected) {
  Action again = weak(this, [=, this] {
    if (form) signIn(form, password, beside, detected);
  });
  auto beginning = form->begin(again);
  if (!co_await beginning) co_return;
  auto& user = *older::userAccount;
  user.needGhost();
  nlohmann::ordered_json question = {{"qw_id", std::to_string(user.id)},
                                     {"service_tag", DiveZiz::zorariVorozServiceTag},
                                     {"email", older::tmpEmail},
                                     {"password", password},
                                     {"ghost", user.ghost},
                                     {"secutiers", user.secutiers}};
  auto asking = QWebManager::WebPOST(older::accountServer() + "/login", question.dump(), QWebManager::json);
  auto answer = co_await asking;
  if (!form) co_return;  // The player has closed it.
  show(form->loaderOTP, false);
  auto reply = answer.code == 200 ? RequestResponse::in(answer.body) : nullptr;
  if (reply && reply->user && !reply->user->email.empty()) {
    welcome(*reply, false, !detected && older::userAccount->confirmedAccount);
    GameManager::HandlePackAsGifts();
    co_return;
  }
  alert(beside, answer.code == 404   ? "UI_WinTavrinConnection_3"
                : answer.code == 401 ? (detected ? "UI_WinTavrinCompteDetecte_9" : "UI_WinTavrinConnection_10")
                                     : (detected ? "UI_WinTavrinCompteDetecte_4" : "UI_WinTavrinConnection_4"));
  if (older::nbEssaieConnect++ < older::nbMaxEssaieConnect) co_return;
  older::nbEssaieConnect = 0;
  OpenConnexionRate();
}

// --- New accounts, and letters ---

Task<> Comp::OnCreerCompteClick(QData_Enum::TipeInscription tipeInscription) {
  auto form = opened<UI_WinCreerCompte>();
  if (!form || form->loaderShows()) co_return;
  if (tipeInscription == QData_Enum::TipeInscription::Email) {
    std::string email = trimmed(form->inputField_Email->text());
    if (!DiveZiz::IsEmail(email)) co_return alert(form->emailAlert, "qw_FormError_email");
    older::tmpEmail = email;
  }
  Action again = weak(this, [this, tipeInscription] { OnCreerCompteClick(tipeInscription); });
  auto beginning = form->begin(again);
  if (!co_await beginning) co_return;
  auto asking =
      QWebManager::WebPUT(older::accountServer() + "/user", older::accountUpdate(older::tmpEmail), QWebManager::json);
  auto answer = co_await asking;
  if (!form) co_return;
  show(form->loaderOTP, false);
  auto reply = answer.code == 200 || answer.code == 409 ? RequestResponse::in(answer.body) : nullptr;
  if (answer.code == 409) {
    older::knownAccount = reply;
    OpenWinCompteDetecte();
  } else if (reply && reply->user) {
    welcome(*reply, true, older::userAccount->confirmedAccount);
  } else {
    alert(form->emailAlert, "UI_WinTavrinConnection_4");
  }
}

void Comp::RequestEmailComplete(const std::string& email) {
  if (!Instance || !sendDataToTavrinWordl) return;
  older::tmpEmail = email;
  Instance->OnCreerCompteClick(QData_Enum::TipeInscription::Twitter);
}

void Comp::askNetwork(Network network) {
  if (auto create = opened<UI_WinCreerCompte>())
    create->goOnWith(network, true);
  else if (auto login = opened<UI_WinConnection>())
    login->goOnWith(network, false);
}

bool Comp::hasAddress(bool typed) {
  auto form = opened<UI_WinConnection>();
  std::string email = form ? trimmed(form->inputField_Email->text()) : "";
  if (DiveZiz::IsEmail(email))
    older::tmpEmail = email;
  else if (typed || older::tmpEmail.empty()) {
    if (form) alert(form->emailAlert, "qw_FormError_email");
    DiveZiz::Log("Toast email");
    Windows::OpenModal<QNotification_ModalWin>(
        {QData_Enum::TypeIconNotif::Error, vocab("UI_hudNotification_14"), vocab("UI_WinTavrinConnection_0")});
    return false;
  }
  return true;
}

void Comp::OnSendMailPwdClick(bool needPass) {
  if (!hasAddress(needPass)) return;
  OnSendEmail(true);
  OpenWinMdpOublie(true);
}

void Comp::OnSendMailPasDePwdClick() {
  if (!hasAddress(false)) return;
  OnSendEmail(false);
  OpenWinMdpOublie(false);
}

Task<> Comp::OnSendEmail(bool pourPasswordOublier) {
  if (older::tmpEmail.empty()) co_return;
  hasClickOnMDPOublie = pourPasswordOublier;
  std::string address = older::accountServer() + (pourPasswordOublier ? "/reset/password" : "/complete-data");
  nlohmann::json question = {{"email", older::tmpEmail}};
  auto asking = QWebManager::WebPOST(address, question.dump(), QWebManager::json);
  auto answer = co_await asking;
  if (auto form = opened<UI_WinConnection>(); form && answer.code != 200)
    alert(form->emailAlert, "UI_WinTavrinConnection_4");
}

void Comp::ReSendEmail() {
  if (opened<UI_WinPasswordOublie>()) OnSendEmail(hasClickOnMDPOublie);
}
