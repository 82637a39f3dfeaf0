// What the studio publishes, on its way to the phones.
#include <nlohmann/json.hpp>

#include "Boot.h"
#include "Testing.h"
#include "core/DiveZiz_Cipher.h"
#include "core/Economy_Manager.h"
#include "core/records/PublishedEntry.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "liveops/QDailyRewards_Datas.h"
#include "services/PublishedSet.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "studio/Studio.h"

namespace Remote = RemoteConfigSystem_Manager;
using nlohmann::json;
using QData_Enum::TypeRemote;

namespace {

struct ConfigurationTest : testing::Test {
  // The application starts, on the same phone; gives the seconds until it goes on.
  double start() {
    theWorld().clear();
    boot();
    double before = theClock().realNow();
    Remote::Init();
    while (!Remote::isRemoteConfigReady() && theClock().realNow() - before < 10) frames(1);
    EXPECT_TRUE(Remote::isRemoteConfigReady());
    Economy_Manager::Initialisation();
    return theClock().realNow() - before;
  }
  static float minutesForABolt() { return Economy_Manager::EconomyConfig->energy_DureeRemplissage; }

  // What was built, with other minutes for a bolt.
  static std::string published(float minutes) {
    json all = json::parse(readAsset("studio/published.json"));
    auto& entries = all["/settings/body/configs/settings"_json_pointer];
    entries["economie_key_0"] =
        DiveZiz::Encrypt(json{{"energy_DureeRemplissage", minutes}}.dump(), DiveZiz::SavePassPhrase());
    entries["_remoteVersion1"] = static_cast<int>(minutes * 100) + 7;
    return all.dump();
  }
  void publish(const std::string& text) { Files::write(studio->folder() + "/published.json", text); }

  std::unique_ptr<Studio> studio = std::make_unique<Studio>();
};

}  // namespace

TEST_F(ConfigurationTest, WhatIsPublishedCountsAtTheNextStart) {
  studio->mood(Mood::Errors);
  start();
  EXPECT_EQ(minutesForABolt(), 25) << "the game brings a configuration along";
  EXPECT_TRUE(Remote::IsMetaDataPackExist("kdo_ap"));
  EXPECT_FALSE(Remote::IsMetaDataPackExist("kdo"));
  EXPECT_FALSE(Remote::IsMetaDataPackExist(""));
  Remote::GetMetaDataPack("kdo_ap")->rewards[0]->x = 1;
  EXPECT_EQ(Remote::GetMetaDataPack("kdo_ap")->rewards[0]->x, 1000) << "each caller has a copy of his own";

  studio->mood(Mood::Normal);
  publish(published(20));
  EXPECT_LT(start(), 1);
  EXPECT_EQ(minutesForABolt(), 20);
  EXPECT_EQ(Economy_Manager::EconomyConfig->energieRechargeByAd, 2) << "what isn't said stays";
  EXPECT_TRUE(Remote::HasKey("economie_key_0") && !Remote::HasKey("none"));
  EXPECT_EQ(Remote::GetInt("_remoteVersion1", -1), 2007);
  EXPECT_EQ(Remote::GetFloat("economie_key_0", 3), 3) << "a record is no number";
  EXPECT_NE(Remote::GetJson("economie_key_0", "").find("20"), std::string::npos);
  EXPECT_EQ(Remote::GetString("none", "fallback"), "fallback");

  float minutes = 20;
  for (Mood mood : {Mood::Errors, Mood::Nonsense}) {  // A hotel's login page is no answer, either.
    studio->mood(mood);
    start();
    EXPECT_EQ(minutesForABolt(), minutes) << "kept for starts without a network";

    publish(published(minutes - 5));
    studio->mood(Mood::Normal);
    pass(61);
    EXPECT_EQ(minutesForABolt(), minutes);
    studio->mood(Mood::Errors);
    start();
    minutes -= 5;
    EXPECT_EQ(minutesForABolt(), minutes) << "the network came later in the game before: " << nameOf(mood);
  }
}

TEST_F(ConfigurationTest, NothingBadTakesTheLastGoodOnesPlace) {
  publish(published(20));
  start();
  json lacking = json::parse(published(10)), broken = lacking, harmful = json::parse(published(0));
  auto entries = "/settings/body/configs/settings"_json_pointer;
  lacking[entries].erase("MetaDataBase_Key_0");
  broken[entries]["DailyReward_Key_0"] = "no cipher";
  for (auto& bad : {lacking.dump(), broken.dump(), harmful.dump(), std::string("{"), std::string()}) {
    publish(bad);
    allowErrors("the studio's answer");
    start();
    EXPECT_EQ(minutesForABolt(), 20) << bad.substr(0, 60);
  }
  publish(published(10));
  for (Mood mood : {Mood::Nonsense, Mood::Cut, Mood::HalfKeys, Mood::WrongTypes, Mood::Refusal}) {
    studio->mood(mood);
    start();
    EXPECT_EQ(minutesForABolt(), 20) << nameOf(mood);
  }
  studio->mood(Mood::Normal);
  // A damaged file on the phone: the copy beside it counts, and without both the one that came with the game.
  studio->mood(Mood::Errors);
  std::string file = Folders::data() + "/RemoteConfigCache.json";
  ASSERT_TRUE(Files::write(file, "damaged"));
  start();
  EXPECT_EQ(minutesForABolt(), 20);
  Files::write(file, "damaged");
  Files::remove(Folders::data() + "/RemoteConfigBackUp");
  start();
  EXPECT_EQ(minutesForABolt(), 25);
}

