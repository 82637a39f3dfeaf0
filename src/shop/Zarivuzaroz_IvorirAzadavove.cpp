#include "shop/Zarivuzaroz_IvorirAzadavove.h"

#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/records/PaymentData.h"
#include "engine/type/Json.h"
#include "engine/web/WebRequest.h"
#include "save/QMgr_SaveManager.h"
#include "shop/older/Zorarivoroz_DataPromotion.h"

FIELDS(Zarivuzaroz_IvorirAzadavove)

using DiveZiz::Log;
using Zorarivoroz_PaiementManager::TransactionStatus;

bool Zarivuzaroz_IvorirAzadavove::PaymentPending() const {
  return transaction && !transaction->packs.empty() && transaction->status == TransactionStatus::Pending;
}

void Zarivuzaroz_IvorirAzadavove::SaveTransaction() const {
  constexpr char failure[] = "[Google Purchaser] Failed to Save transaction: {0}";
  if (!transaction || transaction->packs.empty()) return;
  if (!PaymentPending()) return Log(failure, filled("Transaction status in {0} ; not Pending", transaction->status));
  if (!transaction->product) return Log(failure, "no product");
  bool saved = QMgr_SaveManager::WriteDataToDisk(transaction, GOOGLE_LAST_TRANSACTION_NAME, true);
  Log("[Google Purchaser] {0} transaction {1}", saved ? "Sucessfully Saved" : "Failed to Save",
      transaction->transaction_id);
}

void Zarivuzaroz_IvorirAzadavove::DeleteLastPendingTransaction() {
  QMgr_SaveManager::DeleteFileFromDisk(GOOGLE_LAST_TRANSACTION_NAME);
}

void Zarivuzaroz_IvorirAzadavove::CancelCurrentTransaction() {
  if (transaction) transaction->status = TransactionStatus::Refused;
}

Task<> Zarivuzaroz_IvorirAzadavove::ShareGooglePaiementData(Ptr<Zorarivoroz_PaiementRequest> request) {
  auto sending = make<WebRequest>("POST", DiveZiz::serverRootUrl());
  sending->headers = {{"Content-Type", "application/x-www-form-urlencoded"}};
  sending->body = urlEncoded(toJson(*request, Form::General));
  sending->timeOut = 10;
  bool heard = co_await sending->send();
  if (heard) Log(sending->reply.empty() ? "Rien malheuresement" : "Ma reponse " + sending->reply);
}

void Zarivuzaroz_IvorirAzadavove::OnInitialized(const Ptr<StoreController>& controller) {
  Log("[Google Purchaser] OnInitialized: PASS");
  m_StoreController = controller;
  if (!PaymentPending()) return;
  auto* product = controller->find(transaction->packs[0]->GetArticleTag());
  if (product && product->available) {
    transaction->product = make<StoreProduct>(*product);
    Log("[Google Purchaser] OnInitialized: Pending transaction product restored");
  } else if (!controller->products.empty()) {
    Log("[Google Purchaser] OnInitialized: unable to restore transaction product. aborting");
    transaction = nullptr;
  }
}

void Zarivuzaroz_IvorirAzadavove::OnInitializeFailed(const std::string& why) {
  Log("[Google Purchaser] OnInitializeFailed InitializationFailureReason:{0}", why);
}

PurchaseResult Zarivuzaroz_IvorirAzadavove::ProcessPurchase(const StorePurchase& purchase) {
  DeleteLastPendingTransaction();
  std::string product = purchase.product;
  if (product.ends_with("_en")) product.resize(product.size() - 3);
  if (!transaction || transaction->packs.empty()) {
    Log("[Google Purchaser] transaction is null actually but Google send us = {0}; this may be a pending transaction "
        "when we closed the game",
        product);
    return PurchaseResult::Pending;
  }
  bool paid = product == transaction->packs[0]->GetArticleTag() && !purchase.receipt.empty();
  transaction->status = paid ? TransactionStatus::Paid : TransactionStatus::Failed;
  Log("[Google Purchaser] payment {0}... (Product ID: {1})", paid ? "succeeded" : "failed", product);
  return PurchaseResult::Pending;
}

void Zarivuzaroz_IvorirAzadavove::OnPurchaseFailed(const std::string& product, PurchaseRefusal reason) {
  DeleteLastPendingTransaction();
  if (transaction)
    transaction->status = reason == PurchaseRefusal::Cancelled ? TransactionStatus::Refused : TransactionStatus::Failed;
  Log("[Google Purchaser] - OnPurchaseFailed: FAIL. Product: '{0}', PurchaseFailureReason: {1}", product, reason);
}
