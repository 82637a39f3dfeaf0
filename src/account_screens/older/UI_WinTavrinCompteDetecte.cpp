#include "account_screens/older/UI_WinTavrinCompteDetecte.h"

#include "account/Zorarivoroz_AccountManager.h"

FIELDS(UI_Comp_ServiceProduct, service)
FIELDS(UI_WinTavrinCompteDetecte, uI_Comp_ServiceProducts)

void UI_WinTavrinCompteDetecte::onEnabled() {
  auto& user = Zorarivoroz_AccountManager::userAccount;
  auto uses = [&](const std::string& tag) {
    return user && user->service_products != nullptr &&
           user->service_products.find([&](auto& one) { return one && one->tag == tag; });
  };
  for (auto& one : uI_Comp_ServiceProducts)
    if (one) one->object().active(uses(nameOf(one->service)));
}
