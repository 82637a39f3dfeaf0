#include "shop_screens/older/UI_WinPaymentWaiting.h"

#include <regex>

#include "account/Zorarivoroz_AccountManager.h"
#include "save/QData_SaveZorariVoroz.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/UI_StoreItem.h"
#include "shop_screens/older/UI_WinPaymentVerify.h"

FIELDS(PaymentNumberWindow, pack, PhoneField, (EmailField, optional), ErrorMsg, CloseBtn, PayBtn)
FIELDS(UI_WinPaymentWaiting)
FIELDS(UI_WinPaymentRetrieveNumber)

using Zorarivoroz_PaiementManager::PaymentData;

bool PaymentNumberWindow::IsNumberOf(const std::string& paysystem_tag, const std::string& number) {
  static const std::regex orange(R"(^(65[5-9]\d{6}|69\d{7})$)"), vtl(R"(^(65[0-4]\d{6}|6[78]\d{7})$)"),
      any(R"(6(?: ?\d{2}){4})");
  return std::regex_search(number, paysystem_tag == "orange" ? orange : paysystem_tag == "vtl" ? vtl : any);
}

bool PaymentNumberWindow::OpenWindow(const Args& parameters) {
  currentPayment = arg<Ptr<PaymentData>>(parameters, 0);
  if (!currentPayment || currentPayment->packs.empty() || !pack->SetData(currentPayment->packs[0])) return false;
  auto save = Zorarivoroz_PaiementManager::account();
  auto& user = *Zorarivoroz_AccountManager::userAccount;
  if (!user.phone.empty() || !user.phone2.empty()) save->phoneFacture = user.phone.empty() ? user.phone2 : user.phone;
  if (!user.email.empty()) save->emailFacture = user.email;
  PhoneField->text(save->phoneFacture);
  if (EmailField) EmailField->text(save->emailFacture);
  show(ErrorMsg, false);
  onClick(CloseBtn, [this] { QCore_UIManager::CloseWindow(ScreenType(type())); });
  onClick(PayBtn, [this] { RequestPayment(); });
  return true;
}

void PaymentNumberWindow::RequestPayment() {
  bool known = IsNumberOf(currentPayment->paysystem_tag, PhoneField->text());
  show(ErrorMsg, !known);
  if (!known) return;
  auto save = Zorarivoroz_PaiementManager::account();
  save->phoneFacture = currentPayment->phone_number = PhoneField->text();
  if (EmailField) save->emailFacture = currentPayment->email = EmailField->text();
  auto payment = currentPayment;
  QCore_UIManager::CloseWindow(ScreenType(type()));
  GatewayScreens::open<UI_WinPaymentVerify>(payment);
  UI_WinPaymentVerify::StartPayment(payment, UI_WinPaymentVerify::ProcessStep::FirstVersion);
}
