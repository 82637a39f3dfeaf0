// Somebody who takes money for packs of the older gateway in his own way, such as the phone's store.
#pragma once

#include "core/records/PackPaiement.h"
#include "engine/Event.h"
#include "engine/task/Task.h"
#include "engine/type/Value.h"
#include "platform/Device.h"
#include "shop/QPayment_TransactionData.h"

ENUM(PaymentStatus, Invalid, Pending, Success, Cancelled, Failed, Busy)

class IPaymentBroker {
 public:
  virtual ~IPaymentBroker() = default;

  // A purchase has ended: its hash, the number of who took the money, how. It may come long after it was asked for.
  Event<const std::string&, const std::string&, PaymentStatus> OnPaymentFinnished;

  virtual std::string BrokerPaysystemTag() const = 0;
  virtual Platform BrokerPlatform() const = 0;
  virtual std::string BrokerCurrency() const = 0;  // its code: "USD"
  virtual bool IsInitialized() const = 0;
  virtual bool InitializeBroker(const Args& parameters) = 0;

  virtual bool CanBuyPack(const std::string& packTagID) const = 0;
  // `parameters`: whatever this way to pay wants to know besides.
  virtual bool StartPayment(const Ptr<QPayment_TransactionData>& transaction, const Ptr<PackPaiementV2>& pack,
                            const Args& parameters) = 0;
  // How the started purchase ended, or Pending when the player stops waiting.
  virtual Task<PaymentStatus> ProcessPayment(Cancel ct, Args parameters) = 0;
  // How an earlier one stands; Invalid where nobody can say.
  virtual PaymentStatus CheckPaymentStatus(const QPayment_TransactionData& transaction) const = 0;
  // Names a purchase: the same pack, way to pay and currency give the same.
  virtual std::string GeneratePaymentHash(const std::string& packTagID) const = 0;
  // The goods are safe.
  virtual void ConfirmTransaction(const QPayment_TransactionData& transaction) = 0;
};
