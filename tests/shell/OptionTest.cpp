#include "Testing.h"
#include "account/QworldServer_Manager.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/sound/Mixer.h"
#include "platform/Adverts.h"
#include "platform/Device.h"
#include "platform/Links.h"
#include "save/PlayerRunSave_Data.h"
#include "save/PlayerRun_Manager.h"
#include "services/JoinCommunityConfig_Data.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/QNotificationPopUp_UI.h"
#include "shell/UI_WinMessageSystem.h"
#include "shell/UI_WinOption.h"
#include "start/DiveZiz_Start.h"

using UI = QCore_UIManager;
using namespace QData_Enum;

namespace {

struct Options : testing::Test {
  Options() {
    QTrad_Manager::Init(+Langue::Francais);
    PlayerRun_Manager::Initialisation();
  }

  UI_WinOption& open() {
    UI::CloseAll();
    EXPECT_TRUE(UI::OpenWindow<UI_WinOption>());
    frames(2);
    return *UI_WinOption::Instance;
  }
  // A part of the window's template, by its id.
  Object& part(const char* name) {
    Object* found = nullptr;
    std::function<void(Object&)> look = [&](Object& one) {
      if (one.name == name) found = &one;
      for (Object* child : one.children()) look(*child);
    };
    look(UI_WinOption::Instance->object());
    return *found;
  }
  void click(const char* name) {
    part(name).get<Button>()->click();
    frames(2);
  }
  QData_GameManager& game() { return *GameManager::data; }
};

}  // namespace

TEST_F(Options, Volumes) {
  game().MusicVolume = -12;
  open();
  auto& slider = *part("music").get<Slider>();
  EXPECT_NEAR(slider.value(), 0.301, 0.001);
  EXPECT_EQ(game().MusicVolume, -12) << "looking changes nothing";
  slider.value(0.5f);
  EXPECT_EQ(game().MusicVolume, -8);
  slider.value(0);
  EXPECT_NEAR(game().MusicVolume, -79.7, 0.1);
}

TEST_F(Options, Language) {
  open();
  auto labelled = [&](const char* name) { return part(name).inChildren<Label>()->text; };
  EXPECT_FALSE(part("french").get<Button>()->interactable);
  EXPECT_EQ(labelled("quit"), "Quitter le jeu");
  click("english");
  EXPECT_EQ(game().langue(), +Langue::Anglais);
  EXPECT_EQ(labelled("quit"), "Quit the Game");
  EXPECT_TRUE(part("french").get<Button>()->interactable && !part("english").get<Button>()->interactable);
  device().language = Language::French;
  DiveZiz::InitGame();
  EXPECT_EQ(game().langue(), +Langue::Anglais) << "the next game on this phone speaks it too";
}

TEST_F(Options, EachSceneHasItsOwn) {
  auto& client = theWorld().lasting().addChild("client").add<QworldServer_Manager>();
  auto& user = *(client.qwUserInfos = make<QWorldUserInfos_Data>());
  user.uuidQWUser = user.authTokenQW = "x";
  PlayerRun_Manager::instance->dataPlayerRun->userAcceptedShareDatas = true;
  struct Case {
    const char* scene;
    ModeGameplay mode;
    const char* email;
    const char* seen;
  };
  const Case cases[] = {
      {GameManager::nameSceneTitre, ModeGameplay::TitreLogo, "", "account report quit "},
      {GameManager::nameSceneContinent, ModeGameplay::Continent, "", "account log-in report quit "},
      {GameManager::nameSceneContinent, ModeGameplay::Continent, "a@b.c", "account log-out who report quit "},
      {GameManager::nameScenePuzzle, ModeGameplay::Combat, "a@b.c", "who "}};
  for (auto& one : cases) {
    theWorld().scene().name = one.scene;
    game().modeGameplay = +one.mode;
    user.email = one.email;
    open();
    std::string seen;
    for (auto name : {"account", "log-in", "log-out", "who", "report", "quit", "editor", "adverts", "country"})
      if (part(name).active()) seen += std::string(name) + " ";
    EXPECT_EQ(seen, one.seen);
  }
}

TEST_F(Options, ClosesForGood) {
  Object& menu = theWorld().scene().addChild("pause menu");
  for (bool fromPause : {false, true}) {
    menu.active(false);
    auto& window = open();
    window.pauseMenu = menu;
    window.isFromPS = fromPause;
    click("validate");
    EXPECT_FALSE(UI::UIOpenned() || UI::WindowsMaskActive()) << "nothing dark is left behind";
    EXPECT_EQ(menu.active(), !fromPause);
  }
}

TEST_F(Options, AsksForConsentOnce) {
  auto& profile = *PlayerRun_Manager::instance->dataPlayerRun;
  auto box = [] { return UI::GetOpenedModalOfType<UI_WinMessageSystem>(); };
  open();
  click("agreement");
  box()->btnCancel->click();
  frames(2);
  EXPECT_FALSE(profile.userAcceptedShareDatas);
  click("account");
  EXPECT_FALSE(UI::IsWindowOpened()) << "the question stays, the window goes";
  box()->btnOK->click();
  frames(2);
  EXPECT_TRUE(profile.userAcceptedShareDatas);
  open();
  click("agreement");
  EXPECT_FALSE(box()->btnCancel->object().active()) << "nothing left to ask";
}

TEST_F(Options, WhoIsOfflineHearsItBeforeHeLogsIn) {
  theWorld().lasting().addChild("client").add<QworldServer_Manager>();
  open();
  expectError("le type d'erreur est 0");
  click("log-in");
  EXPECT_TRUE(UI::GetOpenedWindowOfType("UI_WinSessionError"));
  UI::NavigationBack();
  frames(1);
  EXPECT_TRUE(part("log-out").parent()->activeInTree() && !part("loader").active()) << "the settings can be used again";
}

TEST_F(Options, LinksFollowTheLanguage) {
  std::string opened;
  setLinkOpener([&](auto& link) { return opened = link, true; });
  for (auto language : {Langue::Francais, Langue::Espagnol}) {
    game().langue(+language);
    open();
    click("films");
    theWorld().find<QNotificationPopUp_UI>()->panelNotifConfirmation->btnOk->click();
    EXPECT_EQ(opened, language == Langue::Francais ? GameManager::communityLinks->lienTiktok_fr
                                                   : GameManager::communityLinks->lienTiktok_en);
  }
  setLinkOpener(nullptr);
}
