// New content between two versions of the game: what is found, what comes, and what the player sees of it.
#include <nlohmann/json.hpp>
#include <set>
#include <thread>

#include "Boot.h"
#include "Testing.h"
#include "account/Phone.h"
#include "core/QData_Enum_Game.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Assets.h"
#include "engine/file/Cipher.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/object/Template.h"
#include "platform/Content.h"
#include "platform/Device.h"
#include "services/DlcHandler.h"
#include "services/UI_WinMAJAPK.h"
#include "services/UI_WinUpdate.h"
#include "services/UpdateWin.h"
#include "shell/PageView.h"
#include "start/Comp_SceneLogo.h"
#include "studio/Studio.h"

using nlohmann::json;

namespace {

struct ContentTest : testing::Test {
  Studio studio;
  int versions = -1, assets = -1;
  std::int64_t size = -1;

  void offer(const std::string& badge, const std::string& key, const std::string& text) {
    Files::write(studio.folder() + "/content/" + badge + "/" + key + ".json", text);
  }
  json release(std::string name, std::array<int, 3> version, std::vector<std::string> keys, int needs = 1) {
    return {{"releaseName", name},
            {"releaseBadge", name},
            {"version", {{"major", version[0]}, {"minor", version[1]}, {"patch", version[2]}}},
            {"requiredAppVersion", {{"major", needs}}},
            {"updatedAssets", keys},
            {"features", {{{"namesByLocale", {"Du neuf"}}}}}};
  }
  void manifest(std::vector<json> releases) {
    offer("latest_release_v80", "dlc_manifest", json{{"updateInfos", releases}}.dump());
  }
  void check() {
    auto checking = DlcHandler::CheckUpdates([this](int found, int keys, std::int64_t bytes) {
      versions = found;
      assets = keys;
      size = bytes;
    });
    ASSERT_TRUE(phone::until([&] { return checking.over(); }));
  }
  // What is told at the end of a download, once for each time.
  std::string update() {
    std::string told;
    auto coming = DlcHandler::Update(
        nullptr, [&](bool all, int count) { told += (all ? "all " : "not all ") + std::to_string(count) + ";"; });
    EXPECT_TRUE(phone::until([&] { return coming.over(); }));
    return told;
  }
};

}  // namespace

TEST_F(ContentTest, ComesOldestFirstAndStaysOnTheDevice) {
  offer("Autumn1_9", "bd_one", "1111");
  offer("Winter", "bd_two", "22");
  manifest({release("Winter", {2, 0, 0}, {"bd_two", "Warriors/bd_more"}), release("Autumn 1.9", {1, 9, 0}, {"bd_one"}),
            release("Later", {3, 0, 0}, {"bd_one"}, 2)});
  check();
  EXPECT_EQ(versions, 1) << "one asset of the winter isn't there, and the last needs another game";
  offer("Winter", "Warriors/bd_more", "333");
  check();
  EXPECT_EQ(std::tuple(versions, assets, size), std::tuple(2, 3, 9));
  EXPECT_EQ(DlcHandler::GetUpdateName(), "Winter");
  EXPECT_TRUE(DlcHandler::IsLastCheckSucceeded());

  Files::remove(studio.folder() + "/content/Winter/bd_two.json");
  EXPECT_EQ(update(), "not all 1;not all 1;");
  EXPECT_EQ(Content::read("bd_one"), "1111");
  offer("Winter", "bd_two", "22");
  DlcHandler::Instance = nullptr;
  ASSERT_TRUE(DlcHandler::Load()) << "what is still to come is known at the next start";
  EXPECT_EQ(update(), "all 1;");
  EXPECT_EQ(Content::read("bd_two"), "22");
  EXPECT_EQ(Content::read("Warriors/bd_more"), "333");
  EXPECT_EQ(update(), "not all 0;");
  check();
  EXPECT_EQ(versions, 0);

  offer("Winter", "bd_two", "repaired");
  check();
  EXPECT_TRUE(DlcHandler::IsFixUpdate());
  studio.mood(Mood::Errors);
  check();
  EXPECT_FALSE(DlcHandler::IsLastCheckSucceeded());
  EXPECT_EQ(versions, 1) << "what was known stays";
}

