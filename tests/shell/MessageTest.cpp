#include "Testing.h"
#include "account/QworldServer_Manager.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/input/Input.h"
#include "platform/Device.h"
#include "platform/Links.h"
#include "shell/HudManagement_Comp.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/QNotificationPopUp_UI.h"
#include "shell/QNotification_ModalWin.h"
#include "shell/QNotification_ProcessDeepLinkManager.h"
#include "shell/UI_WinMessageSystem.h"

using Message = UI_WinMessageSystem;
using UI = QCore_UIManager;
using namespace QData_Enum;

namespace {

struct Messages : testing::Test {
  Messages() {
    QTrad_Manager::Init(+Langue::Anglais);
    setLinkOpener([this](auto& link) { return opened += link, true; });
  }
  ~Messages() override { setLinkOpener(nullptr); }
  std::string opened, told;
  Action tell(const char* what) {
    return [this, what] { told += what; };
  }
  static Ref<Message> box() { return UI::GetOpenedModalOfType<Message>(); }
  static Ref<Message> ask(const Args& with) {
    EXPECT_TRUE(UI::OpenModal<Message>(with));
    frames(2);
    return box();
  }
};

std::string captionOf(const Ref<Button>& button) { return button->object().inChildren<Label>()->text; }
bool inSight(const Ref<Component>& part) { return part && part->object().activeInTree(); }

// Labels of the buttons that are seen, and the close button as "x".
std::string buttons(const Message& box) {
  std::string all;
  for (auto& button : {box.btnOK, box.btnCancel, box.btndiscord, box.ReportBtn})
    if (inSight(button)) all += captionOf(button) + ",";
  return inSight(box.btnClose) ? all + "x" : all;
}

}  // namespace

TEST_F(Messages, EachFormHasItsButtons) {
  struct Case {
    const char* name;
    Args with;
    const char *buttons, *picture;
  };
  auto act = [] {};
  const Case cases[] = {
      {"plain", Message::Standard{.cancelAction = act}, "OK,", "vedov/infos"},
      {"bad news", Message::Standard{.tipeMsg = TipeMsgSystem::Oops, .cancelAction = act, .reportAction = act},
       "OK,Report,", "vedov/oops"},
      {"good news", Message::Standard{.tipeMsg = TipeMsgSystem::Hourra}, "OK,Cancel,", "vedov/cheer"},
      {"coming soon", Message::Standard{.typeInfos = TypeInformation::Cooking, .okAction = act}, "Community,x",
       "vedov/cook"},
      {"coming later", {"", "", TypeInformation::Leaderboard}, "Community,x", "vedov/trophy"},
      {"a report without an action", {"", "", 3, 0, false, nullptr, "", nullptr, nullptr, true}, "OK,", "vedov/infos"},
      {"special", Message::Special{}, "OK,", "vedov/infos"},
      {"with labels", Message::Special{.okText = "Yes!", .cancelTxt = "Later", .userData = true}, "Yes!,Later,",
       "vedov/data"},
  };
  for (auto& one : cases) {
    SCOPED_TRACE(one.name);
    auto opened = ask(one.with);
    EXPECT_EQ(buttons(*opened), one.buttons);
    EXPECT_EQ((inSight(opened->imgIcon) ? opened->imgIcon : opened->Illustration)->picture.name(), one.picture);
    UI::CloseModal(opened);
  }
}

TEST_F(Messages, ActionsRunOnce) {
  struct Case {
    const char* name;
    bool always;
    std::function<void(Message&)> act;
    const char* told;
  };
  const Case cases[] = {
      {"ok, by a hasty finger", true,
       [](Message& box) {
         Vec2 at = box.btnOK->object().worldBox().centre();
         for (int i = 0; i < 3; ++i) theInput().press(at), theInput().release();
         frames(4);
       },
       "o"},
      {"cancel", true, [](Message& box) { box.btnCancel->click(); }, "c"},
      {"cancel alone", false, [](Message& box) { box.btnCancel->click(); }, "c"},
      {"closed otherwise", true, [](Message& box) { box.btnClosePanel->click(); }, "c"},
      {"closed otherwise, and nobody asked for more", false, [](Message& box) { box.btnClosePanel->click(); }, ""},
      {"the back key", true, [](Message&) { theInput().press(Key::Back), frames(2); }, "c"},
  };
  device().platform = Platform::Android;
  for (auto& one : cases) {
    SCOPED_TRACE(one.name);
    auto opened = ask(Message::Standard{.tipeMsg = TipeMsgSystem::Hourra,
                                        .okAction = tell("o"),
                                        .cancelAction = tell("c"),
                                        .executeCancelInClose = one.always});
    one.act(*opened);
    frames(1);
    EXPECT_FALSE(box());
    EXPECT_EQ(std::exchange(told, ""), one.told);
  }
  expectError("no such shop");
  ask(Message::Standard{.okAction = [] { throw std::runtime_error("no such shop"); }})->btnOK->click();
  EXPECT_FALSE(box()) << "it closes all the same";
}

