#include "shop_screens/older/PaymentNumber.h"

#include <regex>

#include "account/Zorarivoroz_AccountManager.h"
#include "core/records/QData_SaveZorariVoroz.h"
#include "engine/Text.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/UI_StoreItem.h"

FIELDS(PaymentNumber, pack, PaySystemImage, vtl, orange, PhoneField, EmailField, ErrorMsg, PayBtn)

bool PaymentNumber::IsNumberOf(const std::string& paysystem_tag, const std::string& number) {
  static const std::regex orange(R"(^(65[5-9]\d{6}|69\d{7})$)"), vtl(R"(^(65[0-4]\d{6}|6[78]\d{7})$)"),
      any(R"(6(?: ?\d{2}){4})");
  return std::regex_search(number, paysystem_tag == "orange" ? orange : paysystem_tag == "vtl" ? vtl : any);
}

bool PaymentNumber::SetData(const Payment& payment, Action pay) {
  if (!payment || payment->packs.empty() || !pack->SetData(payment->packs[0])) return false;
  setText(pack->price, textOf(payment->GetTotalPrice()) + " fcfa");
  setPicture(PaySystemImage, payment->paysystem_tag == "vtl" ? vtl : orange);
  auto save = Zorarivoroz_PaiementManager::account();
  auto& user = *Zorarivoroz_AccountManager::userAccount;
  if (!user.phone.empty() || !user.phone2.empty()) save->phoneFacture = user.phone.empty() ? user.phone2 : user.phone;
  if (!user.email.empty()) save->emailFacture = user.email;
  PhoneField->text(save->phoneFacture);
  EmailField->text(save->emailFacture);
  show(ErrorMsg, false);
  onClick(PayBtn, [this, payment, save, pay] {
    bool known = IsNumberOf(payment->paysystem_tag, PhoneField->text());
    show(ErrorMsg, !known);
    if (!known) return;
    save->phoneFacture = payment->phone_number = PhoneField->text();
    save->emailFacture = payment->email = EmailField->text();
    pay();
  });
  return true;
}
