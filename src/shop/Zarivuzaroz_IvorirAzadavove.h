// The retired listener of the phone's store, from the days of the older gateway: one payment at a time, in a file of
// its own while it is open. It removes itself as soon as it is made, and Instance stays empty: today's shop has the
// store to itself (QWPay_Manager). Only the list of products is still kept.
#pragma once

#include "engine/object/Component.h"
#include "engine/task/Task.h"
#include "platform/Billing.h"

struct Zorarivoroz_PaiementRequest;
namespace Zorarivoroz_PaiementManager {
struct PaymentData;
}

class Zarivuzaroz_IvorirAzadavove final : public Component, public StoreListener {
 public:
  DESCRIBED(Zarivuzaroz_IvorirAzadavove, Component)
  static constexpr char GOOGLE_STORE_NAME[] = "GooglePlay", GOOGLE_LAST_TRANSACTION_NAME[] = "SZVXGLTR";

  inline static Ref<Zarivuzaroz_IvorirAzadavove> Instance;
  inline static List<std::string> listeTagProduitsAVendres;  // ids of what the store sells

  inline static Ptr<StoreController> m_StoreController;  // once it has started

  Ptr<Zorarivoroz_PaiementManager::PaymentData> transaction;

  static bool IsInitialized() { return m_StoreController != nullptr; }
  bool PaymentPending() const;
  void SaveTransaction() const;
  static void DeleteLastPendingTransaction();
  void CancelCurrentTransaction();
  // Tells a partner about a purchase.
  static Task<> ShareGooglePaiementData(Ptr<Zorarivoroz_PaiementRequest> request);

  void OnInitialized(const Ptr<StoreController>& controller) override;
  void OnInitializeFailed(const std::string& why) override;
  // Never confirms: the store brings it again.
  PurchaseResult ProcessPurchase(const StorePurchase& purchase) override;
  void OnPurchaseFailed(const std::string& product, PurchaseRefusal reason) override;

  void onCreated() override { object().destroy(); }
};
