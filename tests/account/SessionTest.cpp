// The session with the studio's servers, good and bad.
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "Testing.h"
#include "account/GameManager_Report.h"
#include "account/NetworkChooser.h"
#include "account/Phone.h"
#include "core/DiveZiz_Cipher.h"
#include "engine/web/WebRequest.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "studio/Database.h"
#include "studio/Studio.h"

using phone::client;
using SessionPhase = QWorld_Enum::syncSessionPhase;

namespace {

struct SessionTest : testing::Test {
  Studio studio;
  SessionTest() { phone::start(); }
  ~SessionTest() override { WebRequest::patience = 1; }

  int count(const std::string& table) { return studio.data().rows("select count(*) as n from " + table)[0]["n"]; }
};

}  // namespace

TEST_F(SessionTest, ANewPlayerIsAGuestWhomTheServersKnowAgain) {
  std::vector<SessionPhase> phases;
  client().SyncSessionServer_Launch();
  ASSERT_TRUE(phone::until([&] {
    if (phases.empty() || phases.back() != client().syncSessionPhase) phases.push_back(client().syncSessionPhase);
    return client().syncSessionPhase == SessionPhase::f0_EnAttenteSync;
  }));
  EXPECT_TRUE(client().VerifyFullSession());
  EXPECT_TRUE(client().qwUserInfos->isGhost());
  EXPECT_EQ(client().qwDeviceSession->countryCode, "FR");
  std::string user = client().qwUserInfos->uuidQWUser, device = client().qwDeviceSession->uuidDeviceSession;

  player::restart();
  QworldServer_Manager::Initialisation();
  EXPECT_TRUE(client().VerifyFullSession()) << "from this phone's files";
  EXPECT_FALSE(client().qwDeviceSession->active);
  ASSERT_TRUE(phone::syncSession());
  EXPECT_EQ(client().qwUserInfos->uuidQWUser, user);
  EXPECT_EQ(client().qwDeviceSession->uuidDeviceSession, device);
  EXPECT_TRUE(client().qwDeviceSession->active);
  EXPECT_EQ(count("users"), 1);
}

TEST_F(SessionTest, AGuestBecomesKnownAndChangesWhatIsKnown) {
  ASSERT_TRUE(phone::syncSession());
  std::string guest = client().qwUserInfos->uuidQWUser;
  phone::signUp("ada@selvane.example", "Ada");
  EXPECT_EQ(client().qwUserInfos->uuidQWUser, guest);
  EXPECT_TRUE(client().isIdentified());
  ASSERT_TRUE(phone::syncSession());
  EXPECT_EQ(client().qwProfileInfos->pseudo, "Ada");

  auto form = make<QworldRequest_UXUserUpdateInfos>();
  form->FillRequestWithSessionInfo();
  form->name = "Lovelace \"the first\"";
  form->profile->avatar_id = 3;
  client().ServerOp_UXUpdteUserinfos(form);
  ASSERT_TRUE(phone::until([] { return +QworldServer_Manager::statut_UXUserInfosUpdate > 1; }));
  EXPECT_EQ(QworldServer_Manager::statut_UXUserInfosUpdate,
            QWorld_Enum::statutUxUserInfosUpdate::s2_Success_InfosUpdted);
  QworldServer_Manager::statut_UXUserInfosUpdate = {};
  studio.data().rows("update users set phone = null, firstname = 'Countess'");
  client().qwUserInfos->last_sync_at = {};
  ASSERT_TRUE(phone::syncSession());
  EXPECT_EQ(client().qwUserInfos->name, form->name);
  EXPECT_EQ(client().qwUserInfos->firstname, "Countess") << "what isn't known of him hides nothing else";
  EXPECT_EQ(client().qwProfileInfos->avatar_id, 3) << "the servers have heard of it";

  studio.on("PATCH", "/api-zorarivoroz/public/bare", [](const httplib::Request& request, httplib::Response& reply) {
    auto question = nlohmann::json::parse(request.body);
    nlohmann::json told = {{"uuidQWUser", question["uuidQWUser"]}, {"authToken", question["authTokenQW"]}};
    for (auto key : {"name", "firstname", "countryCode", "phoneCode", "phone", "networks"}) told[key] = nullptr;
    told["email"] = "ada@selvane.example";
    reply.set_content(told.dump(), "application/json");
  });
  client().config->_routeSyncUser = "/bare";
  client().qwUserInfos->last_sync_at = {};
  ASSERT_TRUE(phone::syncSession());
  EXPECT_FALSE(client().qwServerIsDown) << "who is linked with no network is known all the same";
  EXPECT_TRUE(client().isIdentified());
}