TEST_F(Messages, RemembersWhatTheyLeaveBehind) {
  Object& menu = theWorld().scene().addChild("menu");
  auto opened = ask(Message::Standard{.displayToggle = true, .anim = menu});
  EXPECT_FALSE(menu.active());
  opened->toggleAgain->value(true);
  opened->btnOK->click();
  EXPECT_TRUE(menu.active() && GameManager::nodisplayWinSystem);
  ask(Message::Standard{})->btnOK->click();
  EXPECT_TRUE(GameManager::nodisplayWinSystem) << "it was not asked again";

  ask(Message::Standard{.typeInfos = TypeInformation::Cooking})->btndiscord->click();
  EXPECT_TRUE(opened.get() == nullptr && this->opened.ends_with("/pages/join")) << this->opened;
}

TEST_F(Messages, OtherPopUpsTakeItsPlace) {
  for (Args with : {Args{TypePopUpPersonaliser::PopUp_MAJReussi, make<Data_Heros>()}, Args{0}, Args{}}) {
    EXPECT_TRUE(UI::OpenModal<Message>(with));
    auto opened = box();
    frames(1);
    EXPECT_FALSE(opened || UI::ModalMaskActive()) << "never seen itself";
  }
}

TEST_F(Messages, PopUpsWaitForTheirTurn) {
  using Pops = QNotificationPopUp_Manager;
  auto& now = Pops::instance->CurrentNotif();
  auto press = [] { theWorld().find<QNotificationPopUp_UI>()->panelNotifAlerte->btnOk->click(), frames(2); };
  Pops::ShowNotif(notificationName::alert_Paiement, tell("1"));
  for (int i = 0; i < 3; ++i) Pops::ShowNotif(notificationName::alert_paiement_refuse, tell("2"), nullptr, true, "why");
  Pops::ShowCustomNotif(TypeNotificationDialog::Error, "Now", "or never", notifTipeButtons::Ok, {}, tell("!"));
  Pops::AddNotifToPile(+notificationName::alert_soldeInsuffissant, tell("3"));
  press();
  ASSERT_TRUE(now);
  EXPECT_EQ(now->notifData->id, +notificationName::alert_paiement_refuse);
  EXPECT_TRUE(now->canReport && now->messageError.empty());
  press();
  press();
  EXPECT_FALSE(now || theWorld().find<QNotificationPopUp_UI>());
  EXPECT_EQ(told, "123");
}

TEST_F(Messages, RepeatedAlertsGrow) {
  using Pops = QNotificationPopUp_Manager;
  std::string shown;
  auto alert = [&](notificationName name) {
    Pops::ShowNotif(name);
    frames(1);
    shown += std::to_string(Pops::instance->CurrentNotif()->notifData->id) + " ";
    Pops::CloseNotif();
  };
  for (int i = 0; i < 4; ++i) alert(notificationName::alert_internet_degre1);
  alert(notificationName::alert_Paiement);
  alert(notificationName::alert_internet_degre1);
  Pops::ShowCustomNotif(TypeNotificationDialog::Information, "", "", notifTipeButtons::Ok, {}, nullptr);
  Pops::CloseNotif();
  alert(notificationName::alert_internet_degre1);
  EXPECT_EQ(shown, "15 16 17 15 18 15 15 ");
}

TEST_F(Messages, PopUpsShowWhatTheyHave) {
  using Pops = QNotificationPopUp_Manager;
  auto dialog = make<QNotificationPopUp_Data>();
  dialog->notifType = TypeNotificationDialog::confirmation;
  dialog->textbtnOk = notifTipeButtons::EnvoyerPlainte;
  dialog->illustrations = {Picture("icons/star")};
  Pops::ShowNotif(dialog, nullptr, tell("c"), true);
  frames(1);
  auto* shown = theWorld().find<QNotificationPopUp_UI>();
  auto& panel = *shown->panelNotifConfirmation;
  EXPECT_TRUE(inSight(panel.btnOk) && !inSight(panel.btnCancel) && inSight(panel.btnClose) && inSight(panel.btnReport));
  EXPECT_FALSE(inSight(shown->panelNotifInfos) || inSight(shown->panelNotifAlerte));
  EXPECT_TRUE(inSight(shown->listIllustrations[0]) && !inSight(shown->listIllustrations[1]));
  EXPECT_EQ(captionOf(panel.btnOk), "OK");
  panel.btnClose->click();
  EXPECT_EQ(told, "c");

  Pops::ShowNotif(notificationName::desynchroRs, nullptr, tell("!"));
  frames(2);
  shown = theWorld().find<QNotificationPopUp_UI>();
  shown->ResetWin();
  shown->panelNotifConfirmation->btnCancel->click();
  EXPECT_TRUE(told == "c" && shown->panelNotifConfirmation->message->text.empty()) << "nothing is left of it";
}

