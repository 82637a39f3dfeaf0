#include "shop_screens/PayView.h"

#include "engine/Text.h"
#include "services/QAnalytic_Manager.h"
#include "shop/QWPayPack_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/PackView.h"
#include "shop_screens/QWPay_UIWin_General.h"

FIELDS(PayPack, (picture, optional), (shelf, optional), title, (description, optional), price, (gives, optional),
       (line, optional))
FIELDS(PayView, (WidgetPack, optional), (btnClose, optional))

void PayPack::SetupPack(const Ptr<QWPayPack_Data>& shown) {
  pack = shown;
  if (!pack) return;
  setText(title, pack->name);
  setText(description, pack->description);
  setText(price, pack->prixAafficher);
  setText(gives, PackView::goods(*pack));
  setText(line, replaced(PackView::goods(*pack), "\n", "   "));
  setPicture(shelf, PackView::shelf(*pack));
  QWPayPack_Data::GetSprite(pack);  // A payment that has outlived its run has none yet.
  onFrame();
}

void PayPack::onFrame() {
  show(picture, pack && pack->pictureSprite);
  if (pack) setPicture(picture, pack->pictureSprite);
}

QWPay_Manager* PayView::manager() { return QWPay_Manager::instance.get(); }

QWPay_UIWin_General* PayView::window() {
  auto* pay = manager();
  return pay ? pay->_Win_General.get() : nullptr;
}

Ptr<QWPayTransaction_Data> PayView::transaction() {
  auto* pay = manager();
  return pay ? pay->transactionEnCours : nullptr;
}

void PayView::closeWindow() {
  if (auto* opened = window()) opened->CloseWinWithUIManager();
}

bool PayView::open(QData_Enum::AnalyticEvent event) {
  auto payment = transaction();
  if (!payment) return false;
  if (WidgetPack) WidgetPack->SetupPack(payment->Pack());
  QAnalytic_Manager::SendEvent(event, true);
  object().active(true);
  return true;
}