TEST_F(ContentTest, ALargeAssetComesAndIsSeenComing) {
  offer("Winter", "bd_two", std::string(9 << 20, 'x'));
  offer("Spring", "bd_three", "3");
  manifest({release("Winter", {2, 0, 0}, {"bd_two"}), release("Spring", {2, 1, 0}, {"bd_three"})});
  check();
  std::set<float> seen;
  std::string told;
  auto coming = DlcHandler::Update(
      [&](int downloaded, float percent) {
        if (downloaded == 0) seen.insert(percent);
      },
      [&](bool all, int count) { told = (all ? "all " : "not all ") + std::to_string(count); });
  for (int frame = 0; frame < 1200 && !coming.over(); ++frame) {
    theWorld().frame(1 / 60.0);
    std::this_thread::sleep_for(std::chrono::milliseconds(16));  // As on a phone: the studio needs its time.
  }
  EXPECT_EQ(told, "all 2");
  EXPECT_GT(seen.size(), 2u) << "a slow connection would look like one that stands still";
  EXPECT_EQ(Content::read("bd_three"), "3");
}

TEST_F(ContentTest, HalfAReleaseNeverCounts) {
  const std::vector<std::string> both{"bd_one", "bd_two"};
  auto game = [] { return Content::read("bd_one").value_or("") + " + " + Content::read("bd_two").value_or(""); };
  for (auto& key : both) offer("Winter", key, "old " + key);
  manifest({release("Winter", {2, 0, 0}, both)});
  check();
  EXPECT_EQ(update(), "all 1;");

  for (auto& key : both) offer("Spring", key, "new " + key);
  manifest({release("Winter", {2, 0, 0}, both), release("Spring", {2, 1, 0}, both)});
  check();
  studio.mood(Mood::Cut, "/content/Spring/bd_two");
  EXPECT_EQ(update(), "not all 0;not all 0;");
  EXPECT_EQ(game(), "old bd_one + old bd_two");
  // The game is killed while it writes down the second file, and starts again.
  Files::write(Content::folder() + "/bd_two." + Cipher::sha256("new bd_two") + ".json", "new b");
  DlcHandler::Instance = nullptr;
  ASSERT_TRUE(DlcHandler::Load());
  EXPECT_EQ(game(), "old bd_one + old bd_two");

  studio.mood(Mood::Normal, "/content/Spring/bd_two");
  check();
  EXPECT_EQ(std::tuple(versions, assets), std::tuple(1, 2));
  EXPECT_EQ(update(), "all 1;");
  EXPECT_EQ(game(), "new bd_one + new bd_two");
  EXPECT_EQ(Files::list(Content::folder()).size(), 2u) << "nothing old is left";
}

TEST_F(ContentTest, NamesNeverLeaveTheFolder) {
  Files::write(studio.folder() + "/content/secret.json", "{}");
  manifest({release("Bad", {1, 0, 0}, {"../../dlc_handler"}), release("Worse", {1, 1, 0}, {"a/b"})});
  check();
  EXPECT_EQ(versions, 0);
  EXPECT_FALSE(Content::look("../secret").result());
}

TEST_F(ContentTest, DamagedFilesOfThePhoneStopNobody) {
  allowErrors("an asset of an update");
  phone::start();
  for (auto text : {"{\"updateInfos\": [{\"releaseN", "5", ""}) {
    Files::write(Content::folder() + "/new_manifest.json", text);
    EXPECT_FALSE(DiveZiz::LoadAssetAsync<DlcManifest>("new_manifest", true).result()) << text;
  }
  Files::write(Content::folder() + "/new_manifest.json", "{\"updateInfos\": []}");
  EXPECT_TRUE(DiveZiz::LoadAssetAsync<DlcManifest>("new_manifest", true).result());

  Files::write(Folders::data() + "/dlc_handler.json",
               R"({"lastCheck": [{"releaseName": "Winter", "updatedAssets": null}]})");
  DlcHandler::Instance = nullptr;
  ASSERT_TRUE(DlcHandler::Load());
  EXPECT_EQ(update(), "all 1;");
  Files::write(Folders::data() + "/dlc_handler.json", "{\"lastCheck\": [");
  EXPECT_FALSE(DlcHandler::Load());
  EXPECT_FALSE(DlcHandler::HasUpdates());
}

TEST_F(ContentTest, WhatCannotBeKeptHasNotCome) {
  offer("Winter", "bd_two", "22");
  manifest({release("Winter", {2, 0, 0}, {"bd_two"})});
  check();
  Files::write(Content::folder(), "a file, where the folder should be");
  allowErrors("can't");
  EXPECT_EQ(update(), "not all 0;not all 0;");
  EXPECT_TRUE(DlcHandler::HasUpdates()) << "it is still to come";
}

