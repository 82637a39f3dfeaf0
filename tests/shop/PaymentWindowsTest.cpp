// A payment by mobile money as the player's finger makes it, from the ways to pay to the operator's sheet.
#include <nlohmann/json.hpp>

#include "Testing.h"
#include "account/Phone.h"
#include "account_screens/Fingers.h"
#include "account_screens/PhoneCountry.h"
#include "account_screens/QWorld_AlertObject_Comp.h"
#include "core/GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/file/JsonFile.h"
#include "engine/input/Input.h"
#include "platform/Device.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shop/Orders.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/PhoneSheetModal.h"
#include "shop_screens/QWPay_UIComp_MoyenPaiement.h"
#include "shop_screens/QWPay_UIWidget_PaiementWaiting.h"
#include "shop_screens/QWPay_UIWin_General.h"
#include "shop_screens/QWPay_UIWin_PaiementEnCours.h"
#include "shop_screens/QWPay_UIWin_choixMoyenPaiement.h"
#include "shop_screens/QWPay_UIWin_commandeUSSD.h"
#include "shop_screens/QWPay_UIWin_commandeUSSDConfirmation.h"
#include "shop_screens/QWPay_UIWin_paiementPending.h"
#include "shop_screens/QWPay_UIWin_paiementVerify.h"
#include "studio/Database.h"

namespace {

struct PaymentWindowsTest : testing::Test {
  using Kind = QWorld_Enum::waitingCompType;
  Studio studio;

  PaymentWindowsTest() {
    writeJsonFile(studio.folder() + "/location.json", {{"country_code", "CI"}});
    phone::start();
    device().platform = Platform::Android;  // It has a back key.
    RemoteConfigSystem_Manager::Init();
    phone::syncSession();
    auto& user = *phone::client().qwUserInfos;
    user.countryCode = "FR";  // where he made his account; the operators are at home elsewhere
    user.phoneCode = "33", user.phone = "612345678";
    QWPay_Manager::LaunchSyncMagasin(true);
    phone::until([] { return !pay().magasin->running(); }, 40);
    pay().InitTransaction(pay().magasin->boutiqueActive->GetPack("zvxfreemium_apbindi01"));
    pay().OpenWinPaiementGeneral(true);
    pass(0.5);
  }

  static QWPay_Manager& pay() { return *QWPay_Manager::instance; }
  static QWPay_UIWin_General& window() { return *pay()._Win_General; }
  static QWPay_UIWidget_PaiementWaiting& step(Kind kind) {
    return *window()._QWPay_UIWin_PaiementEnCours->listCompWaiting[+kind];
  }

  // From the ways to pay to the moment in which the operator asks.
  void order() {
    auto& choice = *window()._qWPay_UIWin_ChoixMoyenPaiement;
    ASSERT_TRUE(choice.isOpen());
    tap(*choice.means->object().children()[1]->get<QWPay_UIComp_MoyenPaiement>()->myButton);
    auto& form = *window()._qWPay_UIWin_CommandeUSSD;
    ASSERT_TRUE(form.isOpen());
    EXPECT_EQ(form.country->phonecode, "225");
    EXPECT_EQ(form.PhoneField->text(), "") << "his French number is somebody else's here";
    tap(*form.btnConfirmer);
    EXPECT_TRUE(form.emailAlertObject->object().active()) << "nobody can send him a receipt";
    form.EmailField->text("ada@selvane.example ");  // The keyboard's blank.
    form.PhoneField->text("+33 6 12 34 56 78");
    auto& last = *window()._qWPay_UIWin_CommandeUSSDConfirmation;
    tap(*form.btnConfirmer);
    form.PhoneField->text("+225 01 02 03 04 05");
    form.country->phonecode = "33";
    tap(*form.btnConfirmer);
    EXPECT_FALSE(last.isOpen()) << "here these numbers are a stranger's";
    form.country->phonecode = "225";
    tap(*form.btnConfirmer);
    ASSERT_TRUE(last.isOpen());
    for (int i = 0; i < 2 && last.isOpen(); ++i) theInput().press(Key::Back), pass(0.3);  // The keyboard goes first.
    ASSERT_TRUE(form.isOpen() && !last.isOpen()) << "the back key leads one step back";
    tap(*form.btnConfirmer);
    EXPECT_EQ(last.valNumber->text, "+225 01 02 03 04 05");
    tap(*last.btnConfirmer);
    ASSERT_TRUE(phone::until([] { return step(Kind::composerUssd).myButton->interactable; }));
    EXPECT_FALSE(form.isOpen() || last.isOpen() || choice.isOpen());
  }
};

}  // namespace