// Each server, in each mood, for guests and for known players. The start of the game always ends, and nobody loses who
// he is: only a refusal that names him may do that.
TEST_F(SessionTest, NoMischiefCostsAnIdentity) {
  allowErrors("the studio's answer");
  for (bool known : {false, true}) {
    ASSERT_TRUE(phone::syncSession());
    if (known) phone::signUp("ada@selvane.example", "Ada");
    ASSERT_TRUE(phone::syncSession());
    auto user = *client().qwUserInfos;
    auto profile = client().qwProfileInfos->uidProfileService;
    for (std::string path :
         {"/", "/api-zorarivoroz/public/v3/users/sync", "/api-drell/public/v3/users", "/api-drell/public/v3/devices"})
      for (auto mood : {Mood::Errors, Mood::Nonsense, Mood::Silence, Mood::Refusal, Mood::Conflict, Mood::Unprocessable,
                        Mood::Endless, Mood::Cut, Mood::HalfKeys, Mood::WrongTypes}) {
        SCOPED_TRACE(path + " " + nameOf(mood) + (known ? ", known" : ", guest"));
        std::optional<phone::Mischief> mischief(std::in_place, studio, mood, path);
        // The game has just started, and asks for everything.
        client().qwUserInfos->last_sync_at = {};
        client().qwDeviceSession->active = false;
        EXPECT_TRUE(phone::syncSession());
        mischief.reset();
        ASSERT_TRUE(client().qwUserInfos);
        EXPECT_EQ(client().qwUserInfos->uuidQWUser, user.uuidQWUser);
        EXPECT_EQ(client().qwUserInfos->authTokenQW, user.authTokenQW);
        EXPECT_EQ(client().qwUserInfos->email, user.email);
        ASSERT_TRUE(client().qwProfileInfos);
        EXPECT_EQ(client().qwProfileInfos->uidProfileService, profile);
      }
    ASSERT_TRUE(phone::syncSession());
    EXPECT_TRUE(client().VerifyFullSession()) << "and afterwards all is well";
    EXPECT_FALSE(client().qwServerIsDown);
  }
}

