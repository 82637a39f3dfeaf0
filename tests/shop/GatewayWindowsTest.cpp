// The older gateway's windows, and payments as the player makes them there.
#include "account/Zorarivoroz_AccountManager.h"
#include "account_screens/Fingers.h"
#include "core/DiveZiz.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "engine/Text.h"
#include "engine/ui/TextLinks.h"
#include "platform/Device.h"
#include "save/Player.h"
#include "shell/LoadingManager.h"
#include "shell/PageView.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop/GameManager_Payments.h"
#include "shop/Gateway.h"
#include "shop/QOnboardPayment_Manager.h"
#include "shop_screens/UI_WinSelectCountry.h"
#include "shop_screens/older/PaymentNumber.h"
#include "shop_screens/older/UI_PaySystemItem.h"
#include "shop_screens/older/UI_StoreItem.h"
#include "shop_screens/older/UI_WinBravo.h"
#include "shop_screens/older/UI_WinPaySystem.h"
#include "shop_screens/older/UI_WinPaymentNotif.h"
#include "shop_screens/older/UI_WinPaymentPending.h"
#include "shop_screens/older/UI_WinPaymentRetrieveNumber.h"
#include "shop_screens/older/UI_WinPaymentVerify.h"
#include "shop_screens/older/UI_WinPaymentWaiting.h"
#include "shop_screens/older/UI_WinSelectCurrency.h"
#include "shop_screens/older/UI_WinStore.h"
#include "worldmap/UI_WinContinent.h"

using namespace Zorarivoroz_PaiementManager;
using Screens = QCore_UIManager;

namespace {

struct GatewayWindows : Gateway {
  GatewayWindows() {
    Zorarivoroz_AccountManager::userAccount->id = 7;
    device().platform = Platform::Android;  // It has a back key.
    allowErrors("Could'nt Open Windows");   // Who has nothing to show says no.
    settleIn();
  }

  // What can be read, and whether it is words: a text that is missing shows its key.
  static std::string readable(const Component& window) {
    std::string all;
    window.object().eachInChildren<Label>([&](auto& label) {
      if (!label.object().activeInTree() || label.text.empty()) return;
      EXPECT_FALSE(label.text.starts_with("UI_")) << label.text;
      all += label.text + "\n";
    });
    return all;
  }
  template <class Window>
  static Window& opened() {
    auto window = Screens::GetOpenedWindowOfType<Window>();
    EXPECT_TRUE(window) << typeName(typeid(Window));
    if (!window) throw std::runtime_error("it isn't open");
    return *window;
  }
  static Ptr<PaymentData> begun(const char* number) {
    auto payment = newPayment();
    payment->transaction_id = number;
    payment->status = Status::Pending;
    save().ongoingPayments.add(payment);
    return payment;
  }
};

}  // namespace

TEST_F(GatewayWindows, ShowTheirDataAndCloseInBothLanguages) {
  struct Case {
    const char* name;
    Args data;
    const char* shows;
  };
  auto payment = begun("1");
  auto market = GetGroupeTarifaire("xaf");
  auto comic = GetPackWithID("comic_xaf");
  const Case cases[] = {
      {"UI_WinPaySystem", {payment, market}, "1500 FCFA"},
      {"UI_WinPaymentVerify", {payment}, "+237699000000"},
      {"UI_WinPaymentPending", {payment}, "+237699000000"},
      {"UI_WinPaymentNotif", {payment}, "Ten bolts"},
      {"UI_WinPaymentWaiting", {payment}, "1500 fcfa"},
      {"UI_WinPaymentRetrieveNumber", {payment}, "1500 fcfa"},
      {"UI_WinProductCrossMedia", {comic}, "9000 FCFA"},
      {"UI_WinSelectCurrency", {"FCFA"}, "FCFA"},
      {"UI_WinBravo", {UI_WinBravo::View::Payment, "Paid", "Thank you", "10 bolts"}, "10 bolts"},
      {"UI_WinSelectCountry",
       {std::function<void(Ptr<QData_Country>)>([](auto) {}), "Where?", Picture(), List{save().country},
        save().country},
       "Cameroun"},
  };
  for (int language : {0, 1}) {
    QTrad_Manager::ChangeLanguage(language);
    pass(0.5);
    for (auto& one : cases) {
      SCOPED_TRACE(one.name);
      EXPECT_FALSE(Screens::OpenWindow(one.name)) << "there is nothing to show";
      for (bool byKey : {false, true}) {
        ASSERT_TRUE(Screens::OpenWindow(one.name, one.data));
        pass(0.7);
        auto window = Screens::GetOpenedWindowOfType(one.name);
        ASSERT_TRUE(window);
        EXPECT_NE(readable(*window).find(one.shows), std::string::npos) << readable(*window);
        if (byKey) {
          theInput().press(Key::Back);
        } else {
          Button* close = nullptr;
          window->object().eachInChildren<Button>([&](auto& button) {
            if (button.object().path().ends_with("panel/close") && !close) close = &button;
          });
          ASSERT_TRUE(close);
          tap(*close);
        }
        pass(0.7);
        EXPECT_FALSE(Screens::GetOpenedWindowOfType(one.name)) << (byKey ? "the back key" : "its button");
      }
    }
  }
}

