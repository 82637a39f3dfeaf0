// How payments at the older gateway end.
#include <nlohmann/json.hpp>
#include <set>

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QWebManager.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "shop/GameManager_Packs.h"
#include "shop/Orders.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/UI_WinStore.h"

using DiveZiz::Log;
using nlohmann::ordered_json;

namespace Zorarivoroz_PaiementManager {

namespace {

int checkPaymentRetriesInRow;
std::set<std::string> handled;
bool reporting;
AT_START = Features::reset([] {
  handled.clear();
  checkPaymentRetriesInRow = 0;
});

// Ten seconds after any question there is patience for the next.
Task<> calmDown() {
  co_await seconds(10);
  checkPaymentRetriesInRow = 0;
}

// Archived before its end: the studio gives the packs without proof. What was refused is archived too, and gives
// nothing.
bool isGranted(const PaymentData& payment) {
  return payment.status == TransactionStatus::Paid ||
         (payment.status == TransactionStatus::Archived && payment.dateArchivage >= 0);
}

void leave(const Ptr<PaymentData>& payment) {
  auto save = account();
  if (save && save->ongoingPayments.remove(payment)) QData_SaveZorariVoroz::SaveInCache();
}

// It stays in the account's file until goods and note are in the game's.
Task<> leaveWhenSafe(Ptr<PaymentData> payment) {
  std::string number = orderNumber(*payment);
  auto order = Orders::openOne(number);
  auto noting = order ? Orders::deliver(order, number) : Orders::give(number, {});
  bool safe = co_await noting;
  if (safe) leave(payment);
}

// Goods and note in one moment: the save that follows has both.
bool FinalizePayment(const Ptr<PaymentData>& payment) {
  bool given = Orders::isGiven(orderNumber(*payment));
  if (!given) {
    if (auto& player = GameManager::data->dataProgressionJoueur) ++player->summary->nbre_achat_ok;
    for (auto& pack : payment->packs) GameManager::HandlePack(pack, QData_Enum::RewardSource::AchatBoutique);
  }
  leaveWhenSafe(payment);
  if (auto& store = UI_WinStore::Instance; store && !given) store->UpdateView();
  return !given;
}

// With a point in any language.
ordered_json number(const std::string& text) {
  auto value = ordered_json::parse(text, nullptr, false);
  return value.is_number() ? value : ordered_json(0);
}

}  // namespace

Task<TransactionStatus> HandlePendingPayment(Ptr<PaymentData> payment, bool retry) {
  std::string id = payment->transaction_id;
  if (id.empty() || !isAwake() || (HasEnded(*payment) && !retry)) co_return payment->status;
  if (!handled.insert(id).second) {
    Log("[Paiement Manager] dropped out of handle...");
    co_return TransactionStatus::Pending;
  }
  struct End {
    std::string id;
    ~End() { handled.erase(id); }
  } end{id};
  if (retry) {
    payment->transaction_step = TransactionStep::Pay;
    auto asking = RequestPaymentV2(payment);
    co_await asking;
    if (payment->transaction_step == TransactionStep::Pay) payment->status = TransactionStatus::NoCheck;
  }
  if (int waits = std::min(checkPaymentRetriesInRow, 3)) co_await seconds(10.f * static_cast<float>(waits));
  ++checkPaymentRetriesInRow;
  calmDown();
  auto checking = CheckPayment(payment, true);
  co_await checking;
  co_return payment->status;
}

bool HandleNotPendingPayment(const Ptr<PaymentData>& payment) {
  // Without a number nobody could tell whether it was given before.
  if (!IsOpen(payment) || payment->transaction_id.empty()) return false;
  if (isGranted(*payment)) return FinalizePayment(payment);
  if (!HasEnded(*payment)) return false;
  Orders::drop(Orders::openOne(orderNumber(*payment)));
  leave(payment);
  return false;
}

bool HasEnded(const PaymentData& payment) {
  using enum TransactionStatus;
  return payment.status == Paid || payment.status == Refused || payment.status == Failed || payment.status == NotEnough;
}

bool IsOpen(const Ptr<PaymentData>& payment) {
  auto save = account();
  return save && save->ongoingPayments != nullptr && save->ongoingPayments.contains(payment);
}

void Reopen(const Ptr<PaymentData>& payment) {
  if (!IsOpen(payment)) account()->ongoingPayments.add(payment);
  payment->status = TransactionStatus::Pending;
}

void GiveUpPayment(const Ptr<PaymentData>& payment) {
  HandleNotPendingPayment(payment);
  if (!IsOpen(payment)) return;
  auto order = orderOf(*payment);
  order->IsUserCancelled = true;
  Orders::begin(order);
}

bool IsGivenUp(const PaymentData& payment) {
  auto order = Orders::openOne(orderNumber(payment));
  return order && order->IsUserCancelled;
}

void ForgetClosedOrders() {
  std::set<std::string> open;
  for (auto& payment : account()->ongoingPayments)
    if (payment) open.insert(orderNumber(*payment));
  for (auto& order : Orders::open())
    if (order && order->TransactionUID.starts_with(ordersOfGateway) && !open.contains(order->TransactionUID))
      Orders::drop(order);
}

void BringAlong(const Ptr<QData_SaveZorariVoroz>& from, QData_SaveZorariVoroz& to) {
  if (!from || from->ongoingPayments == nullptr) return;
  if (to.ongoingPayments == nullptr) to.ongoingPayments = {};
  for (auto& payment : from->ongoingPayments.copy())
    if (payment &&
        !to.ongoingPayments.find([&](auto& one) { return one && one->transaction_id == payment->transaction_id; }))
      to.ongoingPayments.add(payment);
}

Task<> HandleHandedPacks() {
  auto game = GameManager::data;
  if (!isAwake() || !game || game->paiementArchiveOkDoute == nullptr || std::exchange(reporting, true)) co_return;
  struct End {
    ~End() { reporting = false; }
  } end;
  for (auto& payment : game->paiementArchiveOkDoute.copy()) {
    if (!payment || payment->archiveSync || payment->packs.empty()) continue;
    ordered_json packs = ordered_json::array(), users = ordered_json::array();
    users.push_back(Zorarivoroz_AccountManager::userAccount->id);
    for (auto& pack : payment->packs) packs.push_back(pack->GetArticleTag());
    ordered_json report = {
        {"type", "give_back"},
        {"created_by", 0},
        {"user_ids", users},
        {"pack_ids", packs},
        {"service_tag", DiveZiz::zorariVorozServiceTag},
        {"id_transaction", number(payment->transaction_id)},
        {"amount", number(textOf(payment->GetTotalPrice()))},
        {"message", "pack donné automatiquement par ZVX procédure payement échoué (sous condition)"}};
    std::string text = report.dump();
    Log("[Paiement Manager] sending archived payement... ({0})", text);
    auto sending = QWebManager::WebPOST(shopServer() + "/manual-payment", text, QWebManager::json);
    auto answer = co_await sending;
    if (answer.code != 201) continue;
    payment->archiveSync = true;
    Log("[Paiement Manager] payement synced ({0})", payment->transaction_id);
  }
}

}  // namespace Zorarivoroz_PaiementManager
