#include "shop_screens/QWPay_UIWin_paiementNotFound.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Device.h"
#include "shop/QWPay_Manager.h"

FIELDS(QWPay_UIWin_paiementNotFound, btnSendEmail, btnWatsap)

void QWPay_UIWin_paiementNotFound::OpenWin(const std::string& msgSignalerErreur) {
  if (!open(QData_Enum::AnalyticEvent::ShopUssd_04_paiementNonTrouve)) return;
  onClick(btnClose, [this] { CloseWin(); });
  onClick(btnSendEmail, [this, msgSignalerErreur] { OnClickBtnSendEmail(msgSignalerErreur); });
  onClick(btnWatsap, [this] { OnClickBtnWatsapp(); });
  auto& client = QworldServer_Manager::instance;
  show(btnWatsap, client && client->config && !client->config->wathsapTavrin.empty());
}

void QWPay_UIWin_paiementNotFound::CloseWin() {
  hide();
  if (auto* pay = manager()) pay->leaveToItself();
  closeWindow();
}

void QWPay_UIWin_paiementNotFound::OnClickBtnSendEmail(const std::string& messageToSend) {
  QworldServer_Manager::OpenWinReport(messageToSend, nullptr);
  CloseWin();
}

void QWPay_UIWin_paiementNotFound::OnClickBtnWatsapp() {
  auto& client = QworldServer_Manager::instance;
  if (client && client->config) DiveZiz::OpenLink(client->config->wathsapTavrin);
  CloseWin();
}
