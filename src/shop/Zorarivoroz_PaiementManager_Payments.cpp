// One payment at the older gateway, from its number to how it stands.
#include <nlohmann/json.hpp>
#include <set>

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QWebManager.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "engine/Background.h"
#include "engine/Clock.h"
#include "engine/file/Cipher.h"
#include "engine/type/Json.h"
#include "engine/web/WebRequest.h"
#include "services/QAnalytic_Manager.h"
#include "shop/Orders.h"
#include "shop/Zorarivoroz_PaiementManager.h"

using DiveZiz::Log;
using nlohmann::ordered_json;

namespace Zorarivoroz_PaiementManager {

namespace {

// What the gateway says of a payment.
struct PaymentReply {
  DESCRIBED(PaymentReply)
  std::int64_t transaction_id = 0;
  std::string status, phone;
};
FIELDS(PaymentReply, transaction_id, status, phone)

// An empty one when the text can't be read.
PaymentReply paymentReply(const std::string& text) {
  try {
    PaymentReply reply;
    fromJson(reply, text, Form::General);
    return reply;
  } catch (const JsonError& error) {
    Log("[Paiement Manager] {0}", error.what());
    return {};
  }
}

// A word that we don't know is no end: it will be asked about again.
TransactionStatus statusNamed(const std::string& word) {
  if (word == "paid") return TransactionStatus::Paid;
  if (word == "refused") return TransactionStatus::Refused;
  return word == "failed" ? TransactionStatus::Failed : TransactionStatus::Pending;
}

// Those that are being created or asked for, each until that has come to its end.
std::set<const PaymentData*> underWay;
AT_START = Features::reset([] { underWay.clear(); });

struct UnderWay {
  explicit UnderWay(const Ptr<PaymentData>& payment) : payment(payment) { underWay.insert(payment.get()); }
  ~UnderWay() { underWay.erase(payment.get()); }
  Ptr<PaymentData> payment;
};

Task<> whenFree(Ptr<PaymentData> payment) {
  if (underWay.contains(payment.get())) co_await until([&] { return !underWay.contains(payment.get()); });
}

void SetTransactionAsFailed(PaymentData& payment, TransactionStatus status) {
  payment.status = status;
  payment.failure_step = payment.transaction_step;
  payment.transaction_step = TransactionStep::None;
}

Task<> create(Ptr<PaymentData> payment, ordered_json question) {
  UnderWay creating(payment);
  std::string text = question.dump();
  Log("[Paiement Manager] {0}; transaction (step = {1}, status = {2})", text, payment->transaction_step,
      payment->status);
  auto asking = QWebManager::WebPOST(serverPaiementRoot() + "/init-payment", text, QWebManager::json);
  auto answer = co_await asking;
  auto number = answer.code == 200 ? paymentReply(answer.body).transaction_id : 0;
  if (number <= 0) {
    Log("[Paiement Manager] communication KO ({0})", answer.code);
    co_return SetTransactionAsFailed(*payment, TransactionStatus::Failed);
  }
  payment->transaction_step = TransactionStep::Pay;
  payment->transaction_id = std::to_string(number);
  payment->creation_timestamp = theClock().unixSeconds();
  Log("[Paiement Manager] Transaction ID: {0}; date: {1}", number, payment->creation_timestamp);
}

// On the disk, with the goods that it will bring: only then may anybody be asked for money.
Task<bool> enter(Ptr<PaymentData> payment) {
  auto save = account();
  if (!save) co_return false;
  auto& ongoing = save->ongoingPayments;
  if (ongoing == nullptr) ongoing = {};
  ongoing.removeIf([&](auto& one) { return !one || one->transaction_id == payment->transaction_id; });
  ongoing.add(payment);
  bool asked = Orders::openOne(orderNumber(*payment)) != nullptr;  // It stands there already, and may be paid.
  auto order = orderOf(*payment);
  auto writing = Orders::begin(order);
  bool safe = co_await writing;
  auto accountToo = inBackground([] {});  // Its file follows the game's.
  co_await accountToo;
  if (!safe && !asked) {
    ongoing.remove(payment);
    Orders::drop(order);
  }
  co_return safe || asked;
}

Task<> collect(Ptr<PaymentData> payment, std::string address, float pause) {
  if (payment->transaction_step != TransactionStep::Pay) co_return;
  UnderWay asking(payment);
  payment->status = TransactionStatus::Pending;
  bool again = Orders::openOne(orderNumber(*payment)) != nullptr;
  auto entering = enter(payment);
  bool safe = co_await entering;
  // After a log-out it would be another player's money.
  if (!safe || !IsOpen(payment)) co_return SetTransactionAsFailed(*payment, TransactionStatus::Failed);
  Log("[Paiement Manager] called for transaction {0}...", payment->transaction_id);
  if (auto& player = GameManager::data->dataProgressionJoueur) ++player->summary->nbre_achat_initie;
  auto sending = QWebManager::WebGET(address);
  auto answer = co_await sending;
  // Without a clear no the player may have been asked, now or the time before, and pay.
  bool refused = answer.code >= 400 && answer.code < 500 && !again;
  if (answer.code == 417) {
    Log("[Paiement Manager] solde utilisateur insuffisant");
    SetTransactionAsFailed(*payment, TransactionStatus::NotEnough);
  } else if (refused) {
    Log("[Paiement Manager] communication KO ({0}) = {1}", answer.code, answer.body);
    SetTransactionAsFailed(*payment, TransactionStatus::Failed);
  } else {
    Log("[Paiement Manager] payement enclanché avec succès ({0})", answer.code);
    if (pause > 0) co_await seconds(pause);
    payment->transaction_step = TransactionStep::Check;
  }
  if (!HandleNotPendingPayment(payment)) QData_SaveZorariVoroz::SaveInCache();
}

std::string query(const PaymentData& payment, std::initializer_list<std::pair<const char*, std::string>> more) {
  std::string text = "paysystem=" + urlEncoded(payment.paysystem_tag) + "&locale=" + GameManager::Locale();
  for (auto& [key, value] : more) text += std::string("&") + key + "=" + urlEncoded(value);
  return text + "&mobile=1";
}

std::string collection(const PaymentData& payment) {
  return serverPaiementRoot() + "/request-payment?transaction_id=" + urlEncoded(payment.transaction_id) + "&";
}

}  // namespace

std::string orderNumber(const PaymentData& payment) {
  return payment.transaction_id.empty() ? "" : ordersOfGateway + payment.transaction_id;
}

Ptr<Orders::Order> orderOf(const PaymentData& payment) {
  if (auto known = Orders::openOne(orderNumber(payment))) return known;
  auto order = make<Orders::Order>();
  order->TransactionUID = orderNumber(payment);
  order->PackTag = payment.packs.empty() ? "" : payment.packs[0]->GetArticleTag();
  order->StoreCountryISO = payment.country ? payment.country->iso : "";
  order->CreationTimestamp = payment.creation_timestamp;
  order->PaymentSource = +QData_Enum::RewardSource::AchatBoutique;
  return order;
}

Task<> InitPaymentV2(Ptr<PaymentData> payment) {
  payment->transaction_step = TransactionStep::Init;
  auto market = payment->packs.empty() ? nullptr : GetGroupeTarifaire(payment->packs[0]->GetPrice()->groupe_tarifaire);
  if (!isAwake() || !market || !QData_Country::ValidCountry(payment->country))
    co_return SetTransactionAsFailed(*payment, TransactionStatus::Failed);
  auto& user = *Zorarivoroz_AccountManager::userAccount;
  ordered_json items = ordered_json::array();
  for (auto& pack : payment->packs)
    items.push_back({{"pack_tag", pack->GetArticleTag()}, {"groupe_tarifaire", market->tag}, {"quantity", 1}});
  ordered_json question = {
      {"user", {{"id", user.id}, {"name", user.name}, {"firstname", user.firstname}, {"ghost", user.ghost}}},
      {"locale", GameManager::Locale()},
      {"country_iso", payment->country->iso},
      {"service_tag", DiveZiz::zorariVorozServiceTag},
      {"items", items},
      {"currency", market->devise},
      {"market_tag", market->tag}};
  auto creating = create(payment, question);
  co_await creating;
}

Task<> RequestPaymentV2(Ptr<PaymentData> payment) {
  if (!QData_Country::ValidCountry(payment->country)) co_return;
  auto turn = whenFree(payment);  // Its number is part of the address, and may still be on its way.
  co_await turn;
  std::string address =
      collection(*payment) + query(*payment, {{"ghost", Zorarivoroz_AccountManager::userAccount->ghost},
                                              {"operator", payment->subpaysystem_tag},
                                              {"email", payment->email},
                                              {"phone", payment->country->GetFullPhoneNumber(payment->phone_number)}});
  auto asking = collect(payment, address, 0);
  co_await asking;
}

Task<> InitPayment(Ptr<PaymentData> payment) {
  if (!isAwake() || payment->packs.empty()) co_return;
  payment->transaction_step = TransactionStep::Init;
  ordered_json items = ordered_json::array();
  for (auto& pack : payment->packs) items.push_back({{"pack_tag", pack->tag}, {"quantity", 1}});
  ordered_json question = {{"user_id", Zorarivoroz_AccountManager::userAccount->id},
                           {"locale", GameManager::Locale()},
                           {"service_tag", DiveZiz::zorariVorozServiceTag},
                           {"currency", "XAF"},
                           {"items", items}};
  auto creating = create(payment, question);
  co_await creating;
}

Task<> RequestPayment(Ptr<PaymentData> payment) {
  auto turn = whenFree(payment);
  co_await turn;
  constexpr float operatorsPause = 5;
  auto asking =
      collect(payment, collection(*payment) + query(*payment, {{"phone", payment->phone_number}}), operatorsPause);
  co_await asking;
}

Task<std::string> RequestPaymentOnPage(Ptr<PaymentData> payment) {
  auto turn = whenFree(payment);
  co_await turn;
  if (payment->transaction_step != TransactionStep::Pay) co_return "";
  payment->status = TransactionStatus::Pending;
  auto entering = enter(payment);
  bool safe = co_await entering;
  if (!safe || !IsOpen(payment)) {
    SetTransactionAsFailed(*payment, TransactionStatus::Failed);
    co_return "";
  }
  std::string back = urlEncoded(Cipher::toBase64(endOfPage));
  co_return serverPaiementRoot() + "/payment-system?transaction_id=" + urlEncoded(payment->transaction_id) +
      "&return_url=" + back + "&cancel_url=" + back + "&locale=" + GameManager::Locale() +
      "&display_type=mobile-cinetpay&mobile=1";
}

void LeavePage(const Ptr<PaymentData>& payment, bool opened) {
  if (opened) {
    payment->transaction_step = TransactionStep::Check;
    QData_SaveZorariVoroz::SaveInCache();
  } else {
    SetTransactionAsFailed(*payment, TransactionStatus::Failed);
    HandleNotPendingPayment(payment);
  }
}

Task<> CheckPayment(Ptr<PaymentData> payment, bool turnCheck) {
  auto turn = whenFree(payment);
  co_await turn;
  if (turnCheck && payment->status == TransactionStatus::Pending) payment->transaction_step = TransactionStep::Check;
  if (!isAwake() || payment->transaction_step != TransactionStep::Check) co_return;
  const std::string& number = payment->transaction_id;
  auto asking = QWebManager::WebGET(serverPaiementRoot() + "/check-payment/" + urlEncoded(number) + "?" +
                                    query(*payment, {{"email", payment->email}}));
  auto answer = co_await asking;
  bool answered = answer.code == 200 || answer.code == 202;
  if (answered && answer.body.empty()) co_return Log("[Paiement Manager] Aucun contenu");
  auto reply = answered ? paymentReply(answer.body) : PaymentReply();
  if (reply.status.empty()) {
    Log("[Paiement Manager] communication KO for transaction {0}... (code: {1}; message: {2})", number, answer.code,
        answer.body);
    payment->status = TransactionStatus::NoCheck;
    co_return;
  }
  Log("[Paiement Manager] transaction status ({0}) = {1}", number, reply.status);
  if (!reply.phone.empty()) payment->phone_number = reply.phone;
  payment->status = statusNamed(reply.status);
  if (payment->status == TransactionStatus::Pending) co_return;
  payment->transaction_step = TransactionStep::None;
  if (payment->status != TransactionStatus::Paid) co_return;
  QAnalytic_Manager::SendAnalyticRepeatEvent(
      QData_Enum::AnalyticEvent::Shop_Buy_PackBoutique_X,
      filled("User: {0} Pay by : {1}", Zorarivoroz_AccountManager::userAccount->id, payment->paysystem_tag),
      "Pack: " + (payment->packs.empty() ? "" : payment->packs[0]->GetArticleTag()));
}

}  // namespace Zorarivoroz_PaiementManager