TEST_F(ConfigurationTest, OtherServersArePublishedInNeedAndTakenBack) {
  json need = json::parse(published(20));
  need["/settings/body/configs/settings/qwServerConfig_key_0"_json_pointer] =
      DiveZiz::Encrypt("{}", DiveZiz::SavePassPhrase());
  publish(need.dump());
  start();
  publish(published(10));
  start();
  EXPECT_EQ(minutesForABolt(), 10);
}

TEST_F(ConfigurationTest, EntriesCanBeSingleValues) {
  json all = json::parse(published(20));
  auto& entries = all["/settings/body/configs/settings"_json_pointer];
  for (auto& [key, text] : std::map<std::string, std::string>{{"count", "12"},
                                                              {"share", "0.5"},
                                                              {"large", "5000000000"},
                                                              {"yes", "true"},
                                                              {"word", "\"moon\""},
                                                              {"none", ""}})
    entries[key] = DiveZiz::Encrypt(text, DiveZiz::SavePassPhrase());
  entries.update({{"open", true}, {"stars", 7}, {"said", "Good night"}, {"written", "7"}, {"nothing", nullptr}});
  publish(all.dump());
  start();
  EXPECT_TRUE(Remote::GetBool("open", false));
  EXPECT_EQ(Remote::GetInt("stars", 3), 7);
  EXPECT_EQ(Remote::GetInt("written", 3), 7);
  EXPECT_EQ(Remote::GetInt("said", 3), 3);
  EXPECT_EQ(Remote::GetString("said", "") + Remote::GetString("nothing", "x"), "Good night");
  EXPECT_EQ(Remote::GetInt("count", 3), 12);
  EXPECT_EQ(Remote::GetInt("large", 3), 3) << "too large for it";
  EXPECT_EQ(Remote::GetLong("large", 3), 5000000000);
  EXPECT_EQ(Remote::GetFloat("share", 3), 0.5f);
  EXPECT_EQ(Remote::GetFloat("word", 2), 2);
  EXPECT_TRUE(Remote::GetBool("yes", false) && Remote::GetBool("missing", true));
  EXPECT_EQ(Remote::GetString("word", ""), "moon");
  EXPECT_EQ(Remote::GetJson("word", ""), "\"moon\"");
  EXPECT_EQ(Remote::GetString("none", "x") + Remote::GetString("missing", "y"), "y");
  EXPECT_EQ(Remote::GetInt("_remoteVersion1", 0), 2007);
  EXPECT_TRUE(Remote::HasKey("none") && !Remote::HasKey("missing"));
}

TEST_F(ConfigurationTest, NobodyWaitsLongerThanASecond) {
  publish(published(20));
  studio->mood(Mood::Late, "/configuration/version");
  theWorld().clear();
  boot();
  Remote::Init();
  // These frames don't wait for the studio.
  for (int frame = 0; frame < 62; ++frame) theWorld().frame(1 / 60.0);
  EXPECT_TRUE(Remote::isRemoteConfigReady());
  Economy_Manager::Initialisation();
  EXPECT_EQ(minutesForABolt(), 25);
  pass(1);  // Now the answer has come.
  Economy_Manager::LoadRemoteData();
  EXPECT_EQ(minutesForABolt(), 25) << "nothing changes in the middle of a game";
}

TEST(Published, RefusesWhatWouldHarm) {
  struct Case {
    const char *file, *written, *complaint;
  };
  for (auto& [file, written, complaint] : {
           Case{"economy", R"({"energy_DureeRemplissage": 0})", "bolt"},
           Case{"economy", R"({"energy": 1})", "economy.json"},
           Case{"packs", R"({"listMetaDataPack": [{"tagPack": "a", "rewards": [{"code": 1, "x": 5}]}]})", "code"},
           Case{"packs", R"({"listMetaDataPack": [{"tagPack": "a"}]})", "nothing"},
           Case{"calendar", R"({"CalendarDataBase": {"mois": []}})", "month"},
       }) {
    auto& all = PublishedEntry::all();
    auto entry = std::find_if(all.begin(), all.end(), [&](auto& one) { return one.file == file; });
    ASSERT_NE(entry, all.end());
    try {
      entry->prepare(written);
      ADD_FAILURE() << written;
    } catch (const std::exception& error) {
      EXPECT_NE(std::string(error.what()).find(complaint), std::string::npos) << error.what();
    }
  }
}
