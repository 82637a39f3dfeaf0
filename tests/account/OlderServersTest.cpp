// The client of the older servers, with replies as the studio once gave them.
#include "account/OlderServers.h"
#include "account/RequestResponse.h"
#include "core/DiveZiz_Cipher.h"
#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "platform/Device.h"
#include "save/PlayerRunSave_Data.h"
#include "save/SaveDatas.h"
#include "save/Zorarivoroz_SavePatchManager.h"
#include "services/QAnalytic_Manager.h"
#include "shop/QPayment_TransactionData.h"

using namespace Zorarivoroz_AccountManager;
using GameManager::data;
using nlohmann::json;
using phone::ended;
using Account = Zorarivoroz_Account;

namespace {

struct OlderServersTest : OlderServers {};

}  // namespace

TEST_F(OlderServersTest, OnlyAnAnswerSignsIn) {
  struct Case {
    int code;
    const char* reply;
    bool in;
    int points;
  };
  auto login = [&] { return ended(LoginZorariVoroz("ada@selvane.example", "secret")); };
  for (auto& [status, text, in, points] :
       {Case{200, R"({"user":{"id":7,"email":"ada@selvane.example"},"access_token":"key"})", true, 0},
        {201, R"({"user":{"id":8,"email":"ada@selvane.example"},"access_token":"key"})", true, 100000},
        {202, R"({"user":{"id":9,"email":"ada@selvane.example"},"access_token":"key"})", true, 125000},
        {200, "{}", false, 0},
        {200, "nonsense", false, 0},
        {500, "", false, 0}}) {
    SCOPED_TRACE(std::to_string(status) + text);
    code = status, reply = text;
    int before = data->apCompte;
    EXPECT_EQ(login(), in || status == 500 ? status : 0);
    EXPECT_EQ(Account::etatSession == Account::Session_update, in);
    Account::etatSession = Account::Session_error;
    EXPECT_EQ(data->apCompte - before, points);
    if (status == 202) {
      EXPECT_EQ(userAccount->onlineSaveEmail, "later@selvane.example");
    }
  }
  code = 401;
  EXPECT_EQ(login(), 401);
  EXPECT_EQ(question["email"], "ada@selvane.example");
  EXPECT_EQ(question["app_data"]["version"], device().version);
  forgetServers();
  EXPECT_EQ(login(), 0) << "no server, no sign-in, not even for who was here before";
}

TEST_F(OlderServersTest, TheSessionFileKeepsNoPassword) {
  userAccount->email = "ada@selvane.example";
  userAccount->password = "secret";
  Account::access_token_ram = "the key of Ada";
  GameManager::dataProfilPlayer()->userAcceptedShareDatas = true;
  DebugModule = false;
  SaveAccount();
  std::string path = Folders::data() + "/session_zorarivoroz";
  EXPECT_EQ(Files::read(path)->find("the key of Ada"), std::string::npos);
  EXPECT_EQ(json::parse(*DiveZiz::json::read(path, true))["password"], "");
  LoadAccount();
  EXPECT_EQ(userAccount->email, "ada@selvane.example");
  EXPECT_EQ(userAccount->access_token, "the key of Ada");

  DebugModule = true;
  SaveAccount();
  EXPECT_EQ(json::parse(*Files::read(path))["email"], "ada@selvane.example") << "developers can read it";
  GameManager::dataProfilPlayer()->userAcceptedShareDatas = false;
  LoadAccount();
  EXPECT_TRUE(GameManager::dataProfilPlayer()->userAcceptedShareDatas) << "nobody is asked twice";
  EXPECT_TRUE(Files::exists(Folders::data() + "/" + Account::backUp));
  DiveZiz::json::write(path, R"({"email":"eve","device_id":"another phone"})", false);
  LoadAccount();
  EXPECT_EQ(userAccount->email, "") << "a file of another phone";
  EXPECT_EQ(userAccount->ghost, deviceId());
  EXPECT_EQ(json::parse(*Files::read(path))["email"], "eve") << "which stays as it is";
  DiveZiz::debugMode = true;
  LoadAccount();
  DiveZiz::debugMode = false;
  EXPECT_EQ(json::parse(*Files::read(path))["device_id"], deviceId());
}

TEST_F(OlderServersTest, TheSessionIsWhatTheServerSays) {
  struct Case {
    int code;
    const char* reply;
    bool good;
  };
  for (auto& [status, text, good] : {Case{204, "", true}, {404, "", false}, {422, "", false}, {500, "", false}}) {
    code = status, reply = text;
    EXPECT_EQ(ended(CheckProfilChangedOnline(nullptr)), good) << status;
    EXPECT_EQ(Account::etatSession == Account::Session_update, good) << status;
  }
  code = 201, reply = "nonsense";
  EXPECT_FALSE(ended(SignGhostIn_v2()));
  code = 201, reply = R"({"user":{"id":5},"access_token":"key"})";
  EXPECT_TRUE(ended(SignGhostIn_v2()));
  EXPECT_EQ(userAccount->id, 5);
  forget();
  frames(1);  // The file goes in the background.
  LoadAccount();
  EXPECT_EQ(userAccount->id, 0) << "a log-out lasts";
}

