#include "shop_screens/older/UI_WinPaymentNotif.h"

#include "platform/Device.h"
#include "services/QAnalytic_Manager.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop/older/QPaymentManager.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/UI_StoreItem.h"
#include "shop_screens/older/UI_WinPaymentVerify.h"
#include "shop_screens/older/UI_WinPaymentWaiting.h"

FIELDS(UI_WinPaymentNotif, pack, closeBtn, VtlPay, OrangePay, CiNetPay, GooglePay)

using Zorarivoroz_PaiementManager::PaymentData;

namespace {
constexpr char CNetPayTag[] = "cinetpay", storeTag[] = "googlepay";
}

bool UI_WinPaymentNotif::OpenWindow(const Args& parameters) {
  payment = arg<Ptr<PaymentData>>(parameters, 0);
  if (!payment || payment->packs.empty() || !pack->SetData(payment->packs[0])) return false;
  onClick(closeBtn, [] { QCore_UIManager::CloseWindow<UI_WinPaymentNotif>(); });
  for (auto& [button, tag] : {std::pair(VtlPay, "vtl"), std::pair(OrangePay, "orange"), std::pair(CiNetPay, CNetPayTag),
                              std::pair(GooglePay, storeTag)})
    onClick(button, [this, tag = std::string(tag)] { SetPaySystem(tag); });
  show(GooglePay, QPaymentManager::PackCanBeBought(payment->packs[0], storeTag));
  if (device().platform == Platform::IPhone)
    QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Shop_Openned_ApplePay, true);
  return true;
}

void UI_WinPaymentNotif::SetPaySystem(const std::string& tag) {
  auto chosen = payment;
  chosen->paysystem_tag = tag;
  QCore_UIManager::CloseWindow<UI_WinPaymentNotif>();
  if (tag == storeTag) {
    QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Shop_Openned_GooglePay, true);
    QPaymentManager::ProcessPayment(chosen->packs[0], tag, QData_Enum::RewardSource::AchatBoutique, nullptr, nullptr);
    return;
  }
  Zorarivoroz_PaiementManager::InitPayment(chosen);
  if (tag == CNetPayTag) {
    GatewayScreens::open<UI_WinPaymentVerify>(chosen);
    UI_WinPaymentVerify::StartPayment(chosen, UI_WinPaymentVerify::ProcessStep::Page);
  } else {
    GatewayScreens::open<UI_WinPaymentWaiting>(chosen);
  }
}
