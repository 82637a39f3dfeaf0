// A land that was made up for this test comes as data alone: files beside those of the game, no line of code.
#include "AssetFolder.h"
#include "Boot.h"
#include "core/DiveZiz.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DataCheck.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QStoryboarding_RolePage.h"
#include "engine/draw/Camera.h"
#include "save/Player.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_Confirmation_ModalWin.h"
#include "worldmap/Comp_Etape.h"
#include "worldmap/Comp_Sleeper.h"
#include "worldmap/UI_WinContinent.h"
#include "worldmap/UI_WinListContinents.h"

using GameManager::data;
using nlohmann::ordered_json;
namespace fs = std::filesystem;

namespace {

struct NewLandTest : AssetFolder {
  const int land = firstWithoutStages();
  const std::string number = std::to_string(land);
  int firstStep = 0;  // Of the story in this land.
  int region = 0, foe = 0;

  NewLandTest() {
    linkTo(before, folder, {"art", "data"});
    linkTo(before + "/art", folder / "art", {"grounds", "pictures.json"});
    linkTo(before + "/art/grounds", folder / "art/grounds", {});
    writeLand();
  }

  static int firstWithoutStages() {
    int land = 1;
    while (fs::exists(assetFile("data/stages-" + std::to_string(land) + ".json"))) ++land;
    return land;
  }

  void writeLand() {
    ordered_json stages, pages;
    for (int earlier = 1; earlier < land; ++earlier)
      if (std::string file = "data/stages-" + std::to_string(earlier) + ".json"; fs::exists(assetFile(file)))
        for (auto& stage : ordered_json::parse(readAsset(file)))
          firstStep += stage.contains("name") && stage.value("kind", "") != "Hardcore";

    // A region, with the looks of the first one.
    change("data/regions.json", [&](ordered_json& regions) {
      region = static_cast<int>(regions.size()) + 1;
      auto& made = regions[std::to_string(region)] = regions["1"];
      made["continent"] = land;
    });
    std::string id = std::to_string(region);
    write("templates/grounds/" + id + ".json", R"({"use": "grounds/1"})");
    ordered_json regionNames;
    regionNames["RegionCombat" + id + "_nameTitle"] = {{"fr", "Nulle part"}, {"en", "Nowhere"}};
    regionNames["RegionCombat" + id + "_infos"] = {{"fr", "Rien."}, {"en", "Nothing."}};
    write("texts/regionCombat/New.json", regionNames.dump());
    change("art/pictures.json", [&](ordered_json& pictures) {
      for (auto* part : {"-sky", "-mid"}) {
        pictures["grounds/" + id + part] = pictures["grounds/1" + std::string(part)];
        fs::create_symlink(before + "/art/grounds/1" + part + ".png", folder / ("art/grounds/" + id + part + ".png"));
      }
    });

    // A foe, whose skills come after all others.
    int free = DiveZiz::GetAllSkills(true).result().size() + 5;
    change("data/enemies.json", [&](ordered_json& file) {
      auto& foes = file["enemies"];
      foe = std::stoi(foes.items().begin().key());
      for (auto& one : foes.items()) foe = std::max(foe, std::stoi(one.key()) + 1);
      auto& made = foes[std::to_string(foe)] = foes["1"];
      made["skills"] = free;
    });
    std::string key = "Ennemis" + std::to_string(foe);
    write("texts/warrior/New.json", R"({")" + key + R"(_nameTitle": {"fr": "Nouveau", "en": "New one"}, ")" + key +
                                        R"(_infos": {"fr": "Dort.", "en": "Sleeps."}})");