TEST_F(GatewayWindows, LeadFromTheStoreToTheGoods) {
  replies["check"] = {202, R"({"status": "pending"})"};
  ASSERT_TRUE(Screens::OpenWindow<UI_WinStore>({UI_WinStore::Filter::All}));
  // Dollars could be shown in francs: he is asked first.
  ASSERT_TRUE(phone::until([] { return bool(Screens::GetOpenedWindowOfType<UI_WinSelectCurrency>()); }));
  pass(0.5);
  tap(*opened<UI_WinSelectCurrency>().localBtn);
  auto& store = opened<UI_WinStore>();
  ASSERT_TRUE(phone::until([&] { return store.PackContainer->children().size() == 2; }));
  pass(0.7);
  EXPECT_NE(readable(store).find("500 FCFA"), std::string::npos);
  EXPECT_EQ(store.TabContainer->children().size(), 3u) << "a tab for each market";
  tap(*store.TabContainer->children()[1]->get<Button>());
  tap(*store.FilterContainer->children().back()->get<Button>());
  EXPECT_EQ(store.PackContainer->children().size(), 1u) << "the comic, though this market has none";
  tap(*store.FilterContainer->children()[0]->get<Button>());
  ASSERT_EQ(store.PackContainer->children().size(), 2u);
  tap(*store.PackContainer->children()[1]->get<UI_StoreItem>()->button);
  pass(0.7);

  auto& ways = opened<UI_WinPaySystem>();
  tap(*ways.paysystemMobileContainer->children()[0]->get<UI_PaySystemItem>()->selectBtn);
  ASSERT_TRUE(phone::until([] { return bool(Screens::GetOpenedModalOfType<UI_WinMessageSystem>()); }));
  pass(0.7);
  tap(*Screens::GetOpenedModalOfType<UI_WinMessageSystem>()->btnOK);
  pass(0.7);
  ASSERT_TRUE(Screens::GetOpenedWindowOfType<UI_WinPaySystem>()) << "the phone's store can't: he chooses another way";
  tap(*ways.paysystemDirectContainer->children()[0]->get<UI_PaySystemItem>()->selectBtn);
  ways.phoneInput->text("699 00 00 00");
  ways.emailInput->text("");
  tap(*ways.submitBtn);
  pass(0.2);
  EXPECT_TRUE(Screens::IsModalOpened()) << "something is missing";
  ASSERT_TRUE(phone::until([] { return !Screens::IsModalOpened(); }));  // The banner goes by itself.
  pass(0.5);
  ways.emailInput->text("ada@selvane.example");
  tap(*ways.submitBtn);
  pass(0.7);

  auto& order = opened<UI_WinPaymentVerify>();
  EXPECT_EQ(order.paymentGate->text, "+237699000000");
  tap(*order.okBtn);
  pass(5);
  EXPECT_EQ(save().ongoingPayments.size(), 1);
  EXPECT_TRUE(askedFor("check").empty()) << "he has ten seconds to confirm";
  replies["check"] = {200, R"({"status": "paid"})"};
  ASSERT_TRUE(phone::until([] { return bool(Screens::GetOpenedWindowOfType<UI_WinBravo>()); }, 60));
  EXPECT_FALSE(Screens::GetOpenedWindowOfType<UI_WinPaymentVerify>());
  pass(1);
  EXPECT_EQ(timesGiven(), 1);
  EXPECT_TRUE(save().ongoingPayments.empty() && Orders::open().empty());
}

