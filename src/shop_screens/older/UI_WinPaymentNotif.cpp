#include "shop_screens/older/UI_WinPaymentNotif.h"

#include "platform/Device.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop/older/QPaymentManager.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/UI_StoreItem.h"
#include "shop_screens/older/UI_WinPaymentWaiting.h"

FIELDS(UI_WinPaymentNotif, pack, LocalPanel, OnlinePanel, txt_textPayerEnUsd, closeBtn, VtlPay, OrangePay, CiNetPay,
       GooglePay)

using Zorarivoroz_PaiementManager::PaymentData;

namespace {
constexpr char CNetPayTag[] = "cinetpay", storeTag[] = "googlepay";
}

bool UI_WinPaymentNotif::OpenWindow(const Args& parameters) {
  payment = arg<Ptr<PaymentData>>(parameters, 0);
  if (!payment || payment->packs.empty() || !pack->SetData(payment->packs[0])) return false;
  using enum UI_StoreItem::ItemCategory;
  auto category = arg(parameters, 1, pack->GetCategory());
  show(LocalPanel, category == Dedicated);
  show(OnlinePanel, category == Default);
  onClick(closeBtn, [] { QCore_UIManager::CloseWindow<UI_WinPaymentNotif>(); });
  for (auto& [button, tag] : {std::pair(VtlPay, "vtl"), std::pair(OrangePay, "orange"), std::pair(CiNetPay, CNetPayTag),
                              std::pair(GooglePay, storeTag)})
    onClick(button, [this, tag = std::string(tag)] { SetPaySystem(tag); });
  bool sold = QPaymentManager::PackCanBeBought(payment->packs[0], storeTag);
  show(txt_textPayerEnUsd, sold);
  show(GooglePay, sold);
  if (device().platform == Platform::IPhone) GatewayScreens::tell(QData_Enum::AnalyticEvent::Shop_Openned_ApplePay);
  return true;
}

void UI_WinPaymentNotif::SetPaySystem(const std::string& tag) {
  auto chosen = payment;
  chosen->paysystem_tag = tag;
  QCore_UIManager::CloseWindow<UI_WinPaymentNotif>();
  if (tag == storeTag) {
    GatewayScreens::tell(QData_Enum::AnalyticEvent::Shop_Openned_GooglePay);
    QPaymentManager::ProcessPayment(chosen->packs[0], tag, QData_Enum::RewardSource::AchatBoutique, nullptr, nullptr);
    return;
  }
  Zorarivoroz_PaiementManager::InitPayment(chosen);
  GatewayScreens::open<UI_WinPaymentWaiting>(chosen);
  if (tag == CNetPayTag) UI_WinPaymentWaiting::OpenWin_ForCNetPay(chosen);
}
