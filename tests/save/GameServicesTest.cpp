// The phone's games service, where old saves may lie.
#include "Testing.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "platform/Device.h"
#include "platform/GameServices.h"
#include "platform/Links.h"
#include "save/OnlineSaveManager.h"
#include "save/PlayGameServiceManager.h"
#include "save/Player.h"
#include "save/UI_OnlineSavesManager.h"
#include "save/UI_PlayGameServices.h"
#include "save/UI_WinActiveSave.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"

namespace {

struct GameServicesTest : testing::Test {
  GameServicesTest() {
    device().platform = Platform::Android;
    player::start();
  }
  ~GameServicesTest() override {
    GameServices::isSupported = GameServices::isSignedIn = false;
    GameServices::behaviour = Behaviour::Refuses;
  }
  PlayGameServiceManager& service = *theWorld().find<PlayGameServiceManager>();

  bool answer(Task<bool> task) {
    for (int i = 0; i < 60 && !task.over(); ++i) frames(1);
    return task.result();
  }
  Ref<UI_WinActiveSave> window() { return QCore_UIManager::GetOpenedModalOfType<UI_WinActiveSave>(); }
};

}  // namespace

TEST_F(GameServicesTest, APhoneWithoutThemTellsOnlyWhoAsks) {
  EXPECT_FALSE(answer(service.Initialization(true, false)));
  EXPECT_FALSE(window());
  EXPECT_FALSE(answer(service.Initialization(false, false)));
  ASSERT_TRUE(window());
  std::string page;
  setLinkOpener([&](const std::string& address) { return page = address, true; });
  window()->btn_jaiPasPlayGames->click();
  setLinkOpener(nullptr);
  EXPECT_NE(page.find("/store"), page.npos);
  window()->btn_jaiPlayGames->click();
  frames(1);
  EXPECT_FALSE(window());
}

TEST_F(GameServicesTest, TheStoreMayKeepThePlayerAway) {
  using QData_Enum::Langue;
  for (auto language : {Langue::Francais, Langue::Anglais}) {
    GameManager::data->langue(+language);
    QCore_UIManager::OpenModal<UI_WinActiveSave>();
    frames(2);
    EXPECT_EQ(window()->img_gpj->object().active(), language == Langue::Francais);
    EXPECT_EQ(window()->img_gpg->object().active(), language == Langue::Anglais);
    EXPECT_FALSE(window()->IsBusy());
    theWorld().pause();
    theWorld().resume();
    EXPECT_TRUE(window()->IsBusy());
    window()->btn_close->click();
    frames(2);
    EXPECT_FALSE(window());
  }
  QCore_UIManager::OpenModal<UI_WinActiveSave>();
  frames(2);
  OnlineSaveManager::OnlineSaveSystemState = OnlineSaveSystemState::problemFound;
  theWorld().pause();
  theWorld().resume();
  frames(2);
  EXPECT_FALSE(window()) << "the next look at the cloud tells more";
}

// A game that the studio has mended waits beside the player's own until he says yes.
TEST_F(GameServicesTest, AMendedGameIsShownFirst) {
  int taken = 0;
  auto mended = make<QData_GameManager>();
  mended->storyVar = mended->etoiles = 3;
  GameManager::data->storyVar = GameManager::data->etoiles = 5;
  for (int which : {0, 1}) {
    UI_OnlineSavesManager::AskForMended(mended, [&] { ++taken; });
    for (int i = 0; i < 30; ++i) frames(1);
    auto both = QCore_UIManager::GetOpenedModalOfType<UI_OnlineSavesManager>();
    ASSERT_TRUE(both);
    std::vector<UI_comp_OnlineSaveSlot*> cards;
    both->object().eachInChildren<UI_comp_OnlineSaveSlot>([&](auto& card) { cards.push_back(&card); });
    EXPECT_EQ(cards[which]->vostras_txt->text, which ? "5" : "3");
    cards[which]->object().get<Button>()->click();
    frames(2);
    EXPECT_EQ(taken, which) << "not before he has said yes";
    if (auto sure = QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>()) sure->btnOK->click();
    frames(3);
    EXPECT_EQ(taken, 1);
    EXPECT_FALSE(QCore_UIManager::IsModalOpened());
  }
  allowErrors("Could'nt Open Modal");
  QCore_UIManager::OpenModal<UI_OnlineSavesManager>({Action()});
  frames(3);
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType("QNotification_ModalWin")) << "there is nothing to choose from";
}

TEST_F(GameServicesTest, WhoHasThemSignsInOnce) {
  GameServices::isSupported = true;
  ASSERT_TRUE(answer(service.Initialization(true, false)));
  EXPECT_FALSE(answer(service.Authentication(true, false)));
  GameServices::behaviour = Behaviour::Works;
  EXPECT_TRUE(answer(service.Authentication(true, false)));
  EXPECT_TRUE(service.ServiceReady());
}

TEST_F(GameServicesTest, ThePanelTurnsWhileItLoads) {
  auto& panel = *Template("save/game-services").copy(theWorld().scene()).get<UI_PlayGameServices>();
  frames(1);
  panel.ChangeState(UI_State::ResultsMode, "", "Done", true);
  EXPECT_FALSE(panel.load_btn->interactable);
  EXPECT_EQ(panel.ResultMessage_txt->text, "Done");
  for (int i = 0; i < 200; ++i) frames(1);
  EXPECT_TRUE(panel.load_btn->interactable) << "after three seconds";
  panel.object().destroy();
}

TEST_F(GameServicesTest, AnAddressIsChosenWithAWord) {
  std::string chosen;
  UI_WinActiveSave::Chosen hear = [&](std::string email) { chosen = email; };
  auto open = [&] {
    QCore_UIManager::OpenModal<UI_WinActiveSave>({hear, std::string("new@a.example"), std::string("old@a.example")});
  };
  auto say = [](bool yes) {
    auto box = QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>();
    ASSERT_TRUE(box);
    (yes ? box->btnOK : box->btnCancel)->click();
    frames(2);
  };
  open();
  window()->btn_useNouveauCompte->click();
  say(false);
  EXPECT_EQ(chosen, "");
  window()->btn_useNouveauCompte->click();
  say(true);
  EXPECT_EQ(chosen, "new@a.example");
  EXPECT_FALSE(window());
  open();
  window()->btn_close->click();
  EXPECT_EQ(chosen, "old@a.example");
}