TEST_F(Messages, BannersGoByThemselves) {
  struct Case {
    Args with;
    double seconds;
  };
  const Case cases[] = {{{TypeNotif::Wiki_NouveauTutoriel}, 10},
                        {{TypeNotif::Info_TipShare}, 3},
                        {{TypeNotif::qwPay_TransactionNonTermine}, 3.5},
                        {{TypeIconNotif::Infos, "Hi", "", nullptr, nullptr, 0.f}, 3},
                        {{TypeIconNotif::Infos, "Hi", "", nullptr, nullptr, 6.f, true}, 6}};
  theClock().scale = 0.001f;  // A pause doesn't hold them.
  for (auto& one : cases) {
    ASSERT_TRUE(UI::OpenModal<QNotification_ModalWin>(one.with));
    pass(one.seconds - 0.1);
    EXPECT_TRUE(UI::IsModalOpened());
    EXPECT_EQ(UI::ModalMaskActive(), one.with.size() < 7);
    pass(0.2);
    EXPECT_FALSE(UI::IsModalOpened()) << one.seconds;
  }
  UI::OpenModal<QNotification_ModalWin>(
      {TypeIconNotif::Succes, "Tap!", "", std::function([this](float) { told += "t"; })});
  UI::GetOpenedModalOfType<QNotification_ModalWin>()->btnNotification->click();
  EXPECT_EQ(told, "t");
  EXPECT_FALSE(UI::IsModalOpened());
  allowErrors("Could'nt Open Modal QNotification_ModalWin");
  EXPECT_FALSE(UI::OpenModal<QNotification_ModalWin>());
  EXPECT_FALSE(UI::OpenModal<QNotification_ModalWin>({TypeNotif::Info_BoutiqueLevelUp}));
  EXPECT_TRUE(box()) << "in its place";
}

TEST(DeepLinks, OneEventIsKnown) {
  auto& links = *QNotification_ProcessDeepLinkManager::Instance;
  const std::pair<const char*, std::size_t> cases[] = {
      {"selvane://open?69", 1}, {"selvane://a?69?x", 1}, {"selvane://a? +69 ", 1}, {"selvane://a?70", 0},
      {"selvane://69", 0},      {"selvane://a?abc", 0},  {"selvane://a?69a", 0},   {"selvane://a?", 0}};
  for (auto& [url, events] : cases) {
    appLinks().arrived(url);
    EXPECT_EQ(links.ChargeEvent.size(), events) << url;
    EXPECT_EQ(links.deeplinkURL, url);
    links.ChargeEvent.clear();
  }
}

TEST(HudHolder, AnswersForItsScene) {
  HudManagement_Comp::loadPanelIsActivate = false;
  HudManagement_Comp::LoadPanelActivation(true, "Wait");
  EXPECT_FALSE(HudManagement_Comp::loadPanelIsActivate) << "no scene with a holder";
  QworldServer_Manager::_winReport = theWorld().scene().addChild("report").add<QworldServer_Manager>();
  Template("shell/HudManagement_Comp").copy(theWorld().scene());
  frames(1);
  EXPECT_FALSE(QworldServer_Manager::_winReport) << "this scene has none";
  auto& holder = *HudManagement_Comp::zoneComp;
  HudManagement_Comp::LoadPanelActivation(true, "Wait");
  HudManagement_Comp::LoadOnlineSaveActivation(true);
  EXPECT_TRUE(HudManagement_Comp::loadPanelIsActivate && holder.loadPanel->active() &&
              holder.loadOnlineObject->active());
  EXPECT_EQ(holder.loadTxt->text, "Wait");
  theWorld().scene().destroyChildren();
  HudManagement_Comp::LoadOnlineSaveActivation(false);
  HudManagement_Comp::LoadPanelActivation(false, "");
  EXPECT_TRUE(HudManagement_Comp::loadPanelIsActivate) << "it went with its scene";
}
