// What is closed too early, forgotten, or restored from an old copy: the account goes on all the same.
#include "Testing.h"
#include "account/Phone.h"
#include "account_screens/Fingers.h"
#include "account_screens/QWorld_UIWin_Bravo.h"
#include "account_screens/QWorld_UIWin_Connexion.h"
#include "account_screens/QWorld_UIWin_CreationCompte.h"
#include "account_screens/QWorld_UIWin_Presentationqw.h"
#include "account_screens/QWorld_UIWin_Profil.h"
#include "core/GameManager.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/UI_WinMessageSystem.h"
#include "studio/Database.h"
#include "studio/Studio.h"

using phone::client;
using phone::until;

namespace {

struct Standstill : testing::Test {
  std::string home = Folders::home();
  Studio studio{0, home + "-studio"};
  Standstill() {
    phone::start();
    EXPECT_TRUE(phone::syncSession());
  }
  ~Standstill() override { Files::remove(home + "-studio"); }

  void createAccount(const std::string& email, const std::string& pseudo) {
    QworldServer_Manager::OpenWinCreationCompte("");
    frames(30);
    auto form = QCore_UIManager::GetOpenedWindowOfType<QWorld_UIWin_CreationCompte>();
    write(*form->PseudoVal, pseudo);
    write(*form->emailVal, email);
    write(*form->mdpVal, "secret1");
    write(*form->mdpConfirmVal, "secret1");
    theInput().press(Key::Enter);
    frames(40);
    tap(*form->btnAccepter);
  }
  void outage(Mood mood) {
    for (auto path : {"/", "/online"}) studio.mood(mood, path);
  }
};

}  // namespace

TEST_F(Standstill, AWindowThatWasClosedHoldsUpNothing) {
  allowErrors("the studio's answer");
  phone::signUp("ada@selvane.example", "Ada");
  auto goesOn = [&](const char* after) {
    client().qwUserInfos->last_sync_at = {};
    client().FLOR_Launch(true);
    EXPECT_TRUE(until([] { return client().florPhase == QWorld_Enum::FlorPhase::f0_Disabled; }, 15)) << after;
  };
  outage(Mood::Errors);
  QworldServer_Manager::OpenWinPassport();
  frames(3);
  QCore_UIManager::CloseWindow<QWorld_UIWin_Profil>();
  goesOn("the profile, while it synchronised");

  outage(Mood::Normal);
  QworldServer_Manager::OpenWinPassport();
  auto profile = QCore_UIManager::GetOpenedWindowOfType<QWorld_UIWin_Profil>();
  ASSERT_TRUE(until([&] { return profile->myState == +QWorld_Enum::qw_ProfilHudState::s3_NoOperation; }));
  studio.mood(Mood::Late, "/api-zorarivoroz");
  profile->myState = +QWorld_Enum::qw_ProfilHudState::s5_UpdateUserInfos_Run;
  frames(1);
  QCore_UIManager::CloseWindow<QWorld_UIWin_Profil>();
  pass(4);
  studio.mood(Mood::Normal, "/api-zorarivoroz");
  outage(Mood::Errors);
  goesOn("the profile, while it was saved");
  outage(Mood::Normal);
}

TEST_F(Standstill, WhoCantLogOutInTimeHearsThatHeStays) {
  phone::signUp("ada@selvane.example", "Ada");
  QworldServer_Manager::OpenWinPassport();
  client().config->QWLogOutCompteWaitingTime = 0.01f;
  QCore_UIManager::GetOpenedWindowOfType<QWorld_UIWin_Profil>()->myState =
      +QWorld_Enum::qw_ProfilHudState::s7_LogOut_Start;
  frames(2);
  EXPECT_FALSE(QCore_UIManager::GetOpenedWindowOfType<QWorld_UIWin_Profil>());
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>());
  EXPECT_TRUE(until([] { return client().florPhase == QWorld_Enum::FlorPhase::f0_Disabled; }));
  EXPECT_TRUE(client().isIdentified());
}

// He has chosen a new password on another phone. This one was started in a tunnel.
TEST_F(Standstill, WhoLosesHisSignInIsToldAndLedBack) {
  phone::signUp("ada@selvane.example", "Ada");
  ASSERT_TRUE(phone::syncSession());
  studio.data().rows("delete from tokens");
  client().qwServerIsDown = true;
  client().FLOR_Launch(true);
  ASSERT_TRUE(until([] { return bool(QNotificationPopUp_Manager::instance->CurrentNotif()); }));
  EXPECT_FALSE(client().isIdentified());
  theWorld().scene().name = GameManager::nameSceneContinent;
  phone::answerPopUp(true);
  ASSERT_TRUE(until([] { return bool(QCore_UIManager::GetOpenedWindowOfType<QWorld_UIWin_Connexion>()); }));
  EXPECT_EQ(QCore_UIManager::GetOpenedWindowOfType<QWorld_UIWin_Connexion>()->txt_PlayerEmail_Val->text,
            "ada@selvane.example");
}

TEST_F(Standstill, WhomTheServersHaveForgottenMakesAnAccountAtOnce) {
  studio.data().rows("delete from users");
  createAccount("tam@selvane.example", "Tam");
  EXPECT_TRUE(until([] { return client().isIdentified(); }, 10));
}

TEST_F(Standstill, APhoneThatHasForgottenItsSignUpMakesAnotherAccount) {
  auto guest = make<QWorldUserInfos_Data>(*client().qwUserInfos);
  phone::signUp("ada@selvane.example", "Ada");
  EXPECT_TRUE(phone::syncSession());
  QCore_UIManager::CloseAll();
  client().qwUserInfos = guest;  // As a phone's backup brings it back.
  createAccount("eve@selvane.example", "Eve");
  EXPECT_TRUE(until([] { return client().isIdentified(); }, 10));
  EXPECT_EQ(client().qwUserInfos->email, "eve@selvane.example");
}

TEST_F(Standstill, TheAnswerThatComesAsTheFormClosesStillBringsTheGift) {
  QworldServer_Manager::OpenWinCreationCompte("");
  frames(30);
  QworldServer_Manager::statut_UXCompteCrea = QWorld_Enum::statutUxCreaCompte::s3_Success_NewUser;
  QCore_UIManager::CloseWindow<QWorld_UIWin_CreationCompte>();
  EXPECT_TRUE(until([] { return bool(QCore_UIManager::GetOpenedWindowOfType<QWorld_UIWin_Bravo>()); }));
}
