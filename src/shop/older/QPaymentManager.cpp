#include "shop/older/QPaymentManager.h"

#include <nlohmann/json.hpp>

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Thread.h"
#include "core/Extensions.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QWebManager.h"
#include "engine/Clock.h"
#include "shop/GameManager_Packs.h"
#include "shop/Orders.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/GatewayScreens.h"

using DiveZiz::Log;
using Orders::Order;
using QData_Enum::AnalyticEvent;
using QData_Enum::RewardSource;
using Zorarivoroz_PaiementManager::GetPackWithCondition;
using Zorarivoroz_PaiementManager::GetPackWithID;

namespace QPaymentManager {

namespace {

constexpr int backgroundPaymentDialog = 4;
constexpr char welcomePack[] = "zvxfreemium_apeclair_welcome1";

List<Ptr<IPaymentBroker>> brokers;
Ptr<Order> current;
Cancel waiting;
AT_START = Features::reset([] {
  waiting.cancel();
  current = nullptr;
  brokers = {};
  _simulateBackgroundPayment = false;
});

Ptr<IPaymentBroker> brokerFor(const Ptr<PackPaiementV2>& pack, const std::string& paySystemTag) {
  if (!pack) return nullptr;
  return Extensions::Find(brokers, [&](auto& one) {
    return one.BrokerPaysystemTag() == paySystemTag && one.BrokerPlatform() == device().platform &&
           one.IsInitialized() && one.CanBuyPack(pack->GetArticleTag());
  });
}

std::string country() {
  auto save = Zorarivoroz_PaiementManager::account();
  return save && save->country ? save->country->iso : "";
}

Ptr<Order> openWith(const std::string& hash) {
  Ptr<Order> found;
  for (auto& order : Orders::open())
    if (order && order->PaymentHashID == hash && (!found || found->IsUserCancelled)) found = order;
  return found;
}

List<Ptr<Order>>& failedOrders() {
  auto& failed = GameManager::data->GameSavedEvo->payments->payments_failed;
  if (failed == nullptr) failed = {};
  return failed;
}

PaymentStatus refuse(PaymentStatus status, const char* why) {
  Log("[Payment Manager] - Payment {0}: {1}", status, why);
  return status;
}

Task<PaymentStatus> buy(Ptr<PackPaiementV2> pack, std::string paySystemTag, RewardSource source, Args parameters) {
  if (!pack) co_return refuse(PaymentStatus::Invalid, "Pack is Null");
  if (current) co_return refuse(PaymentStatus::Busy, "Payment System Busy");
  auto broker = brokerFor(pack, paySystemTag);
  if (!broker) co_return refuse(PaymentStatus::Invalid, "Pack can't be bought");
  auto order = make<Order>();
  order->PackTag = pack->GetArticleTag();
  order->PaymentHashID = broker->GeneratePaymentHash(order->PackTag);
  order->StoreCountryISO = country();
  order->CreationTimestamp = theClock().unixSeconds();
  order->PaymentSource = +source;
  auto before = openWith(order->PaymentHashID);
  if (before && !before->IsUserCancelled && !_simulateBackgroundPayment)
    co_return refuse(PaymentStatus::Invalid, "the payment is already pending");

  current = order;
  waiting = Cancel();
  auto writing = Orders::begin(order);
  bool safe = co_await writing;
  if (safe) Log("[Payment Manager] - Payment Ongoing: Pay Process Started");
  if (!safe || !broker->StartPayment(order, pack, parameters)) {
    Orders::drop(order);
    current = nullptr;
    co_return refuse(PaymentStatus::Failed, "The current transaction failed");
  }
  if (_simulateBackgroundPayment) {  // The order stays open.
    current = nullptr;
    co_return refuse(PaymentStatus::Failed, "The current transaction failed");
  }
  Log("[Payment Manager] - Payment Ongoing: Pay Process Processing");
  auto paying = broker->ProcessPayment(waiting, parameters);
  auto outcome = co_await paying;
  if (current == order) current = nullptr;
  co_return outcome;
}

Task<> SendData(std::string data) {
  auto sending = QWebManager::WebPOST(Zorarivoroz_PaiementManager::serverPaiementRoot() + "/save-google-payment", data,
                                      QWebManager::json);
  auto answer = co_await sending;
  if (answer.code == 200) co_return Log("[Payment Manager] Data successfully sent");
  Log("[Payment Manager] Data not sent: error code {0}; Content = {1}", answer.code, answer.body);
  if (GameManager::data) GameManager::data->NotSentGoogleData.add(data);
}

// The studio's books. Without an address nobody keeps them.
Task<> report(Ptr<IPaymentBroker> broker, Order order, Ptr<PackPaiementV2> pack, bool paid) {
  if (Zorarivoroz_PaiementManager::serverPaiementRoot().empty()) co_return;
  auto market = Zorarivoroz_PaiementManager::GetGroupeTarifaire(pack->GetPrice()->groupe_tarifaire);
  auto& user = *Zorarivoroz_AccountManager::userAccount;
  nlohmann::ordered_json items = nlohmann::ordered_json::array();
  items.push_back({{"pack_tag", order.PackTag}, {"quantity", 1}});
  nlohmann::ordered_json record = {
      {"transaction_id", order.TransactionUID},
      {"user", {{"id", user.id}, {"name", user.name}, {"firstname", user.firstname}, {"ghost", user.ghost}}},
      {"items", items},
      {"service_tag", DiveZiz::zorariVorozServiceTag},
      {"currency", market ? market->devise : "N/A"},
      {"paysystem", broker->BrokerPaysystemTag()},
      {"locale", GameManager::Locale()},
      {"market_tag", market ? market->tag : ""},
      {"country_iso", order.StoreCountryISO},
      {"status", paid ? "paid" : "failed"},
      {"created_at", order.CreationTimestamp}};
  auto sending = SendData(record.dump());
  co_await sending;
}

// Nobody confirms what isn't safe: the broker would not bring it again.
Task<> deliver(Ptr<IPaymentBroker> broker, Ptr<Order> order, Ptr<PackPaiementV2> pack, std::string number,
               bool background) {
  bool fresh = !Orders::isGiven(number);
  if (fresh)
    GameManager::HandlePack(pack, static_cast<RewardSource>(order->PaymentSource), background, background,
                            backgroundPaymentDialog);
  bool failedBefore = failedOrders().contains(order);
  failedOrders().remove(order);  // The save that holds the goods no longer holds this.
  auto giving = Orders::deliver(order, number);
  bool safe = co_await giving;
  if (!safe && failedBefore) failedOrders().add(order);
  if (!safe) co_return;
  order->TransactionUID = number;
  broker->ConfirmTransaction(*order);
  if (!fresh) co_return;
  if (pack->tag == welcomePack) GatewayScreens::tell(AnalyticEvent::Shop_WelcomeOffer_Buy);
  if (background) OnBackgroundPaymentFinnished(pack, true);
  auto telling = report(broker, *order, pack, true);
  co_await telling;
}

void CompletePayment(const Ptr<IPaymentBroker>& broker, const Ptr<Order>& order, const std::string& number,
                     PaymentStatus status) {
  auto pack = GetPackWithID(order->PackTag);
  if (!pack) return;
  bool background = order != current;
  if (status == PaymentStatus::Success && !number.empty()) {
    deliver(broker, order, pack, number, background);
  } else if (status == PaymentStatus::Failed) {
    Orders::drop(order);
    order->TransactionUID = number;
    bool news = Extensions::AddUnique(failedOrders(), order);
    GatewayScreens::tell(AnalyticEvent::Shop_USSD_Error);
    if (background && news) OnBackgroundPaymentFinnished(pack, false);
    report(broker, *order, pack, false);
  }
}

void finished(const Ptr<IPaymentBroker>& broker, const std::string& hash, const std::string& number,
              PaymentStatus status) {
  auto order = openWith(hash);
  // What had failed may be paid all the same.
  auto* earlier = order ? nullptr : failedOrders().find([&](auto& one) { return one && one->PaymentHashID == hash; });
  if (earlier) {
    order = *earlier;
    order->PaymentSource = +RewardSource::AchatRecovery;
  }
  if (!order) {
    // From another run, or given up since: the catalogue still knows what it was.
    auto pack =
        GetPackWithCondition([&](auto& one) { return broker->GeneratePaymentHash(one->GetArticleTag()) == hash; });
    if (!pack) return;
    order = make<Order>();
    order->PackTag = pack->GetArticleTag();
    order->PaymentHashID = hash;
    order->StoreCountryISO = country();
    order->CreationTimestamp = theClock().unixSeconds();
    order->PaymentSource = +RewardSource::AchatRecovery;
  }
  CompletePayment(broker, order, number, status);
}

}  // namespace

bool RegisterBroker(const Ptr<IPaymentBroker>& broker, const Args& initializationParameters) {
  if (!DiveZiz::loadingDataOK || !broker || brokers.contains(broker)) return false;
  if (!broker->InitializeBroker(initializationParameters)) return false;
  broker->OnPaymentFinnished.add([broker = broker.get()](auto& hash, auto& number, PaymentStatus status) {
    if (auto* known = brokers.find([&](auto& one) { return one.get() == broker; }))
      finished(*known, hash, number, status);
  });
  brokers.add(broker);
  return true;
}

bool PackCanBeBought(const Ptr<PackPaiementV2>& pack, const std::string& paySystemTag) {
  return brokerFor(pack, paySystemTag) != nullptr;
}

Task<PaymentStatus> ProcessPayment(Ptr<PackPaiementV2> pack, std::string paySystemTag, RewardSource source,
                                   Action onPaymentBegin, std::function<void(PaymentStatus)> onPaymentEnds,
                                   Args additionnalParameters) {
  Log("[Payment Manager] - Payment Started");
  if (onPaymentBegin) {
    Task<> begun = DiveZiz::RunOnTheMainThreadAsync(onPaymentBegin);
    co_await begun;
  }
  auto outcome = PaymentStatus::Invalid;
  std::exception_ptr error;
  try {
    auto buying = buy(pack, paySystemTag, source, additionnalParameters);
    outcome = co_await buying;
  } catch (...) {
    error = std::current_exception();
  }
  if (onPaymentEnds) {
    Action end = [&] { onPaymentEnds(outcome); };
    Task<> ended = DiveZiz::RunOnTheMainThreadAsync(end);
    co_await ended;
  }
  if (error) std::rethrow_exception(error);
  co_return outcome;
}

bool CancelCurrentPayment() {
  if (!current) return false;
  current->IsUserCancelled = true;
  current = nullptr;
  waiting.cancel();
  return true;
}

}  // namespace QPaymentManager
