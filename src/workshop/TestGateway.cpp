// The windows of the studio's older gateway, each by itself or on the way from its store to the goods.
#include "engine/file/Settings.h"
#include "shell/QCore_UIManager.h"
#include "shop/QOnboardPayment_Manager.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/QWPay_UIWin_BaseShops.h"
#include "shop_screens/older/UI_StoreItem.h"
#include "shop_screens/older/UI_WinBravo.h"
#include "workshop/Bench.h"
#include "workshop/OlderShop.h"

class TestGateway final : public Bench {
 public:
  DESCRIBED(TestGateway, Bench)

 protected:
  void build() override;

 private:
  using Status = Zorarivoroz_PaiementManager::TransactionStatus;
  void open(const char* window, Args parameters);
  Ptr<OlderShop::PaymentData> begun(const char* article = "bolts_xaf");

  Ptr<OlderShop::PaymentData> last = make<OlderShop::PaymentData>();
};
FIELDS(TestGateway)

void TestGateway::build() {
  for (auto* server : {"servers.olderShop", "servers.olderPayments"})
    Settings::change(server, Settings::text("studio.address") + "/older-shop");
  OlderShop::settleIn();
  using enum UI_StoreItem::ItemCategory;

  heading("The older shop");
  button("Store", [this] { open("UI_WinStore", {}); });
  button("Ways to pay", [this] {
    auto payment = begun();
    open("UI_WinPaySystem", {payment, Zorarivoroz_PaiementManager::GetGroupeTarifaire("xaf")});
  });
  button("Order", [this] { open("UI_WinPaymentVerify", {begun()}); });
  button("Asleep", [this] {
    auto payment = begun();
    payment->transaction_id = "1";
    Zorarivoroz_PaiementManager::Reopen(payment);
    open("UI_WinPaymentPending", {payment});
  });
  button("Bravo, twice", [] {
    for (auto* gain : {"10", "20"}) UI_WinBravo::OpenWinForPack("Bravo", "", gain, Picture());
  });
  button("Comic",
         [this] { open("UI_WinProductCrossMedia", {Zorarivoroz_PaiementManager::GetPackWithID("comic_xaf")}); });
  button("Which money", [this] {
    std::function<void(bool)> hear = [this](bool yes) { tell(yes ? "his own" : "as it is"); };
    open("UI_WinSelectCurrency", {"FCFA", hear});
  });

  heading("Its first version");
  button("At home", [this] { open("UI_WinPaymentNotif", {begun(), Dedicated}); });
  button("Abroad", [this] { open("UI_WinPaymentNotif", {begun("bolts_usd"), Default}); });
  button("Number alone", [this] {
    auto payment = begun();
    Zorarivoroz_PaiementManager::InitPayment(payment);
    open("UI_WinPaymentRetrieveNumber", {payment});
  });

  heading("Offers, and what stood beside it");
  button("Offers", [this] { open("QOnboardPayment_PromoShop_Win", {QOnboardPayment_Manager::AllPacksPromos.copy()}); });
  button("Few AP", [] { QCore_UIManager::OpenModal("QCurrencies_NoAp_ModalWin"); });
  button("First shop", [this] { open("QWPay_UIWin_BaseShop", {}); });
  button("Today's shop", [this] { open("QWPay_UIWin_BaseShops", {ShopFilter::All}); });
  button("On its way", [this] { open("QPayment_WaitingPayment_Window", {}); });

  heading("What the operator says");
  for (auto said : {Status::Pending, Status::Paid, Status::Refused, Status::Failed, Status::NotEnough})
    button(nameOf(said), [said] { OlderShop::answer = said; });
  reading([this] {
    return filled("He says: {0}. The payment: {1}, {2}", OlderShop::answer.load(), last->status,
                  last->transaction_step);
  });
}

Ptr<OlderShop::PaymentData> TestGateway::begun(const char* article) { return last = OlderShop::payment(article); }

void TestGateway::open(const char* window, Args parameters) {
  QCore_UIManager::OpenWindow(window, parameters, {"QCurrencies_WalletMain_Hud"});
}