TEST_F(GatewayWindows, PayOnAPageInFrontOfTheWindow) {
  auto choose = [&]() -> Ref<PageView> {
    EXPECT_TRUE(Screens::OpenWindow<UI_WinPaymentNotif>({newPayment(), UI_StoreItem::ItemCategory::Default}));
    pass(0.7);
    tap(*opened<UI_WinPaymentNotif>().CiNetPay);
    pass(2);
    return opened<UI_WinPaymentWaiting>().object().inChildren<PageView>();
  };
  auto page = choose();
  ASSERT_TRUE(page);
  EXPECT_NE(page->text->text.find("selvane://cinetpay-end?status=ok"), std::string::npos) << page->text->text;
  EXPECT_EQ(Orders::open().size(), 1) << "on the disk before he can pay";
  page->text->object().get<TextLinks>()->touched("selvane://somewhere");
  pass(1);
  EXPECT_TRUE(page && askedFor("check").empty());
  replies["check"] = {200, R"({"status": "paid"})"};
  page->text->object().get<TextLinks>()->touched("selvane://cinetpay-end?status=ok");
  ASSERT_TRUE(phone::until([] { return bool(Screens::GetOpenedWindowOfType<UI_WinBravo>()); }, 60));
  EXPECT_FALSE(page || Screens::GetOpenedWindowOfType<UI_WinPaymentWaiting>());
  EXPECT_EQ(timesGiven(), 1);
  Screens::CloseAll();
  pass(1);

  replies["check"] = {202, R"({"status": "pending"})"};
  replies["init"] = {200, R"({"transaction_id": 124})"};
  page = choose();
  ASSERT_TRUE(page);
  theInput().press(Key::Back);
  ASSERT_TRUE(phone::until([] { return bool(Screens::GetOpenedWindowOfType<UI_WinPaymentPending>()); }, 60))
      << "he has closed the page, and is asked how far he got";
  EXPECT_EQ(save().ongoingPayments.size(), 1);
  Screens::CloseAll();
  pass(1);

  replies["init"] = {200, R"({"transaction_id": 125})"};
  ASSERT_TRUE(choose());
  Screens::CloseAll();
  replies["check"] = {200, R"({"status": "paid"})"};
  ASSERT_TRUE(phone::until([] { return timesGiven() == 2; }, 60)) << "he has paid before the window was taken away";
  pass(1);
  Screens::CloseAll();

  replies["init"] = {500, ""};
  ASSERT_TRUE(Screens::OpenWindow<UI_WinPaymentNotif>({newPayment(), UI_StoreItem::ItemCategory::Default}));
  pass(0.7);
  tap(*opened<UI_WinPaymentNotif>().CiNetPay);
  pass(2);
  EXPECT_FALSE(Screens::IsWindowOpened()) << "without a number he can't pay";
  EXPECT_EQ(Orders::open().size(), 1);
}

