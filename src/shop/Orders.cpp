#include "shop/Orders.h"

#include <sstream>

#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/QWPayMetaDataPack.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/file/Preferences.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "save/QMgr_SaveManager.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shop/QWPayPack_Data.h"
#include "shop/QWPayTransaction_Data.h"

namespace Orders {

namespace {

using OrderList = List<Ptr<Order>>;

Ptr<QData_SavedPayment> orderBook() {
  auto& game = GameManager::data;
  return game && game->GameSavedEvo ? game->GameSavedEvo->payments : nullptr;
}

Ptr<Order> numbered(const OrderList& orders, const std::string& number) {
  if (number.empty()) return nullptr;
  return Extensions::Find(orders, [&](auto& one) { return one.TransactionUID == number; });
}

void addOrder(OrderList& orders, const Ptr<Order>& order) {
  if (orders == nullptr) orders = {};
  orders.add(order);
}

Rewards copyOf(const Rewards& rewards) {
  Rewards copy;
  for (auto& one : rewards) copy.add(make<QVectorN>(*one));
  return copy;
}

// Goods and note, with no wait between them.
void hand(const Ptr<Order>& order, const Rewards& rewards) {
  auto book = orderBook();
  order->goods = copyOf(rewards);
  order->CreationTimestamp = theClock().unixSeconds();  // Earlier copies of the game don't have them.
  for (auto& reward : rewards) QLootingSystem_RewardManager::AddReward(reward);
  order->transaction = nullptr;  // Who paid, and from which phone, is no longer needed.
  order->IsUserCancelled = false;
  addOrder(book->payments_done, order);
}

}  // namespace

// --- Given ---

bool isGiven(const std::string& number) {
  auto book = orderBook();
  return book && isGiven(number, *book);
}

bool isGiven(const std::string& number, const QData_SavedPayment& inGame) {
  return bool(numbered(inGame.payments_done, number));
}

Task<bool> give(std::string number, Rewards rewards, std::string packTag) {
  if (!orderBook() || number.empty()) co_return false;
  if (!isGiven(number)) {
    auto order = make<Order>();
    order->TransactionUID = number;
    order->PackTag = packTag;
    if (!rewards.empty()) order->PaymentSource = toInt(rewards[0]->k);
    hand(order, rewards);
  }
  auto saving = QMgr_SaveManager::SaveGame();
  co_return co_await saving;
}

Rewards rewardsOf(const QWPayMetaDataPack& pack, QData_Enum::RewardSource source, int quantity) {
  Rewards rewards;
  if (pack.rewards == nullptr) return rewards;
  for (auto& one : pack.rewards) {
    auto currency = static_cast<QData_Enum::CurrencyTypes>(one->code);
    if (auto reward = QLootingSystem_RewardManager::MakeCurrencyReward(source, currency, toInt(one->x) * quantity))
      rewards.add(reward);
  }
  return rewards;
}

// --- Being paid ---

OrderList open() {
  auto book = orderBook();
  return book && book->payments_pending != nullptr ? book->payments_pending.copy() : OrderList();
}

Ptr<Order> openOne(const std::string& number) {
  auto book = orderBook();
  return book ? numbered(book->payments_pending, number) : nullptr;
}

Task<bool> begin(Ptr<Order> order) {
  auto book = orderBook();
  if (!book) co_return false;
  if (!openOne(order->TransactionUID)) addOrder(book->payments_pending, order);
  auto saving = QMgr_SaveManager::SaveGame();
  co_return co_await saving;
}

Task<bool> deliver(Ptr<Order> order, std::string number) {
  auto book = orderBook();
  if (!book || number.empty()) co_return false;
  auto pack = order->transaction ? order->transaction->Pack() : nullptr;
  drop(order);
  if (!isGiven(number)) {
    auto source = static_cast<QData_Enum::RewardSource>(order->PaymentSource);
    auto rewards = pack && pack->metadata ? rewardsOf(*pack->metadata, source) : Rewards();
    for (auto& currency : rewards) DiveZiz::Log(" Reward code :{0} Reward X : {1}", currency->x, currency->t);
    order->TransactionUID = number;
    hand(order, rewards);
  }
  auto saving = QMgr_SaveManager::SaveGame();
  co_return co_await saving;
}

void heard(const std::string& number) {
  auto book = orderBook();
  if (auto order = book ? numbered(book->payments_done, number) : nullptr) order->ProductStoreTag = "";
}

void drop(const Ptr<Order>& order) {
  auto book = orderBook();
  if (book && book->payments_pending != nullptr) book->payments_pending.remove(order);
}

// --- Another game ---

// What was paid for, also when its pack is sold no more.
static Rewards goodsOf(const Order& order) {
  if (order.PackTag.empty()) return {};
  if (order.goods != nullptr && !order.goods.empty()) return copyOf(order.goods);
  auto pack = RemoteConfigSystem_Manager::GetMetaDataPack(order.PackTag);
  return pack ? rewardsOf(*pack, static_cast<QData_Enum::RewardSource>(order.PaymentSource)) : Rewards();
}

void bringAlong(const QData_SavedPayment& from, QData_SavedPayment& to) {
  if (&from == &to) return;  // A mended game keeps the player's book.
  // The older gateway numbers an order late.
  auto isOpen = [&](const Order& order) {
    return Extensions::Find(to.payments_pending, [&](auto& one) {
      return one.TransactionUID == order.TransactionUID &&
             (!order.TransactionUID.empty() || one.PaymentHashID == order.PaymentHashID);
    });
  };
  if (from.payments_pending != nullptr)
    for (auto& order : from.payments_pending)
      if (order && !isOpen(*order) && !numbered(to.payments_done, order->TransactionUID))
        addOrder(to.payments_pending, order);
  if (from.payments_done == nullptr) return;
  for (auto& order : from.payments_done) {
    if (!order) continue;
    auto known = numbered(to.payments_done, order->TransactionUID);
    if (known && (!known->PackTag.empty() || order->PackTag.empty())) continue;  // Else a note that a log-out left.
    auto goods = goodsOf(*order);
    if (goods.empty() && order->ProductStoreTag.empty()) continue;  // Nothing to give, and nobody left to tell.
    if (to.recompense_pending == nullptr) to.recompense_pending = {};
    for (auto& reward : goods) {
      reward->val = theClock().local().packed();
      to.recompense_pending.add(reward);
    }
    if (auto open = numbered(to.payments_pending, order->TransactionUID)) to.payments_pending.remove(open);
    if (known) to.payments_done.remove(known);
    addOrder(to.payments_done, make<Order>(*order));
  }
}

// A note for each product: who waits, since when, and how many log-outs this phone had seen by then.
static std::string noteOf(const std::string& product) { return "PaidBy-" + product; }
static int logOuts() { return Preferences::read("LogOuts", 0); }

void waitFor(const std::string& account, const Ptr<Order>& order) {
  Preferences::write(noteOf(order->ProductStoreTag),
                     account + " " + std::to_string(order->CreationTimestamp) + " " + std::to_string(logOuts()));
  drop(order);
}

void waitFor(const std::string& account) {
  for (auto& order : open())
    if (order && !order->ProductStoreTag.empty()) waitFor(account, order);
  Preferences::write("LogOuts", logOuts() + 1);  // From now on the notes bind.
}

// Stores wait no longer than a week for a payment.
std::string awaitedBy(const std::string& product) {
  constexpr std::int64_t week = 7 * 86400;
  std::istringstream note(Preferences::read(noteOf(product), std::string()));
  std::string account;
  std::int64_t begun = 0;
  int logOutsThen = -1;
  note >> account >> begun >> logOutsThen;
  if (logOutsThen == logOuts()) return "";  // The game that has ordered it is still here.
  return std::abs(theClock().unixSeconds() - begun) < week ? account : "";  // A clock that was wrong binds nobody.
}

void waitNoMore(const std::string& product) { Preferences::remove(noteOf(product)); }

void leaveBehind(const QData_SavedPayment& from, QData_SavedPayment& to) {
  if (from.payments_done == nullptr) return;
  for (auto& order : from.payments_done) {
    if (!order || order->ProductStoreTag.empty()) continue;
    auto note = make<Order>(*order);
    note->PackTag = "";  // The goods are another player's.
    note->goods = nullptr;
    addOrder(to.payments_done, note);
  }
}

}  // namespace Orders