TEST_F(PaymentWindowsTest, LeadToTheOperatorAndBack) {
  order();
  EXPECT_EQ(step(Kind::composerUssd).txtUssdCode->text, "*133*4#");
  EXPECT_FALSE(step(Kind::attente).myButton->interactable) << "he isn't asked twice at once";
  tap(*step(Kind::composerUssd).myButton);
  ASSERT_TRUE(phone::until([] { return bool(QCore_UIManager::GetOpenedModalOfType<PhoneSheetModal>()); }));
  pass(0.5);
  auto sheet = QCore_UIManager::GetOpenedModalOfType<PhoneSheetModal>();
  EXPECT_EQ(sheet->title->text, "Lune Mobile");
  tap(*sheet->choices[0]);
  EXPECT_TRUE(phone::until([] { return Orders::open().empty(); }, 3)) << "he needn't ask whether it is paid";
  pass(1);
  EXPECT_FALSE(pay()._Win_General);
  EXPECT_EQ(GameManager::data->GameSavedEvo->payments->payments_done.size(), 1);
}

// "Buy" comes up where the price was, and spends real money.
TEST_F(PaymentWindowsTest, ThreeSlowTapsBuyNothing) {
  int bought = 0;
  PhoneSheetModal::Answered answered = [&](int choice) { bought += choice == 0; };
  auto sheet = [] { return QCore_UIManager::GetOpenedModalOfType<PhoneSheetModal>(); };
  QCore_UIManager::OpenModal<PhoneSheetModal>({PhoneSheet{.choices = {"PhoneSheet_buy"}}, answered}, true);
  Vec2 buy = sheet()->choices[0]->object().worldBox().centre();
  QCore_UIManager::CloseModal(sheet());
  pass(2);
  auto tapAfter = [&](double rest) { pass(rest), theInput().press(buy), pass(0.05), theInput().release(), pass(0.05); };
  tapAfter(0);
  QCore_UIManager::OpenModal<PhoneSheetModal>({PhoneSheet{.choices = {"PhoneSheet_buy"}}, answered}, true);
  tapAfter(0.5), tapAfter(0.5);
  EXPECT_EQ(bought, 0) << "his finger was still where the price had been";
  tapAfter(1.3);
  EXPECT_EQ(bought, 1) << "by now he has read it";
}

TEST_F(PaymentWindowsTest, LetHimGoAndComeBack) {
  order();
  tap(*window()._QWPay_UIWin_PaiementEnCours->btnLater);
  pass(0.5);
  ASSERT_FALSE(pay()._Win_General);
  pay().OpenBoutique();
  pass(0.5);
  auto& later = *window()._qWPay_UIWin_PaiementPending;
  ASSERT_TRUE(later.isOpen());
  tap(*later.button_payeMaisRienRecu);
  auto& look = *window()._qWPay_UIWin_PaiementVerify;
  ASSERT_TRUE(look.isOpen());
  EXPECT_FALSE(look.btnAnnuler->interactable);
  ASSERT_TRUE(phone::until([&] { return later.isOpen(); }, 90)) << "it isn't paid yet";
  tap(*later.button_renvoyerSms);
  ASSERT_TRUE(phone::until([] { return step(Kind::composerUssd).myButton->interactable; }));
  auto& again = step(Kind::attente);
  pass(17);
  float left = again.timeElapsed;
  tap(*step(Kind::verification).myButton);
  EXPECT_GT(again.timeElapsed, left + 10) << "who is just looking doesn't have the operator ask once more";
  tap(*window()._QWPay_UIWin_PaiementEnCours->btnClose);
  ASSERT_TRUE(later.isOpen()) << "he says how it goes on";
  tap(*later.button_PaiementAnnule);
  EXPECT_TRUE(phone::until([] { return Orders::open().empty(); }));
  EXPECT_EQ(studio.data().rows("select state from invoices where state = 'cancelled'").size(), 1u);
}