    // Three stages; their numbers are those of other stages in the first land.
    auto first = ordered_json::parse(readAsset("data/stages-1.json"));
    ordered_json map = {{"QComp_Continent", {{"bound", "bound"}, {"places", "places"}}}}, markers, names;
    for (int id = 0; id < 13; ++id) {
      auto stage = first["0"];
      stage["region"] = region;
      stage["waves"] = {{foe}};
      if (id >= 10) {
        std::string place = std::to_string(id), texts = "ScenCombat" + number + "_" + place;
        stage["name"] = "for those who read the file";
        stage["step"] = firstStep + id - 10;
        stage["number"] = firstStep + id - 9;
        names[texts + "_nameTitle"] = {{"fr", "Neuf " + place}, {"en", "New " + place}};
        names[texts + "_infos"] = {{"fr", "Rien."}, {"en", "Nothing."}};
        markers.push_back(
            {{"use", "map/stage"}, {"at", {0, 20 + 1.5 * id}}, {"Comp_Etape", {{"IdScenarioCombat", id}}}});
      }
      stages[std::to_string(id)] = stage;
    }
    write("data/stages-" + number + ".json", stages.dump());
    write("texts/scenarioCombat/New.json", names.dump());
    ordered_json sleeper = {{"use", "map/sleeper"}, {"at", {1, 36}}, {"Comp_Sleeper", {{"stage", 10}}}};
    map["children"] = {
        {{"id", "bound"}, {"at", {-5.2, -3.6}}, {"SpriteRenderer", {{"size", {10.4, 50}}}}},
        {{"id", "places"}, {"children", {{{"at", {0, 36}}, {"size", {10, 10}}, {"children", {sleeper}}}}}},
        {{"name", "stages"}, {"children", markers}}};
    write("templates/maps/" + number + ".json", map.dump());
    change("data/continents.json", [&](ordered_json& file) { file["continents"][number]["stars"] = 9; });
    change("data/lessons.json", [&](ordered_json& all) {
      auto gift = *std::find_if(all.begin(), all.end(), [](auto& page) { return page.value("in", "") == "Won"; });
      gift["name"] = "gift-new";
      gift["land"] = land;
      gift["stage"] = 12;
      all.push_back(gift);
    });
  }

  static void arrive() {
    theWorld().load("Scene_Continent");
    LoadingManager::CurrentScene = QData_Enum::SceneLoad::Continent;
    pass(2);
  }
  static void begin() {
    player::start();
    DiveZiz::loadingDataOK = true;
    data->dejaplay = true;
  }
};

}  // namespace

TEST_F(NewLandTest, ComesAsDataAlone) {
  theWorld().clear();  // What was read of the game as it is.
  boot();
  begin();
  for (auto& complaint : checkData()) ADD_FAILURE() << complaint;

  // The player has finished all others, and lost the stage there that has the number of this land's second one.
  data->storyVar = firstStep;
  GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(11, 1, true).result();
  arrive();
  EXPECT_TRUE(data->unlocksContinents.contains(land)) << "the story leads there";
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType("UI_WinPopUpNewContinent"));
  QCore_UIManager::CloseAll();
  QCore_UIManager::OpenWindow<UI_WinListContinents>();
  frames(3);
  QCore_UIManager::GetOpenedWindowOfType<UI_WinListContinents>()->GetApExigerToTrave(land);
  frames(3);
  QCore_UIManager::GetOpenedModalOfType<QNotification_Confirmation_ModalWin>()->btnYes->click();
  pass(6);
  ASSERT_EQ(data->continentActu, land);
  QCore_UIManager::CloseAll();  // A gift may wait there.
  pass(0.5);

  auto marker = UI_WinContinent::GetKnoobEtape(10);
  ASSERT_TRUE(marker);
  EXPECT_EQ(marker->IdContinent, land);
  EXPECT_EQ(marker->name->text, "New 10");
  EXPECT_TRUE(marker->interagible);
  EXPECT_NEAR(Camera::main()->object().worldPosition().y, marker->object().worldPosition().y, 2.1)
      << "the next thing to do";
  EXPECT_EQ(theWorld().find<Comp_Sleeper>()->IdContinent, land);

  auto gift = [](int land, int stage) {
    auto page = DiveZiz::GetScenarioCombat(stage, land, true).result()->role_Page_FinCombat;
    return page ? page->_name : "";
  };
  EXPECT_EQ(gift(land, 12), "gift-new");
  EXPECT_EQ(gift(1, 12), "gift-market");
  EXPECT_EQ(DiveZiz::GetScenarioCombat(10, land, true).result()->role_ListePageScenario->_rolePages.size(), 0)
      << "the first fight's lessons are the first land's";

  // A version without this land opens the same game.
  player::save();
  setAssetFolder(before);
  player::restart();
  DiveZiz::loadingDataOK = true;
  arrive();
  EXPECT_EQ(data->continentActu, 1);
  EXPECT_TRUE(UI_WinContinent::GetKnoobEtape(10));
}

TEST_F(NewLandTest, SaysInOneLineThatStagesAreMissing) {
  std::string file = "stages-" + number + ".json";
  auto stages = ordered_json::parse(readAsset("data/" + file));
  for (int id = 0; id < 10; ++id) stages.erase(std::to_string(id));
  write("data/" + file, stages.dump());
  theWorld().clear();
  boot();
  EXPECT_EQ(checkData(),
            std::vector<std::string>{file + ": 0: id: 0 to 9 are missing: stages are counted from 0, without a gap"});
}