TEST_F(GatewayWindows, FollowThePaymentOfANumber) {
  ASSERT_TRUE(Screens::OpenWindow<UI_WinPaymentNotif>({newPayment()}));
  pass(0.7);
  tap(*opened<UI_WinPaymentNotif>().OrangePay);
  pass(0.7);
  auto& window = opened<UI_WinPaymentWaiting>();
  auto& number = *window.RetrieveNumberPage;
  number.PhoneField->text("651000000");
  tap(*number.PayBtn);
  EXPECT_TRUE(number.ErrorMsg->object().active() && askedFor("request").empty()) << "another operator's";
  number.PhoneField->text("699000000");
  tap(*number.PayBtn);
  pass(0.5);
  EXPECT_TRUE(window.ConfirmPaymentPage->active());
  EXPECT_FALSE(window.CheckPayBtn->interactable || window.NothingHappenedBtn->interactable);
  pass(30);
  EXPECT_FALSE(window.CheckPayBtn->interactable);
  tap(*window.NothingHappenedBtn);
  EXPECT_TRUE(window.RetryPage->active());
  EXPECT_EQ(askedFor("request").size(), 1u);
  tap(*window.RetryBtn);
  EXPECT_TRUE(window.ConfirmPaymentPage->active());
  ASSERT_TRUE(phone::until([&] { return askedFor("request").size() == 2; }, 40)) << "he is asked for the money again";
  ASSERT_TRUE(phone::until([] { return bool(Screens::GetOpenedWindowOfType<UI_WinPaymentPending>()); }, 50));
  EXPECT_FALSE(Screens::GetOpenedWindowOfType<UI_WinPaymentWaiting>());
  // It comes after all, while he is asked how far he got.
  replies["check"] = {200, R"({"status": "paid"})"};
  ASSERT_TRUE(phone::until([] { return bool(Screens::GetOpenedWindowOfType<UI_WinBravo>()); }, 60));
  EXPECT_FALSE(Screens::GetOpenedWindowOfType<UI_WinPaymentPending>());
  EXPECT_EQ(timesGiven(), 1);
  EXPECT_TRUE(phone::until([&] { return save().ongoingPayments.empty(); })) << "as soon as the goods are on the disk";
  EXPECT_TRUE(Orders::open().empty());
}

TEST_F(GatewayWindows, AskFirstForTheNumberAlone) {
  auto payment = newPayment();
  InitPayment(payment);
  ASSERT_TRUE(Screens::OpenWindow<UI_WinPaymentRetrieveNumber>({payment}));
  pass(0.7);
  auto& form = *opened<UI_WinPaymentRetrieveNumber>().form;
  form.PhoneField->text("699000000");
  replies["request"] = {417, ""};
  tap(*form.PayBtn);
  EXPECT_TRUE(opened<UI_WinPaymentWaiting>().ConfirmPaymentPage->active()) << "he isn't asked twice";
  ASSERT_TRUE(phone::until([] { return bool(Screens::GetOpenedModalOfType<UI_WinMessageSystem>()); }));
  EXPECT_FALSE(Screens::IsWindowOpened()) << "there isn't enough on his account";
  EXPECT_TRUE(save().ongoingPayments.empty() && Orders::open().empty());
}

TEST_F(GatewayWindows, HoldBackWhoAsksTooOften) {
  ASSERT_TRUE(Screens::OpenWindow<UI_WinPaymentVerify>({newPayment()}));
  pass(0.7);
  auto& window = opened<UI_WinPaymentVerify>();
  tap(*window.okBtn);
  pass(46);
  tap(*window.nothingHappenedBtn);
  EXPECT_TRUE(window.retryPanel->active());
  auto free = [&] {
    return window.checkPayBtn2->interactable && window.retryBtn->interactable && window.reportBtn->interactable;
  };
  EXPECT_TRUE(free());
  tap(*window.checkPayBtn2);
  EXPECT_TRUE(window.retryPanel->active());
  EXPECT_FALSE(window.checkPayBtn2->interactable || window.retryBtn->interactable || window.reportBtn->interactable);
}

