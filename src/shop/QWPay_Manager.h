// The player's payments: by the phone's own store, or by an operator's mobile money. One at a time has windows; all
// others that are open are asked about in silence (Orders.h keeps them). Outlives scenes.
//
//   QWPay_Manager::instance->OpenBoutique();           // or the payment that he has yet to finish
//   pay.InitTransaction(pack);                         // a shop window, once a pack is chosen...
//   pay.OpenWinPaiementGeneral(true);                  // ...and the payment window leads on
//
// By themes: this file's .cpp holds the shop and its windows, `_Store` the phone's store, `_Mobile` the operators
// with `_Choices` for what the player says meanwhile, `_Promo` the welcome offer's time.
#pragma once

#include <set>

#include "core/QWorld_Enum_Shop.h"
#include "engine/object/Component.h"
#include "engine/type/Value.h"
#include "platform/Billing.h"

class QWPayMagasin_Data;
class QWPay_UIWin_BaseShops;
class QWPay_UIWin_General;
class QWPay_UIWin_PromoShop;
class WebRequest;
struct QPayment_TransactionData;
struct QWPayMoyenPaiement_Data;
struct QWPayPack_Data;
struct QWPayTransaction_Data;
struct QWorldConfig_Data;

class QWPay_Manager final : public Component, public StoreListener {
 public:
  DESCRIBED(QWPay_Manager, Component)
  using Phase = QWorld_Enum::paiementPhase;
  using Errors = QWorld_Enum::errorStatePaiementUSSD;
  using Status = QWorld_Enum::statutPaiementTelcos;

  inline static Ref<QWPay_Manager> instance;
  static void Initialisation();

  Ptr<QWPayMagasin_Data> magasin;                 // what is sold
  Ptr<QWPayTransaction_Data> transactionEnCours;  // the payment that has the windows
  Phase paiementState{};
  Errors errorPaiementState{};

  // --- The shop ---

  // Who waits for the shop to be in line with the studio and the store; set before the call below.
  inline static bool magasinSyncLaunchByShop, magSyncLaunchedByFLOR, magSyncLaunchedByLOADINGCREEN;
  static void LaunchSyncMagasin(bool forceSyncBoutikQW);
  // The store machine calls it for the shop windows.
  void MarquerLaFinDeLaSynchroDuMagasin();
  void ResetMagasin();

  // Each of these opens the payment that waits for the player instead, if there is one.
  void OpenBoutique();
  void OpenPromo();
  void OpenGoodWin();  // the welcome offer while it lasts, else the shop
  bool ShopIsOpen() const;
  void CloseWinBoutiqueOrPromo();

  // --- A payment, for its windows ---

  Ref<QWPay_UIWin_BaseShops> _winBoutique;
  Ref<QWPay_UIWin_PromoShop> _winPromo;
  Ref<QWPay_UIWin_General> _Win_General;

  void InitTransaction(const Ptr<QWPayPack_Data>& packSelected);
  void SetMoyenPaiementTransactionEnCours(const Ptr<QWPayMoyenPaiement_Data>& means);
  // True: begins with the ways to pay. False: one that goes on; a view follows.
  void OpenWinPaiementGeneral(bool normalOpen);
  bool paiementPromoEnCours() const;
  // What was paid since the last call, for who shows the goods: all of it when they appear, later only what joins them.
  // Other purchases wait for their own moment.
  std::vector<Ptr<QWPayTransaction_Data>> takeBought(bool opens) {
    return opens || !goodsWait ? std::exchange(justPaid, {}) : decltype(justPaid)();
  }

  // --- Mobile money, for its views ---

  float chronoCheckPaiementUSSD = 0;      // seconds to the next question to the studio; below 0: now
  float chrono_paiementVerification = 0;  // until the player is asked what to do
  bool paiementLaunched = false;          // The operator's code may be dialled.
  bool alradyShowWinPaiementVerify = false;

  bool HavePaiementInCache() const;  // One waits for the player, whatever scene or start this is.
  void InitChronoPaiementVerification();
  void ActivateButtonComposerUssd(bool activate);
  void RetryMobileMoneyPaiement();  // The operator is to ask again.
  void OnResendSms();
  void RecheckPaiement();      // "I have paid, and nothing came."
  void CancelTransaction();    // Withdraws the question. Whatever was paid all the same comes to the player.
  void RecommencerPaiement();  // The same, and back to the ways to pay.
  void OpenWinPaiementPending();
  void OpenPaiementNotFound();
  // The window was closed while a payment goes on: from then on it does so in silence.
  void leaveToItself();
  // At the start, and on the map a word about one that was left unfinished.
  static void beginWithGame();
  Task<> ShowNotifTransactionTrouve();
  // Asks about all open ones, without a word to the player until goods come.
  void askAboutOpenOrders();
  std::string GetLogTextPaiement() const;
  std::string GetTexteSignalerErreurPaiement() const;
  const Ptr<WebRequest>& lastPaymentRequest() const { return tempRequest; }

