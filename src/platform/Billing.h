// The phone's own store, where real money buys things for games. It belongs to the phone, not to the player: its file
// stands beside the phone's other ones, and the studio knows nothing of it.
//
//   Billing::start({"pack_one", "pack_two"}, *this);  // OnInitialized brings the products and their prices
//   controller->buy("pack_one");                      // the phone's sheet; then ProcessPurchase or OnPurchaseFailed
//   controller->confirm(purchase.order);              // once the goods are safe: it never comes again
//
// What was paid and isn't confirmed comes again at each start, in the same moment as the products.
#pragma once

#include "engine/type/Enum.h"
#include "engine/type/List.h"
#include "engine/type/Record.h"
#include "platform/Device.h"

struct StoreProduct {
  std::string id;
  bool available = true;
  double price = 0;
  std::string priceText;  // as the phone writes money: "2,99 €", with spaces that don't break
  std::string currency;   // its ISO code. The store's, not that of the player's account
};

struct StorePurchase {
  DESCRIBED(StorePurchase)
  std::string product, order, receipt;
  double price = 0;
  std::string currency;
  bool confirmed = false;
};

// Why nothing was bought, by the store's numbers.
ENUM(PurchaseRefusal, Unavailable, EarlierPending, ProductUnavailable, BadSignature, Cancelled, Declined, Duplicate,
     Unknown)

// What the game makes of a purchase. Pending: it will be confirmed later.
ENUM(PurchaseResult, Complete, Pending)

// The started store.
class StoreController {
 public:
  List<StoreProduct> products;  // in the order of their ids

  const StoreProduct* find(const std::string& id) const;
  // Opens the phone's sheet. The listener hears what becomes of it.
  void buy(const std::string& id);
  void confirm(const std::string& order);
};

class StoreListener {
 public:
  virtual ~StoreListener();

  virtual void OnInitialized(const Ptr<StoreController>& controller) = 0;
  virtual void OnInitializeFailed(const std::string& why) = 0;
  virtual PurchaseResult ProcessPurchase(const StorePurchase& purchase) = 0;
  virtual void OnPurchaseFailed(const std::string& product, PurchaseRefusal reason) = 0;
};

// How the store behaves; tests choose it. All of these happen on real phones.
// Slow: every answer takes eight seconds. Silent: none comes, to nothing. Broken: it doesn't start. Refuses: each
// purchase, for `refusal`. Later: what is paid comes only at the next start. Twice: it comes twice. Beside: with each
// purchase all that is still open comes again, before it. AfterFailed: it first says that the purchase failed.
ENUM(StoreMood, Works, Slow, Silent, Broken, Refuses, Later, Twice, Beside, AfterFailed)

namespace Billing {

inline StoreMood mood = StoreMood::Works;
inline PurchaseRefusal refusal = PurchaseRefusal::Declined;

// May be called again, with more products or for another language: there is always one listener, the last one. Names
// and prices come in the app's language; it needn't be the phone's.
void start(const std::vector<std::string>& products, StoreListener& listener, Language language = device().language);

// All that was ever paid on this phone.
List<StorePurchase> book();

}  // namespace Billing
