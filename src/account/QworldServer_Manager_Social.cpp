// Accounts through other networks: the phone's chooser says who the player is there, and the studio's servers check it.
#include "account/QWorld_AccountWindow.h"
#include "account/QworldRequest.h"
#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Log.h"
#include "engine/file/Settings.h"
#include "platform/Networks.h"
#include "shell/QNotificationPopUp_Manager.h"

using Client = QworldServer_Manager;
using Kind = QWorld_Enum::qwRSTipeOperation;
using Provider = QWorld_Enum::qw_InscriptionType;
using QData_Enum::notificationName;

namespace {

QWorld_AccountWindow* formOf(Kind kind) {
  return QWorld_AccountWindow::in(kind == Kind::creationCompte ? Client::_winCreationCompte
                                  : kind == Kind::connexion    ? Client::_winConnexion
                                                               : Client::_winPassport);
}

// The profile's window counts its states in its own way.
bool isProfile(Kind kind) { return kind == Kind::Synchro || kind == Kind::DeSynchro; }

void backToForm(Kind kind) {
  if (auto* form = formOf(kind))
    form->myState =
        isProfile(kind) ? +QWorld_Enum::qw_ProfilHudState::s3_NoOperation : +QWorld_Enum::qw_HudState::s4_NoOperation;
}

// The player may have gone back to the form, or closed it.
bool formWaits(Kind kind) {
  auto* form = formOf(kind);
  return form && form->myState == (isProfile(kind) ? +QWorld_Enum::qw_ProfilHudState::s10_SyncOrDesyncRs_WaitingResult
                                                   : +QWorld_Enum::qw_HudState::s7_WaitingOperationResult);
}

// To the studio's servers, which sign in, create or link.
void goOnWith(const std::string& name, Provider provider, Kind kind, const NetworkIdentity& found) {
  auto& client = Client::instance;
  if (!client) return;
  if (found.answer == NetworkAnswer::Cancelled) return backToForm(kind);
  if (found.answer == NetworkAnswer::Failed || found.token.empty() || found.id.empty())
    return Client::ShowAuthentificationWithRsError(provider, kind);
  auto identity = make<QWorldUserSocialNetwork_Data>();
  identity->provider = name;
  identity->id = found.id;
  identity->token = found.token;
  identity->email = found.email;
  identity->name = provider == Provider::Google ? found.lastName : found.name;
  identity->nickname = found.firstName;
  identity->avatar = found.picture;
  if (kind == Kind::Synchro) {
    auto form = make<QworldRequest_UXUserUpdateRS>();
    form->network = identity;
    client->ServerOp_UXUpdateUserRS(form, QWorld_Enum::RS_SyncOperation::sync);
    return;
  }
  auto form = make<QworldRequest_UXCompteUserCreationConnexion>();
  form->network = identity;
  form->email = Client::addressAtNetwork = found.email;
  form->pseudo = Client::playerPseudoForCreationWithRs;
  auto mode = QWorld_Enum::modeRequeteCreaUX::rsnetwork;
  if (kind == Kind::connexion) client->ServerOp_UXCompteUser_Connexion(form, mode);
  if (kind == Kind::creationCompte) client->ServerOp_UXCompteUser_Creation(form, mode);
}

Task<> askNetwork(std::string name, Provider provider, Kind kind) {
  bool fromForm = formWaits(kind);
  bool online = co_await Client::TestInternetConnexion();
  if (fromForm && !formWaits(kind)) co_return;
  if (!online) {
    Action again = [=] {
      if (kind == Kind::connexion) return Client::RetryUXFixConnexionCompte();
      if (kind == Kind::creationCompte) return Client::RetryUXFixCreationCompte();
      askNetwork(name, provider, kind);
    };
    QNotificationPopUp_Manager::ShowNotif(notificationName::alert_internet_degre1, again, [=] { backToForm(kind); });
    co_return;
  }
  auto found = co_await Networks::signIn(name);
  goOnWith(name, provider, kind, found);
}

void OnDesynchroUserToRs(const std::string& provider) {
  auto& client = Client::instance;
  if (!client) return;
  auto form = make<QworldRequest_UXUserUpdateRS>();
  auto* known = client->qwUserInfos ? client->qwUserInfos->network(provider) : nullptr;
  if (known && *known) {
    form->network->token = (*known)->token;
    form->network->id = (*known)->id;
    form->network->email = (*known)->email;
    form->network->avatar = (*known)->avatar;
  }
  form->network->provider = provider;
  client->ServerOp_UXUpdateUserRS(form, QWorld_Enum::RS_SyncOperation::desync);
}

}  // namespace

void Client::LoginGoogle(Kind kind) { askNetwork("google", Provider::Google, kind); }
void Client::LoginFacebook(Kind kind) { askNetwork("facebook", Provider::Facebook, kind); }
void Client::LoginApple(Kind kind) { askNetwork("apple", Provider::Apple, kind); }
void Client::LoginGoogleTest(Kind kind, const std::string& pseudo) {
  playerPseudoForCreationWithRs = pseudo;
  goOnWith("google", Provider::Google, kind, Networks::identityOf("google", Settings::text("test.networkEmail")));
}
void Client::DesynchroUserToGoogle() { OnDesynchroUserToRs("google"); }
void Client::DesynchroUserToFacebook() { OnDesynchroUserToRs("facebook"); }
void Client::DesynchroUserToApple() { OnDesynchroUserToRs("apple"); }

void Client::ShowAuthentificationWithRsError(Provider provider, Kind kind) {
  DiveZiz::Log("{0} login failed.", provider);
  backToForm(kind);
  for (auto [one, name] : {std::pair(Provider::Facebook, notificationName::erreurConnexionFacebook),
                           {Provider::Google, notificationName::erreurConnexionGoogle},
                           {Provider::Apple, notificationName::erreurConnexionApple}})
    if (one == provider) QNotificationPopUp_Manager::ShowNotif(name, nullptr, nullptr, true);
}
