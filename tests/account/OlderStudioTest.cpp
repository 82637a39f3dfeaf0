// The client of the older servers, and what the workshop's studio answers it.
#include <httplib.h>

#include "account/Phone.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "platform/Networks.h"
#include "save/PlayerRunSave_Data.h"
#include "studio/Database.h"

using namespace Zorarivoroz_AccountManager;
using nlohmann::json;
using phone::ended;

namespace {

struct OlderStudioTest : testing::Test {
  std::optional<Studio> studio;

  OlderStudioTest() {
    Settings::readFile(Folders::game() + "/src/workshop/settings.json");
    studio.emplace();
    phone::start();
    forget();
    LoadAccount();
    ConfigureServers(ConfigType::OnlineTest);
  }
  ~OlderStudioTest() override {
    forgetServers();
    forget();
    studio.reset();
    Settings::readFile(Folders::game() + "/assets/settings.json");
  }

  int login(const char* email, const char* password) {
    tmpTypeConnexion = 0;
    data_rs = nullptr;
    return ended(LoginZorariVoroz(email, password));
  }
  int come(const char* email, bool creates) {
    auto found = Networks::identityOf("google", email);
    data_rs = make<Zorarivoroz_RsRequest>();
    data_rs->provider = "google", data_rs->id = found.id, data_rs->token = found.token, data_rs->email = email;
    tmpTypeConnexion = 2;
    return creates ? ended(CreateAccount(email, 0)) : ended(LoginZorariVoroz("", ""));
  }
};

}  // namespace

TEST_F(OlderStudioTest, KnowsGuestsAndAccountsOfBothClients) {
  EXPECT_TRUE(ended(CheckProfilChangedOnline(nullptr))) << "nobody has this number: a guest is made";
  int guest = userAccount->id;
  EXPECT_GT(guest, 0);
  EXPECT_TRUE(ended(CheckProfilChangedOnline(nullptr)));
  EXPECT_EQ(ended(GetZorariVorozUserOnline())->id, guest);
  EXPECT_EQ(Zorarivoroz_Account::etatSession, Zorarivoroz_Account::Session_update);

  EXPECT_EQ(ended(CreateAccount("ada@selvane.example", 0)), 201);
  EXPECT_EQ(userAccount->id, guest) << "a guest keeps his number";
  EXPECT_EQ(studio->data().rows("select recipient from letters").size(), 1u) << "it has no password yet";
  EXPECT_EQ(ended(CreateAccount("ada@selvane.example", 0)), 200) << "he has proved that it's his";
  EXPECT_EQ(ended(GetZorariVorozUserOnline())->email, "ada@selvane.example");
  EXPECT_EQ(ended(SendEmailForResetPasswordOrCompleteData(true, "ada@selvane.example", 0)), 202);
  EXPECT_EQ(ended(SendEmailForResetPasswordOrCompleteData(true, "eve@selvane.example", 0)), 404);

  forget();
  EXPECT_TRUE(ended(SignGhostIn_v2()));
  EXPECT_NE(userAccount->id, guest);
  EXPECT_EQ(ended(CreateAccount("ada@selvane.example", 0)), 409);
  EXPECT_EQ(userAccount->email, "") << "an address alone opens no account";
  userAccount->id = guest;
  ended(GetZorariVorozUserOnline());
  EXPECT_NE(userAccount->id, guest) << "nor does a number";
  EXPECT_EQ(login("ada@selvane.example", "guessed"), 401);
  EXPECT_EQ(login("eve@selvane.example", "guessed"), 404);

  phone::syncSession();
  phone::signUp("bob@selvane.example", "Bob");
  EXPECT_EQ(login("bob@selvane.example", "secret1"), 202) << "known to the newer client alone";
  EXPECT_EQ(userAccount->pseudo, "Bob");
  EXPECT_EQ(login("bob@selvane.example", "secret1"), 200);
}

TEST_F(OlderStudioTest, KnowsWhoComesByAnotherNetwork) {
  EXPECT_EQ(come("ada@network.example", false), 201);
  EXPECT_EQ(come("ada@network.example", true), 200);
  phone::syncSession();
  phone::signUp("bob@selvane.example");
  EXPECT_EQ(come("bob@selvane.example", false), 401) << "who has a password has to give it";
  data_rs->token = "made up";
  EXPECT_EQ(ended(LoginZorariVoroz("", "")), 422);

  EXPECT_EQ(come("awa.kone@network.example", false), 201);
  QworldServer_Manager::LoginGoogleTest(QWorld_Enum::qwRSTipeOperation::connexion, "");
  using Status = QWorld_Enum::statutUxCreaCompte;
  auto& status = QworldServer_Manager::statut_UXCompteConnexion;
  phone::until([&] { return status != Status::s2_WaitingRequestResult; });
  EXPECT_EQ(std::exchange(status, {}), Status::s4_Success_AncienQWPremierLogin) << "the newer client says so";
}

TEST_F(OlderStudioTest, KeepsWhatTheGameTellsAndAnswersNobodyElse) {
  GameManager::dataProfilPlayer()->userAcceptedShareDatas = true;
  Task<> guest = SignGhostIn(false);
  EXPECT_TRUE(phone::until([&] { return guest.over(); }));
  EXPECT_GT(userAccount->id, 0);
  EXPECT_TRUE(userAccount->ghostSend);
  EXPECT_TRUE(ended(PostOnlineSaveEmail("cloud@selvane.example")));
  EXPECT_EQ(ended(OnlineSave_GetEmail()), "cloud@selvane.example");
  progressionSynchroniser = false;
  Task<> progress = SyncProgression();
  EXPECT_TRUE(phone::until([&] { return progress.over(); }));
  EXPECT_TRUE(progressionSynchroniser);
  userAccount->email = "ada@selvane.example";
  EXPECT_TRUE(ended(SyncZorariVorozAccount(false)));
  EXPECT_TRUE(userAccount->isConnected);

  httplib::Client stranger(studio->address());
  stranger.set_read_timeout(60);  // A busy machine is late.
  auto reply = stranger.Post("/api-zorarivoroz/public/v2/user/create-ghost", {{"X-Forwarded-For", "10.0.0.1"}},
                             R"({"device_id":"mine"})", "application/json");
  EXPECT_EQ(reply->status, 404) << "whom a proxy lets in";
  for (auto* table : {"users (uuid)", "older_accounts (user)"})
    studio->data().rows(std::string("insert into ") + table + " values ('awa')");
  reply = stranger.Post("/api-zorarivoroz/public/v2/user/create-ghost", "{}", "application/json");
  EXPECT_EQ(reply->status, 422) << "who names no device isn't somebody else who named none";
}