// The session asks for the guest while the player signs in; its answers come when he is somebody else.
TEST_F(SessionTest, ALateAnswerForTheGuestTakesNoAccountAway) {
  ASSERT_TRUE(phone::syncSession());
  phone::signUp("ada@selvane.example", "Ada");
  std::string ada = client().qwUserInfos->uuidQWUser;
  const std::string accounts = "/api-zorarivoroz/public/v3/users", profiles = "/api-drell/public/v3";
  for (std::string slow : {accounts + "/sync", accounts, profiles}) {
    SCOPED_TRACE(slow);
    client().EraseAllZorariVorozFiles();
    client().qwUserInfos = nullptr;
    client().qwProfileInfos = nullptr;
    client().qwDeviceSession = nullptr;
    if (slow != accounts) {
      ASSERT_TRUE(phone::syncSession());
      client().qwUserInfos->last_sync_at = {};
    }
    studio.mood(Mood::Late, slow);
    client().SyncSessionServer_Launch();
    for (int i = 0; i < 200; ++i) {
      theWorld().frame(1 / 60.0);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    phone::signIn("ada@selvane.example");
    studio.mood(Mood::Normal, slow);
    EXPECT_TRUE(phone::until([] { return +client().syncSessionPhase == 0; }))
        << "who waits for the session hears of it";
    EXPECT_EQ(client().qwUserInfos->uuidQWUser, ada);
    EXPECT_TRUE(client().isIdentified());
    EXPECT_TRUE(client().VerifyFullSession());
    EXPECT_EQ(client().qwProfileInfos->pseudo, "Ada");
  }
}

TEST_F(SessionTest, OnlyANamedRefusalDropsAnIdentity) {
  ASSERT_TRUE(phone::syncSession());
  std::string guest = client().qwUserInfos->uuidQWUser;
  studio.data().rows("delete from users");
  client().qwUserInfos->last_sync_at = {};
  ASSERT_TRUE(phone::syncSession());
  EXPECT_TRUE(client().VerifyFullSession());
  EXPECT_NE(client().qwUserInfos->uuidQWUser, guest) << "a guest whom nobody knows is made anew";

  phone::signUp("ada@selvane.example");
  ASSERT_TRUE(phone::syncSession());
  studio.data().rows("delete from devices");
  ASSERT_TRUE(phone::syncSession());
  EXPECT_TRUE(client().isIdentified()) << "only the phone was unknown";
  studio.data().rows("delete from tokens");
  ASSERT_TRUE(phone::syncSession());
  EXPECT_FALSE(client().isIdentified());
  client().ServerOp_UXCompteUser_Creation(make<QworldRequest_UXCompteUserCreationConnexion>(),
                                          QWorld_Enum::modeRequeteCreaUX::email);
  EXPECT_TRUE(phone::until([] { return client().VerifyFullSession(); })) << "a new account is made of a guest";
  QworldServer_Manager::statut_UXCompteCrea = {};
}

TEST_F(SessionTest, OtherNetworksAskThePlayer) {
  ASSERT_TRUE(phone::syncSession());
  auto ask = [&](auto answer, const char* address) {
    QworldServer_Manager::statut_UXCompteCrea = {};
    QworldServer_Manager::LoginGoogle(QWorld_Enum::qwRSTipeOperation::creationCompte);
    ASSERT_TRUE(phone::until([] { return bool(QCore_UIManager::GetOpenedModalOfType<NetworkChooser>()); }));
    auto chooser = QCore_UIManager::GetOpenedModalOfType<NetworkChooser>();
    chooser->address->text(address);
    ((*chooser).*answer)->click();
    pass(1);
  };
  ask(&NetworkChooser::cancel, "");
  EXPECT_FALSE(QNotificationPopUp_Manager::instance->CurrentNotif());
  ask(&NetworkChooser::fail, "");
  EXPECT_TRUE(phone::answerPopUp());
  EXPECT_FALSE(client().isIdentified());
  ask(&NetworkChooser::choose, "zoe@selvane.example");
  EXPECT_TRUE(client().isIdentified());
  EXPECT_EQ(client().qwUserInfos->email, "zoe@selvane.example") << "the cloud needs one";
  EXPECT_TRUE(client().qwUserInfos->rsGoogle->isSync());
  QworldServer_Manager::statut_UXCompteCrea = {};

  auto files = GameManager::CopieAndPackageSaveToZip();
  std::string token = client().qwUserInfos->authTokenQW;
  ASSERT_FALSE(files.empty());
  for (auto& [content, name] : files)
    EXPECT_EQ(DiveZiz::Decrypt(content, DiveZiz::SavePassPhrase()).find(token), std::string::npos) << name;
  client().qwUserInfos = nullptr;
  EXPECT_TRUE(GameManager::CopieAndPackageSaveToZip().empty()) << "nobody sends what another player was";
}

// Who has left his account's window is on the map by then.
TEST_F(SessionTest, OnlyWhoWaitsIsAskedAboutTheConnection) {
  for (bool waits : {false, true}) {
    phone::Mischief mischief(studio, Mood::Silence, "/");
    client().florLaunchByLogOut = waits;
    client().SyncSessionServer_Launch();
    EXPECT_EQ(phone::until([] { return QNotificationPopUp_Manager::instance->CurrentNotif().has_value(); }), waits);
    EXPECT_EQ(phone::answerPopUp(), waits);
    client().florLaunchByLogOut = false;
    EXPECT_EQ(+client().erreurConnexionPhase, 0);
  }
}

// What windows ask for always ends, and half an answer changes nothing.
TEST_F(SessionTest, NoMischiefKeepsAWindowWaiting) {
  allowErrors("the studio's answer");
  using Client = QworldServer_Manager;
  auto form = [] {
    auto made = make<QworldRequest_UXCompteUserCreationConnexion>();
    made->email = "ada@selvane.example";
    made->password = "secret1";
    return made;
  };
  auto mode = QWorld_Enum::modeRequeteCreaUX::email;
  struct Operation {
    const char *name, *path;
    std::function<void()> start;
    std::function<bool()> ended;
  };
  const std::vector<Operation> operations = {
      {"creation", "/api-zorarivoroz", [&] { client().ServerOp_UXCompteUser_Creation(form(), mode); },
       [] { return +Client::statut_UXCompteCrea != 2; }},
      {"login", "/api-zorarivoroz", [&] { client().ServerOp_UXCompteUser_Connexion(form(), mode); },
       [] { return +Client::statut_UXCompteConnexion != 2; }},
      {"contacts", "/api-zorarivoroz",
       [&] { client().ServerOp_UXUpdteUserinfos(make<QworldRequest_UXUserUpdateInfos>()); },
       [] { return +Client::statut_UXUserInfosUpdate != 1; }},
      {"password", "/api-zorarivoroz", [&] { client().ServerOp_UXMForgetPassword("ada@selvane.example"); },
       [] { return +Client::statut_UXForgetPassword != 2; }},
      {"report", "/api-gateway", [&] { client().ServerOp_UXReportError("Ada", "", "", "", "?"); },
       [] { return +Client::statut_UXReportError != 2; }},
      {"gifts", "/payment-gateway", [&] { Client::LaunchKDOSyncExternal(0); },
       [] { return Client::PhaseKdo() == QData_Enum::KDOPhase::k00_Disabled; }}};
  ASSERT_TRUE(phone::syncSession());
  std::string user = client().qwUserInfos->uuidQWUser, token = client().qwUserInfos->authTokenQW;
  for (auto& [name, path, start, ended] : operations)
    for (auto mood : {Mood::Errors, Mood::Nonsense, Mood::Silence, Mood::Refusal, Mood::Conflict, Mood::Unprocessable,
                      Mood::Endless, Mood::Cut, Mood::HalfKeys, Mood::WrongTypes}) {
      SCOPED_TRACE(std::string(name) + " " + nameOf(mood));
      std::optional<phone::Mischief> mischief(std::in_place, studio, mood, path);
      start();
      EXPECT_TRUE(phone::until(ended));
      if (mood == Mood::Nonsense) {  // A hotel's page answers so, too: nothing has reached the studio.
        EXPECT_NE(Client::statut_UXUserInfosUpdate, QWorld_Enum::statutUxUserInfosUpdate::s2_Success_InfosUpdted);
        for (auto letter : {Client::statut_UXReportError, Client::statut_UXForgetPassword})
          EXPECT_NE(letter, QWorld_Enum::statutUxReportAndForgetPwdError::s3_Success);
      }
      Client::statut_UXCompteCrea = Client::statut_UXCompteConnexion = {};
      Client::statut_UXUserInfosUpdate = {};
      Client::statut_UXReportError = Client::statut_UXForgetPassword = {};
      mischief.reset();
      phone::until([] {
        phone::answerPopUp();
        return +client().erreurConnexionPhase == 0 && +client().errorAuthPhase == 0;
      });
      ASSERT_TRUE(client().qwUserInfos);
      EXPECT_EQ(client().qwUserInfos->uuidQWUser, user);
      EXPECT_EQ(client().qwUserInfos->authTokenQW, token);
      EXPECT_FALSE(client().isIdentified());
    }
  phone::signUp("ada@selvane.example");
  EXPECT_EQ(client().qwUserInfos->uuidQWUser, user) << "the answers were lost, not the account";
}
