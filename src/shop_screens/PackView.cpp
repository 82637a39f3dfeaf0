#include "shop_screens/PackView.h"

#include "core/GameManager_Spoken.h"
#include "core/QData_Enum_Game.h"
#include "core/QTrad_Manager.h"
#include "engine/Text.h"
#include "engine/ui/Parts.h"

using QData_Enum::CurrencyTypes;

std::string PackView::goods(const QWPayPack_Data& pack) {
  std::string text;
  for (auto [currency, icon] : {std::pair(CurrencyTypes::AP, "ap"), std::pair(CurrencyTypes::Energie, "bolt")})
    if (int amount = pack.amountOf(+currency))
      text += filled("{0}<size=130%><icon=icons/{1}></size>\u00A0{2}", text.empty() ? "" : "\n", icon,
                     GameManager::SpokenNumber(amount));
  return text;
}

Picture PackView::shelf(const QWPayPack_Data& pack) {
  bool applause = pack.gives(+CurrencyTypes::AP), bolts = pack.gives(+CurrencyTypes::Energie);
  return Picture(applause && bolts ? "shop/shelf-mix" : bolts ? "shop/shelf-bolt" : "shop/shelf-ap");
}

Task<> PackView::showPicture(Ref<Image> image, Ref<Object> wheel, const Ptr<QWPayPack_Data>& held) {
  if (!image) co_return;
  auto pack = held;
  bool comes = !pack->pictureSprite && !pack->pictureURL.empty();
  show(wheel, comes), show(image, !comes);
  if (comes) {
    auto fetching = QWPayPack_Data::GetSprite(pack);
    co_await fetching;
    if (!image || held != pack) co_return;
    show(wheel, false), show(image, true);
  }
  if (pack->pictureSprite) image->picture = pack->pictureSprite;
}

std::string PackView::timeLeft(float seconds) {
  if (seconds <= 0) return "";
  auto say = [](const char* unit, float count) {
    int whole = std::max(1, toInt(count));
    return replaced(vocab(filled("Shop_left_{0}{1}", unit, whole > 1 ? "s" : "")), "#X", std::to_string(whole));
  };
  // "2 days" are never one and a bit: who comes back on the second one finds it.
  if (seconds >= 2 * 86400) return say("day", seconds / 86400);
  if (seconds >= 2 * 3600) return say("hour", seconds / 3600);
  return say("minute", seconds / 60);
}
