#include "account_screens/QWorld_UIWidget_ListRs.h"

#include "account/QworldServer_Manager.h"

FIELDS(QWorld_UIWidget_ListRs, (GooglePanel, optional), (GooglePanelIsConnect, optional), (applePanel, optional),
       GoogleBtnConnecte, (GoogleBtnDeConnecte, optional), (facebookBtnConnecte, optional),
       (facebookBtnDeConnecte, optional), (AppleBtnConnecte, optional), (AppleBtnDeConnecte, optional))

void QWorld_UIWidget_ListRs::SetupRs(std::function<void(Network)> connect, std::function<void(Network)> disconnect) {
  auto bind = [&](Network network, const Ref<Button>& in, const Ref<Button>& out) {
    onClick(in, [connect, network] { connect(network); });
    if (disconnect) onClick(out, [disconnect, network] { disconnect(network); });
  };
  bind(Network::Google, GoogleBtnConnecte, GoogleBtnDeConnecte);
  bind(Network::Facebook, facebookBtnConnecte, facebookBtnDeConnecte);
  bind(Network::Apple, AppleBtnConnecte, AppleBtnDeConnecte);
  UpdateButtonStates();
  show(applePanel, false);
  show(GooglePanel, true);
}

void QWorld_UIWidget_ListRs::UpdateButtonStates() {
  auto& client = QworldServer_Manager::instance;
  bool linked =
      client && client->qwUserInfos && client->qwUserInfos->rsGoogle && !client->qwUserInfos->rsGoogle->token.empty();
  show(GooglePanelIsConnect, linked);
  show(GoogleBtnDeConnecte, linked);
  if (GoogleBtnDeConnecte) show(GoogleBtnConnecte, !linked);
}
