// The shop and mobile money: each step by hand, and how it stands.
#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Log.h"
#include "core/records/QWPayMetaDataPack.h"
#include "engine/file/Settings.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWin_General.h"
#include "workshop/TestShop.h"
#include "workshop/WorkshopButtons.h"

class TestCode final : public Bench {
 public:
  DESCRIBED(TestCode, Bench)

 protected:
  void build() override;

 private:
  static QWPay_Manager& pay() { return *QWPay_Manager::instance; }
  void inPaymentWindow(const std::function<void(QWPay_UIWin_General&)>& action);
  void payByMobile();
  static std::string lastRequest();

  List<Ptr<QWPayMoyenPaiement_Data>> means = TestShop::GenerateMoyenPaiements();
};
FIELDS(TestCode)

void TestCode::build() {
  QworldServer_Manager::Initialisation();
  QWPay_Manager::Initialisation();
  pay().StartCooldown();
  QworldServer_Manager::instance->config->SetupBaseURL(+QWorld_Enum::baseURLMode::ServeurTestOnline);
  DiveZiz::Log("transactionCache j'appelle la fonction pour check ");
  pay().ShowNotifTransactionTrouve();

  heading("Shop");
  button("Shop", [] { pay().OpenBoutique(); });
  button("Offer", [] { pay().OpenPromo(); });
  button("Synchronise", [] { QWPay_Manager::LaunchSyncMagasin(false); });
  button("End of synchro", [] { pay().MarquerLaFinDeLaSynchroDuMagasin(); });
  button("Forget the shop", [] { pay().ResetMagasin(); });
  button("Configuration", [] { RemoteConfigSystem_Manager::Init(); });
  button("New guest", [] {
    WorkshopButtons::newGuest();
    QworldServer_Manager::instance->SyncSessionServer_Launch();
  });
  button("Account", WorkshopButtons::openAccount);

  heading("Payment");
  button("Go to " + Settings::text("test.country"), [] {  // where one pays by mobile
    QworldServer_Manager::countryCodeTmp = Settings::text("test.country");
    QWPay_Manager::LaunchSyncMagasin(true);
  });
  button("Pay by mobile", [this] { payByMobile(); });
  // Shown as they are: the phone's store is among them, and would go before all others.
  button("Ways to pay",
         [this] { inPaymentWindow([this](auto& window) { window.OpenWinChoosePaiementMethode(means); }); });
  button("By the first way",
         [this] { inPaymentWindow([this](auto& window) { window.OpenPaiementMethode(means[0]); }); });
  button("Test packs", [this] {
    for (auto shown : {QWorld_Enum::QwPayTagUx::BoutiqueNormale, QWorld_Enum::QwPayTagUx::Promo})
      for (auto& pack : TestShop::GetPack(shown, 0))
        tell(filled("{0}: {1}, {2} XAF", shown, pack->name, textOf(pack->pricePrinted)));
  });
  button("View: verify", [this] { inPaymentWindow([](auto& window) { window.OpenWinCommandVerify(); }); });
  button("View: not found", [this] { inPaymentWindow([](auto& window) { window.OpenWinPaiementNotFound(""); }); });
  button("View: pending", [this] { inPaymentWindow([](auto& window) { window.OpenWinCommandPending(); }); });

  heading("How it stands");
  reading([this] { return lastWords(); });
  reading(all, lastRequest, [] {
    auto& request = pay().magasin->tempRequest;
    return request && request->done() && request->result == WebResult::Success;
  });
  reading([] { return WorkshopButtons::configurationState("", " REMOTE DISPO", " LOADING...", " REMOTE VIDE"); });
  reading([] {
    auto& transaction = pay().transactionEnCours;
    return transaction ? transaction->GetLogTransaction() : "--- PAS DE TRANSACTIONPOUR LE MOMENT ---";
  });
  reading([] { return pay().GetLogTextPaiement(); });
  reading([] {
    auto& request = pay().lastPaymentRequest();
    return request ? request->reply : "-- Pas de requete de paiement en cours --";
  });
  reading([] { return pay().magasin->GetLogMagasin(); });
}

// Its views speak of a payment: where there is none, one begins with the first pack on sale.
void TestCode::inPaymentWindow(const std::function<void(QWPay_UIWin_General&)>& action) {
  auto shop = pay().magasin->boutiqueActive;
  if (!pay().transactionEnCours) {
    if (!shop || shop->packs.empty()) return tell("there is no shop yet: synchronise");
    pay().InitTransaction(shop->packs[0]);
  }
  if (!pay()._Win_General || !pay()._Win_General->isActive) pay().OpenWinPaiementGeneral(false);
  if (pay()._Win_General) action(*pay()._Win_General);
}

void TestCode::payByMobile() {
  auto shop = pay().magasin->boutiqueActive;
  auto pack = shop ? shop->GetPack(Settings::text("test.pack")) : nullptr;
  auto means = shop ? shop->GetMoyenPaiement(Settings::text("test.means")) : nullptr;
  if (!pack || !means) return tell("this shop has no such pack, or no such way to pay");
  pay().InitTransaction(pack);
  pay().SetMoyenPaiementTransactionEnCours(means);
  auto& transaction = *pay().transactionEnCours;
  transaction.phoneCountrycode = Settings::text("test.phoneCode");
  transaction.phonePaiement = Settings::text("test.phone");
  transaction.emailPaiement = Settings::text("test.email");
  pay().OpenWinPaiementGeneral(false);
  if (pay()._Win_General) pay()._Win_General->OpenWinCommandEnCours();
  pay().chrono_paiementVerification = 180;
  pay().paiementState = QWPay_Manager::Phase::kp06_Ussd_GetTransactionID_Start;
}

std::string TestCode::lastRequest() {
  auto& request = pay().magasin->tempRequest;
  auto& client = QworldServer_Manager::instance;
  if (!request || !request->done())
    return std::string("......Pas de requetes pour le moment.......") +
           (client && client->VerifyFullSession() ? "\n SESSION ZORARIVOROZ VERIFIED FULL OK" : "");
  std::string text = filled("-Code Resultat = {0}\n \n", request->status);
  if (request->result != WebResult::Success)
    return text + "-------ERROR Handler----- \n" + request->error + "\n" + request->reply;
  if (request->status == 204) text += "------- MAGASIN QW SYNC AVEC SUCCESS: code 204 le magasin était déjà à jour ";
  if (request->status == 202) text += "------- MAGASIN QW SYNC AVEC SUCCESS: code 202 On a patched le magasin ";
  return text;
}
