#include "account_screens/QWorld_UIWidget_ListRs.h"

#include "account/QworldServer_Manager.h"
#include "platform/Device.h"

FIELDS(QWorld_UIWidget_ListRs, (GooglePanel, optional), (GooglePanelIsConnect, optional),
       (facebookPanelIsConnect, optional), (applePanel, optional), (applePanelIsConnect, optional), GoogleBtnConnecte,
       (GoogleBtnDeConnecte, optional), (facebookBtnConnecte, optional), (facebookBtnDeConnecte, optional),
       (AppleBtnConnecte, optional), (AppleBtnDeConnecte, optional))

void QWorld_UIWidget_ListRs::SetupRs(std::function<void(Network)> connect, std::function<void(Network)> disconnect) {
  auto bind = [&](Network network, const Ref<Button>& in, const Ref<Button>& out) {
    onClick(in, [connect, network] { connect(network); });
    if (disconnect) onClick(out, [disconnect, network] { disconnect(network); });
  };
  bind(Network::Google, GoogleBtnConnecte, GoogleBtnDeConnecte);
  bind(Network::Facebook, facebookBtnConnecte, facebookBtnDeConnecte);
  bind(Network::Apple, AppleBtnConnecte, AppleBtnDeConnecte);
  UpdateButtonStates();
  if (device().platform != Platform::IPhone) show(applePanel, false);
  show(GooglePanel, true);
}

void QWorld_UIWidget_ListRs::UpdateButtonStates() {
  auto& client = QworldServer_Manager::instance;
  auto tell = [&](const char* name, const Ref<Object>& mark, const Ref<Button>& link, const Ref<Button>& unlink) {
    auto* known = client && client->qwUserInfos ? client->qwUserInfos->network(name) : nullptr;
    bool linked = known && *known && !(*known)->token.empty();
    show(mark, linked);
    show(unlink, linked);
    if (unlink) show(link, !linked);
  };
  tell("google", GooglePanelIsConnect, GoogleBtnConnecte, GoogleBtnDeConnecte);
  tell("facebook", facebookPanelIsConnect, facebookBtnConnecte, facebookBtnDeConnecte);
  tell("apple", applePanelIsConnect, AppleBtnConnecte, AppleBtnDeConnecte);
}
