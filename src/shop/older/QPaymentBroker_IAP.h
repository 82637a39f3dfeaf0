// Would sell the older gateway's packs through the phone's store. Nobody gives it the store: the shop of today has it.
#pragma once

#include "platform/Billing.h"
#include "shop/older/IPaymentBroker.h"

class QPaymentBroker_IAP final : public IPaymentBroker {
 public:
  explicit QPaymentBroker_IAP(Ptr<StoreController> controller = nullptr) : controller(std::move(controller)) {}

  std::string BrokerPaysystemTag() const override { return "googlepay"; }
  Platform BrokerPlatform() const override { return Platform::Android; }
  std::string BrokerCurrency() const override { return "USD"; }
  bool IsInitialized() const override { return controller != nullptr; }
  bool InitializeBroker(const Args&) override { return false; }
  bool CanBuyPack(const std::string& packTagID) const override;
  bool StartPayment(const Ptr<QPayment_TransactionData>& transaction, const Ptr<PackPaiementV2>& pack,
                    const Args&) override;
  Task<PaymentStatus> ProcessPayment(Cancel ct, Args) override;
  PaymentStatus CheckPaymentStatus(const QPayment_TransactionData&) const override { return PaymentStatus::Invalid; }
  std::string GeneratePaymentHash(const std::string& packTagID) const override;
  void ConfirmTransaction(const QPayment_TransactionData& transaction) override;

 private:
  Ptr<StoreController> controller;
  PaymentStatus processing = PaymentStatus::Invalid;
};