TEST_F(OlderServersTest, GuestsOfTheFirstServers) {
  auto sign = [&](int status, const char* text) {
    code = status, reply = text;
    Task<> task = SignGhostIn(false);
    phone::until([&] { return task.over(); });
  };
  userAccount->id = 7;
  userAccount->email = "ada@selvane.example";
  for (auto& [status, text] : {std::pair{500, ""}, {200, "nonsense"}, {200, "{}"}}) {
    sign(status, text);
    EXPECT_EQ(userAccount->id, 7) << status << text;
    EXPECT_FALSE(userAccount->ghostSend) << status << text;
  }
  EXPECT_EQ(path, "user");
  EXPECT_NE(body.find("&ghost=" + deviceId()), std::string::npos) << body;
  EXPECT_TRUE(userAccount->isConnected);
  sign(202, "{}");
  EXPECT_TRUE(userAccount->ghostSend) << "the server knew this guest";
  sign(202, R"({"user":{"id":8}})");
  EXPECT_EQ(userAccount->id, 7) << "no guest takes the place of who has an address";
  userAccount->email = "";
  sign(202, R"({"user":{"id":8}})");
  EXPECT_EQ(userAccount->id, 8);
  EXPECT_TRUE(userAccount->ghostSend);
  EXPECT_TRUE(canDisplayLogin);
}

TEST_F(OlderServersTest, TheFileOfAFirstVersionIsMended) {
  std::string file = Folders::data() + "/session_zorarivoroz";
  userAccount = nullptr;
  EXPECT_FALSE(ChangePassword("secret")) << "nobody's password";
  DiveZiz::json::write(file, R"({"id":7,"ghost":"02:00:00:00:00:00"})", false);
  code = 200, reply = R"({"user":{"id":9}})";
  EXPECT_TRUE(ChargerAccount());
  EXPECT_TRUE(canDisplayLogin);
  EXPECT_EQ(userAccount->ghost, deviceId());
  EXPECT_TRUE(phone::until([] { return userAccount->id == 9; })) << "all those guests were one";

  DiveZiz::json::write(file, R"({"id":7,"email":"ada@selvane.example"})", false);
  userAccount = nullptr;
  code = 500;
  EXPECT_TRUE(ChangePassword("secret"));
  EXPECT_EQ(userAccount->password, "secret");
  EXPECT_TRUE(userAccount->isConnected);
  EXPECT_EQ(Files::read(file)->find("secret"), std::string::npos);
}

TEST_F(OlderServersTest, AnAccountIsToldOnce) {
  auto sync = [&] {
    path = "";
    Task<> task = SyncAccount();
    phone::until([&] { return task.over(); });
  };
  compteSynchroniser = false;
  userAccount->email = "ada@selvane.example";
  userAccount->isConnected = true;
  reply = R"({"user":{"id":7,"email":"ada@selvane.example"}})";
  sync();
  EXPECT_TRUE(phone::until([] { return compteSynchroniser; }));
  EXPECT_EQ(path, "user");
  sync();
  frames(30);
  EXPECT_EQ(path, "");
  code = 500, reply = R"({"user":{"id":9}})";
  EXPECT_FALSE(ended(SyncZorariVorozAccount(false)));
  EXPECT_TRUE(phone::until([&] { return body.starts_with("service_tag="); })) << "a refused account plays as a guest";
  frames(5);
  EXPECT_EQ(userAccount->id, 7) << "but isn't lost";
  code = 200;
  userAccount->ghost = "";
  userAccount->ghostSend = false;
  sync();
  EXPECT_TRUE(phone::until([] { return userAccount->ghostSend; })) << "who is nobody yet becomes a guest";
}

TEST_F(OlderServersTest, ProgressNamesEachHeroOnce) {
  auto update = [] {
    Task<> task = UpdateProgressionToSync();
    phone::until([&] { return task.over(); });
  };
  player::winStage(10);
  data->dataProgressionJoueur = nullptr;  // The game's start has noted it already.
  data->heroesData[1]->isUnlock = false;
  data->heroesData[2]->isUnlock = true;
  update();
  data->heroesData[1]->isUnlock = true;
  update();
  auto& told = *data->dataProgressionJoueur;
  std::vector<int> heroes;
  for (auto& hero : told.heroes) heroes.push_back(hero->id);
  EXPECT_EQ(heroes, (std::vector{0, 2, 1}));
  EXPECT_EQ(told.country_code, "FR");
  ASSERT_EQ(told.progressions.size(), 1);
  EXPECT_EQ(told.progressions[0]->name, "Kah_Odane");
  EXPECT_EQ(told.progressions[0]->etapes.size(), 1);
}

