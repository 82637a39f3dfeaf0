#include "shop_screens/PayView.h"

#include "core/QData_Enum_Game.h"
#include "heroes/HeroFrame.h"
#include "services/QAnalytic_Manager.h"
#include "shop/QWPayPack_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWin_General.h"

FIELDS(PayPack, (picture, optional), title, price, (gives, optional))
FIELDS(PayView, (WidgetPack, optional), (btnClose, optional))

void PayPack::SetupPack(const Ptr<QWPayPack_Data>& shown) {
  pack = shown;
  if (!pack) return;
  using Currency = QData_Enum::CurrencyTypes;
  std::string goods;
  for (auto [currency, icon] : {std::pair(Currency::AP, "ap"), {Currency::Energie, "bolt"}})
    if (int amount = pack->amountOf(+currency))
      goods += (goods.empty() ? "<icon=icons/" : "\n<icon=icons/") + std::string(icon) + "> " + HeroFrame::number(amount);
  setText(title, pack->name);
  setText(price, pack->prixAafficher);
  setText(gives, goods);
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
