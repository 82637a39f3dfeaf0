#include "shop/older/QPaymentBroker_IAP.h"

#include "core/DiveZiz_Log.h"
#include "engine/file/Cipher.h"

namespace {
std::string productOf(const std::string& packTagID) { return packTagID + "_en"; }
}  // namespace

bool QPaymentBroker_IAP::CanBuyPack(const std::string& packTagID) const {
  if (controller && controller->find(productOf(packTagID))) return true;
  DiveZiz::Log("[Payment Manager] - Broken: googlepay: {0}",
               controller ? "no product found with tag " + productOf(packTagID) : "Not initialized");
  return false;
}

bool QPaymentBroker_IAP::StartPayment(const Ptr<QPayment_TransactionData>& transaction, const Ptr<PackPaiementV2>& pack,
                                      const Args&) {
  std::string tag = pack ? pack->GetArticleTag() : "";
  if (tag.empty()) return false;
  auto* product = controller ? controller->find(productOf(tag)) : nullptr;
  if (!product || !product->available) {
    DiveZiz::Log("[Payment Management] IAP Unable to buy pack {0}: {1}", tag,
                 controller ? "Either is not found or is not available for purchase" : "IAP Not initialized.");
    return false;
  }
  transaction->ProductStoreTag = product->id;
  processing = PaymentStatus::Pending;
  controller->buy(product->id);
  return true;
}

Task<PaymentStatus> QPaymentBroker_IAP::ProcessPayment(Cancel ct, Args) {
  co_await until([&] { return processing != PaymentStatus::Pending || ct.cancelled(); });
  co_return processing;
}

std::string QPaymentBroker_IAP::GeneratePaymentHash(const std::string& packTagID) const {
  return Cipher::md5(productOf(packTagID) + BrokerPaysystemTag() + BrokerCurrency());
}

void QPaymentBroker_IAP::ConfirmTransaction(const QPayment_TransactionData& transaction) {
  if (controller && !transaction.TransactionUID.empty()) controller->confirm(transaction.TransactionUID);
}