TEST_F(GatewayWindows, WhatThePlayerSaysEndsNoPayment) {
  auto payment = begun("5");
  ASSERT_TRUE(Screens::OpenWindow<UI_WinPaymentPending>({payment}));
  pass(0.7);
  tap(*opened<UI_WinPaymentPending>().PayDoneBtn);
  pass(90);
  EXPECT_TRUE(opened<UI_WinPaymentPending>().ReportPage->active()) << "he isn't kept waiting";
  EXPECT_EQ(save().ongoingPayments.size(), 1) << "it may yet be paid";
  tap(*opened<UI_WinPaymentPending>().CloseBtn);
  pass(0.5);
  ASSERT_TRUE(Screens::OpenWindow<UI_WinPaymentPending>({payment}));
  pass(0.7);
  tap(*opened<UI_WinPaymentPending>().PayCanceledBtn);
  pass(1);
  EXPECT_EQ(save().ongoingPayments.size(), 1);

  // The next time on the map he hears nothing of it, until it was paid after all.
  kill();
  UI_WinContinent::CheckPendingpayments();
  pass(3);
  EXPECT_FALSE(Screens::UIOpenned());
  EXPECT_EQ(save().ongoingPayments.size(), 1);
  replies["check"] = {200, R"({"status": "paid"})"};
  pass(15);
  UI_WinContinent::CheckPendingpayments();
  ASSERT_TRUE(phone::until([] { return bool(Screens::GetOpenedWindowOfType<UI_WinBravo>()); }, 40));
  pass(1);
  EXPECT_EQ(timesGiven(), 1);
  EXPECT_TRUE(save().ongoingPayments.empty());
}

TEST_F(GatewayWindows, NeverCallAPaidPurchaseLost) {
  auto payment = begun("5");
  ASSERT_TRUE(Screens::OpenWindow<UI_WinPaymentPending>({payment}));
  pass(0.7);
  tap(*opened<UI_WinPaymentPending>().PayDoneBtn);
  // The map has asked about it, too, and is told first.
  payment->status = Status::Paid;
  EXPECT_TRUE(HandleNotPendingPayment(payment));
  pass(20);
  EXPECT_FALSE(Screens::GetOpenedWindowOfType<UI_WinPaymentPending>());
  EXPECT_EQ(GameManager::data->paiementArchiveEchec.size(), 0);
  EXPECT_FALSE(Screens::OpenWindow<UI_WinPaymentPending>({payment})) << "there is nothing left to ask";
  EXPECT_EQ(timesGiven(), 1);
}

// He has moved: what he may still pay for has no price where he lives now.
TEST_F(GatewayWindows, AskNothingAboutPacksOfAnotherCountry) {
  begun("9");
  save().groupe_tarifaires = nullptr;
  UI_WinContinent::CheckPendingpayments();
  pass(3);
  EXPECT_FALSE(Screens::UIOpenned());
  EXPECT_EQ(save().ongoingPayments.size(), 1);
  replies["check"] = {200, R"({"status": "paid"})"};
  pass(15);
  UI_WinContinent::CheckPendingpayments();
  pass(15);
  EXPECT_EQ(timesGiven(), 1);
}

TEST_F(GatewayWindows, LetHimGoWhenNoCountryComes) {
  UI_WinSelectCountry::Chosen chosen = [](auto) { ADD_FAILURE() << "he has chosen nothing"; };
  ASSERT_TRUE(Screens::OpenWindow<UI_WinSelectCountry>({chosen, "Where?"}));
  pass(0.7);
  EXPECT_FALSE(opened<UI_WinSelectCountry>().okBtn->interactable);
  opened<UI_WinSelectCountry>().LoadCountries(nullptr);
  pass(0.7);
  auto box = Screens::GetOpenedModalOfType<UI_WinMessageSystem>();
  ASSERT_TRUE(box);
  tap(*box->btnOK);
  pass(0.7);
  EXPECT_FALSE(Screens::UIOpenned());
}

TEST_F(GatewayWindows, LeaveTheListOfCountriesBeforeTheWindow) {
  UI_WinSelectCountry::Chosen chosen = [](auto) { ADD_FAILURE() << "he has chosen nothing"; };
  ASSERT_TRUE(Screens::OpenWindow<UI_WinSelectCountry>({chosen, "Where?", Picture(), List{save().country}}));
  pass(0.7);
  opened<UI_WinSelectCountry>().countryDropdown->OpenPanel();
  theInput().press(Key::Back);
  pass(0.7);
  EXPECT_FALSE(opened<UI_WinSelectCountry>().countryDropdown->closeList()) << "the key has closed it";
  theInput().press(Key::Back);
  pass(0.7);
  EXPECT_FALSE(Screens::UIOpenned());
}