TEST_F(ContentTest, ToolsKnowVersionsAndSizes) {
  const std::pair<std::int64_t, const char*> sizes[] = {
      {512, "512.00o"}, {1024, "1024.00o"}, {1025, "1.00 Ko"}, {1536, "1.50 Ko"}, {1048577, "1.00 Mo"}};
  for (auto& [bytes, text] : sizes) EXPECT_EQ(DlcHandler::SizeToString(bytes, 2), text);
  device().version = "1.2.3.4";
  EXPECT_EQ(DlcHandler::DiffVersion(DlcHandler::GetAppVersion(), {1, 2, 0}), 0);
  EXPECT_EQ(DlcHandler::DiffVersion({1, 9, 0}, {2, 0, 0}), -1);
}

static void startSearch() {
  phone::start();
  theWorld().load("Scene_Logo");
  theWorld().frame(0);
  theWorld().find<Comp_SceneLogo>()->SwapPhaseScene(+QData_Enum::PhaseSceneLogo::_01_RechercheMAJ);
}

// The search that the first scene knows: it offers what is new, and the game starts afterwards.
TEST_F(ContentTest, IsOfferedBeforeTheGameStarts) {
  offer("Winter", "bd_two", "22");
  manifest({release("Winter", {2, 0, 0}, {"bd_two"})});
  startSearch();
  auto& window = UI_WinUpdate::Instance;
  ASSERT_TRUE(phone::until([&] { return window && window->object().active(); }));
  frames(2);
  EXPECT_EQ(window->UpdateName->text, "Winter");
  EXPECT_EQ(window->FeaturesContainer->children().size(), 1);
  EXPECT_FALSE(window->DownloadAvailableInfosButton->interactable) << "no page, no button";
  for (auto [language, text] : {std::pair(QData_Enum::Langue::Francais, "1 sur 1 : 45,67 %"),
                                std::pair(QData_Enum::Langue::Anglais, "1 of 1: 45.67%")}) {
    QTrad_Manager::ChangeLanguage(+language);
    window->OnProgress(0, 0.45674f);
    EXPECT_EQ(window->DownloadText->text, text);
  }
  window->InfosURL = Settings::text("links.comics");
  window->OpenInfoURL();
  Ref<PageView> page = window->object().inChildren<PageView>();
  ASSERT_TRUE(page);
  EXPECT_TRUE(phone::until([&] { return page->text->text.find("Selvane</color></b>") != std::string::npos; }));
  auto& column = page->text->object().parent()->children();
  ASSERT_GT(column.size(), 5u) << "a picture and a text for each slide";
  EXPECT_TRUE(phone::until([&] { return column[1]->size().y > 100; })) << "the first picture has come";
  EXPECT_LT(column[1]->size().x, 551);
  page->btnClose->click();
  pass(0.5);
  EXPECT_FALSE(page);
  window->DownloadBtn->click();
  ASSERT_TRUE(phone::until([&] { return window->DownloadDonePanel->active(); }));
  window->OkBtn->click();
  EXPECT_FALSE(window->object().active());

  // Without a network the first check knows no page, and a later one may.
  window->OpenForDownloadRequired(nullptr);
  UpdateInfos spring;
  spring.infosUrl = "https://selvane.example/spring";
  DlcHandler::Instance->lastCheck.add(spring);
  window->Open(1, 2, nullptr);
  EXPECT_TRUE(window->DownloadAvailableInfosButton->interactable);
}

TEST_F(ContentTest, WhoFindsANetworkAtHisFirstStartGoesOn) {
  manifest({});
  studio.mood(Mood::Errors);
  startSearch();
  auto& window = UI_WinUpdate::Instance;
  ASSERT_TRUE(phone::until([&] { return window && window->object().active(); }));
  EXPECT_TRUE(window->DownloadRequiredPanel->active());
  studio.mood(Mood::Normal);
  window->StartDownloadBtn->click();
  EXPECT_TRUE(phone::until([&] { return !window || !window->object().active(); }));
}

TEST_F(ContentTest, OlderWindowsHaveAllTheirParts) {
  phone::start();
  for (auto name : {"UI_WinUpdate", "UpdateWin", "UI_WinMAJAPK", "UI_WinMiseAJour"})
    Template(std::string("updates/") + name).copy(theWorld().scene());
  bool came = true;
  UpdateWin::Instance->Open("New", 1536, [&](bool all) { came = all; });
  EXPECT_EQ(UpdateWin::Instance->SizeTxt->text, "1.50 Ko");
  UpdateWin::Instance->LaterBtn->click();
  EXPECT_FALSE(came);
  EXPECT_FALSE(UI_WinMAJAPK::Instance()->object().active());
  UI_WinMAJAPK::Instance()->OpenUI();
  UI_WinMAJAPK::Instance()->btn_Close->click();
  EXPECT_FALSE(UI_WinMAJAPK::Instance()->object().active());
}