  // --- The welcome offer: how long it lasts stands in the save ---

  void StartCooldown();
  bool offerRuns() const;               // and is on sale
  bool offerGives(int currency) const;  // a QData_Enum::CurrencyTypes
  // How much cheaper it is than before, in per cent; 0 where no other price was asked.
  int offerDiscount() const;

  // --- The phone's store ---

  void UPaytryProcessPurchase();  // Buy it again.
  void OnInitialized(const Ptr<StoreController>& controller) override;
  void OnInitializeFailed(const std::string& why) override;
  PurchaseResult ProcessPurchase(const StorePurchase& purchase) override;
  void OnPurchaseFailed(const std::string& product, PurchaseRefusal reason) override;

  // Somebody else plays on this phone from now on.
  void forgetPlayer();

  void onCreated() override;
  void onStart() override;
  void onFrame() override;

 private:
  // --- The phone's store ---
  Task<> buyFromStore();
  void storeFails(PurchaseRefusal reason);
  Ptr<QPayment_TransactionData> storeOrder(const std::string& product) const;
  Task<> receive(StorePurchase purchase);
  Task<> forgetUnpaid();
  void UPayProcessPurchaseError();
  static Task<> ServerOps_UPaySendPaymentReceipt(StorePurchase purchase, Ptr<QWPayTransaction_Data> bought);
  // Nobody knew what they give, the disk was full, or the player was just leaving. They are tried again.
  std::vector<StorePurchase> undelivered;
  void receiveAgain();
  float rest = 0;  // seconds to the next try
  std::optional<PurchaseRefusal> TamponUpayErreur;
  std::set<std::string> askedNow;  // orders of this run: the store still has to answer them
  int timeTryBuy = 0;
  float storePatience = 0;

  // --- Mobile money ---
  // How an invoice stands, as the studio says. None: it hasn't said.
  using Standing = std::optional<Status>;
  Task<Standing> ask(Ptr<QWPayTransaction_Data> transaction, bool cancel);
  Task<> take(Ptr<QPayment_TransactionData> order);
  Task<> settle(Ptr<QPayment_TransactionData> order, bool cancel);  // in silence
  Task<> ServerOps_GetFactureCodeFromQW();
  Task<> ServerOps_LaunchPaiementMobileMoneyQW();
  Task<> ServerOps_VerifyPaiementMobileMoneyQW();
  Task<> ServerOps_CancelPaiement(Ptr<QPayment_TransactionData> order) { return settle(order, true); }
  Task<> ServerOps_ManageErrorPaiement();
  void StartChronoWaitRecheckPaiement();
  void CallWinErreurPaiement(Status error);
  void ActionBtnRetryErrorInternet();
  void withdraw();
  void UpdateErrorTransaction();
  void UpdateSyncTransaction();
  Ptr<QPayment_TransactionData> waitingOrder() const;

  // --- Goods ---
  void success();
  static Task<> showGoods();
  void endPayment();
  bool isCalm() const;
  // From the copy for the cloud to the end of a log-out: whatever came in between would be lost with this game.
  static bool playerLeaves();
  void goodsOf(const Ptr<QWPayTransaction_Data>& transaction, bool shown);
  std::vector<Ptr<QWPayTransaction_Data>> justPaid;

  void UpdatePromoChrono();
  Ptr<QWPayPack_Data> welcomeOffer() const;
  void noteOfferBought(const Ptr<QWPayPack_Data>& pack);

  void sceneLoaded(std::string before, std::string now);
  void listenAgain();  // Asks about what is open, at first soon, then ever more seldom.

  Ptr<WebRequest> tempRequest;
  float chronoAutoFixErrorPaiement = 0, silence = 0, silenceLength = 0;
  int nbreErrorsINITPaiement = 0, nbreErrorVERIFYPaiemet = 0;
  int turn = 0;  // of the payment: answers to an earlier one move nothing
  bool internetPasse = true, goodsWait = false, startChrono = false, toldOfUnfinished = false;
};