TEST_F(GatewayWindows, TellWhenNobodyTakesTheMoney) {
  EXPECT_FALSE(Screens::OpenWindow<UI_WinPaySystem>({newPayment("bolts_usd"), GetGroupeTarifaire("usd")}));
  pass(1);
  auto box = Screens::GetOpenedModalOfType("UI_WinMessageSystem");
  ASSERT_TRUE(box) << "the phone's store is the only way to pay, and has no broker";
  EXPECT_NE(readable(*box).find(vocab("UI_hudNotification_20")), std::string::npos);
  EXPECT_FALSE(Screens::IsWindowOpened());
}

TEST_F(GatewayWindows, AskOnTheMapAboutWhatWasLeftOpen) {
  for (int stage = 10; stage < 16; ++stage) player::winStage(stage);
  begun("8");
  DiveZiz::loadingDataOK = true;
  GameManager::dataExplorationEvo = DiveZiz::GetAPTimeExplorationsEvo(false).result();
  theWorld().load("Scene_Continent");
  LoadingManager::CurrentScene = QData_Enum::SceneLoad::Continent;
  pass(5);
  Screens::CloseAll();
  Screens::RunAutoShowSequence();  // The next calm moment.
  ASSERT_TRUE(phone::until([] { return bool(Screens::GetOpenedWindowOfType<UI_WinPaymentPending>()); }));
  pass(1);
  EXPECT_NE(readable(opened<UI_WinPaymentPending>()).find("1500 FCFA"), std::string::npos);
  replies["check"] = {200, R"({"status": "paid"})"};
  tap(*opened<UI_WinPaymentPending>().PayDoneBtn);
  ASSERT_TRUE(phone::until([] { return timesGiven() == 1; }, 45));
  pass(2);
  EXPECT_TRUE(save().ongoingPayments.empty());
}

TEST_F(GatewayWindows, SleepAtTheMapWithoutAnAddress) {
  begun("6");
  wake(false);
  pass(1);
  asked.clear();
  UI_WinContinent::CheckPendingpayments();
  pass(70);
  EXPECT_TRUE(asked.empty()) << asked[0];
  EXPECT_FALSE(Screens::UIOpenned());
  EXPECT_FALSE(Screens::OpenWindow<UI_WinStore>());
  EXPECT_EQ(save().ongoingPayments.size(), 1) << "it stays, in silence";
}

TEST_F(GatewayWindows, TwoPaymentsCongratulateOneAfterTheOther) {
  for (auto* name : {"lost", "second"}) UI_WinBravo::OpenWinForPack(name, "", "", Picture());
  Screens::CloseAll();  // as another scene does
  allowErrors("le type d'erreur est 0");
  ASSERT_TRUE(Screens::OpenWindow("UI_WinSessionError", {nullptr, 0}));
  UI_WinBravo::OpenWinForPack("first", "", "", Picture());
  pass(0.7);
  EXPECT_FALSE(Screens::GetOpenedWindowOfType("UI_WinSessionError"));
  EXPECT_EQ(opened<UI_WinBravo>().Title->text, "first");
  tap(*opened<UI_WinBravo>().OkBtn);
  pass(0.5);
  EXPECT_EQ(opened<UI_WinBravo>().Title->text, "second");
  tap(*opened<UI_WinBravo>().OkBtn);
  pass(0.5);
  EXPECT_FALSE(Screens::GetOpenedWindowOfType<UI_WinBravo>());
}

TEST(GatewayNumbers, BelongToTheirOperator) {
  const std::tuple<const char*, const char*, bool> cases[] = {
      {"orange", "655000000", true}, {"orange", "690000000", true},        {"orange", "651000000", false},
      {"vtl", "654000000", true},    {"vtl", "670000000", true},           {"vtl", "690000000", false},
      {"vtl", "6700000001", false},  {"other", "call 6 12 34 56 78", true}};
  for (auto& [tag, number, known] : cases) EXPECT_EQ(PaymentNumber::IsNumberOf(tag, number), known) << tag << number;
}