TEST_F(OlderServersTest, AMendedSaveIsFetchedAndUsed) {
  namespace Patches = Zorarivoroz_SavePatchManager;
  player::winStage(10);
  std::string save = DiveZiz::Encrypt(SaveDatas::ExtractAll(data), DiveZiz::SavePassPhrase());
  studio.on("GET", "/mended/7.save", [=](auto&, httplib::Response& answer) { answer.set_content(save, "text/plain"); });
  code = 202;
  for (std::string address : {"file:///etc/passwd", "http://a/..", "http://a/"}) {
    reply = json{{"id", 7}, {"backup_file", address}}.dump();
    EXPECT_TRUE(ended(Patches::GetPatchData()));
    EXPECT_FALSE(ended(Patches::LoadSavePatch())) << address;
  }
  reply = json{{"id", 7}, {"backup_file", studio.address() + "/mended/7.save"}, {"status", 1}}.dump();
  EXPECT_TRUE(ended(Patches::GetPatchData()));
  question = nullptr;
  EXPECT_TRUE(ended(Patches::LoadSavePatch()));
  EXPECT_EQ(question, nullptr) << "the studio knows already that it has come";
  reply = json{{"id", 7}, {"backup_file", studio.address() + "/mended/7.save"}}.dump();
  code = 200;
  EXPECT_FALSE(ended(Patches::GetPatchData())) << "only 202 means one";
  code = 202;
  EXPECT_TRUE(ended(Patches::GetPatchData()));
  code = 200;
  GameManager::listGlypheEquiper = {{DiveZiz::GetGlyphe(1, false).result(), 1}};
  EXPECT_TRUE(ended(Patches::LoadSavePatch()));
  EXPECT_EQ(question, (json{{"id", 7}, {"status", 1}}));
  EXPECT_EQ(GameManager::listGlypheEquiper.size(), 1) << "who only looks at it keeps his breakfast";
  data = make<QData_GameManager>();
  data->GameSavedEvo->zorariVoroz->accountNumber = "of this phone";
  EXPECT_TRUE(ended(Patches::ApplyPatchedSave()));
  EXPECT_TRUE(GameManager::listGlypheEquiper.empty());
  EXPECT_EQ(data->GameSavedEvo->zorariVoroz->accountNumber, "of this phone");
  EXPECT_EQ(question["status"], 2);
  EXPECT_EQ(data->storyVar, 1);
}

// The format of earlier versions has no room for all that today's game keeps.
TEST_F(OlderServersTest, AMendedSaveTakesNothingAway) {
  namespace Patches = Zorarivoroz_SavePatchManager;
  player::winStage(10);
  data->langue(1);
  auto order = make<QPayment_TransactionData>();
  order->TransactionUID = "1", order->PackTag = "pack", order->goods = {make<QVectorN>()};
  auto& root = *data->GameSavedEvo;
  root.payments->payments_done.add(order);
  root.payments->payments_pending = {make<QPayment_TransactionData>()};  // The older gateway has yet to number it.
  root.gameEvo->tutosVus.add(make<QVectorN>());
  root.cloudCopies = {"the last one"};
  Patches::patchData.bkpSave = ended(SaveDatas::RestoreAll(SaveDatas::ExtractAll(data)));
  Patches::patchData.bkpSave->etoiles = 9;
  data->langue(0);
  EXPECT_TRUE(ended(Patches::ApplyPatchedSave()));
  EXPECT_EQ(data->etoiles, 9);
  EXPECT_EQ(data->langue(), 0);
  auto& now = *data->GameSavedEvo;
  EXPECT_TRUE(now.payments->recompense_pending.empty()) << "what was bought isn't given again";
  EXPECT_EQ(now.payments->payments_done.size(), 1);
  EXPECT_EQ(now.payments->payments_pending.size(), 1);
  EXPECT_EQ(now.gameEvo->tutosVus.size(), 1);
  EXPECT_TRUE(now.cloudCopies.contains("the last one")) << "he isn't asked again which game he keeps";
}

// What players do is told to the server that knows them, with their consent; others have none.
TEST_F(OlderServersTest, HearsWhatItsOwnPlayersDo) {
  using QData_Enum::AnalyticEvent;
  std::string heard;
  studio.on("POST", "/api-games/public(/record-event/.+)", [&](const httplib::Request& request, httplib::Response&) {
    heard += request.matches[1].str() + " " + request.body;
  });
  GameManager::dataProfilPlayer()->userAcceptedShareDatas = true;
  userAccount->id = 0;
  QAnalytic_Manager::SendEvent(AnalyticEvent::Game_Travelled, true);
  frames(3);
  EXPECT_EQ(heard, "");
  userAccount->id = 7;
  std::string now = std::to_string(theClock().unixSeconds());
  QAnalytic_Manager::SendEvent(AnalyticEvent::Game_Travelled, true);
  frames(3);
  EXPECT_EQ(heard, "/record-event/4/value/1/unlock_at/" + now + "/user/7 a");
}
