#include "shop_screens/older/UI_WinSelectCurrency.h"

#include "engine/type/Letters.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinSelectCurrency, localCurrency, closeBtn, localBtn, defaultBtn)

bool UI_WinSelectCurrency::OpenWindow(const Args& parameters) {
  std::string currency = arg<std::string>(parameters, 0);
  if (currency.empty() || upperCase(currency) == "USD") return false;  // Nothing to convert to.
  onChoice = arg<Choice>(parameters, 1);
  setText(localCurrency, currency);
  for (auto& button : {closeBtn, defaultBtn})
    onClick(button, [] { QCore_UIManager::CloseWindow<UI_WinSelectCurrency>(); });
  onClick(localBtn, [this] {
    accepted = true;
    QCore_UIManager::CloseWindow<UI_WinSelectCurrency>();
  });
  return true;
}

bool UI_WinSelectCurrency::CloseWindow(const Args&) {
  if (auto tell = std::exchange(onChoice, nullptr)) tell(accepted);
  return true;
}
