#include "workshop/Workshop.h"

#include <filesystem>

#include "core/DiveZiz_Log.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/object/SceneFile.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/type/Json.h"
#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"
#include "shell/QCore_UIManager.h"
#include "studio/Studio.h"

namespace fs = std::filesystem;

namespace {

constexpr char plain[] = "Workshop", fight[] = "Scene_Puzzle";

// The program that holds the folder says so in this file.
constexpr char lock[] = "running";

void copyAll(const fs::path& from, const fs::path& to) {
  std::error_code error;
  fs::create_directories(to, error);
  for (auto& entry : fs::directory_iterator(from, error)) {
    if (entry.path().filename() == lock) continue;
    std::error_code missed;  // A file may vanish while the player plays on.
    fs::copy(entry.path(), to / entry.path().filename(),
             fs::copy_options::recursive | fs::copy_options::overwrite_existing, missed);
  }
}

const Workshop::Scene* sceneOf(const std::string& name) {
  auto& all = Workshop::scenes();
  auto found = std::find_if(all.begin(), all.end(), [&](auto& one) { return one.name == name; });
  return found == all.end() ? nullptr : &*found;
}

// Numbers are written as they are, lists with commas, names without quotes.
void set(Component& driver, const std::string& word) {
  auto equals = word.find('=');
  auto* field = driver.type().find(word.substr(0, equals));
  if (equals == word.npos || !field) return logWarning(driver.type().name() + " has nothing to set by " + word);
  std::string value = word.substr(equals + 1);
  auto kind = field->type().kind;
  if (kind == Type::Kind::List) value = "[" + value + "]";
  if (kind == Type::Kind::Text || kind == Type::Kind::Named) value = toJson(value, Form::Local);
  guarded(word.c_str(), [&] { readData(field->type(), field->of(&driver), value, word); });
}

// What was opened last.
std::string lastName;
std::vector<std::string> lastWords;

}  // namespace

namespace Workshop {

bool isOpen() { return Settings::flag("developer.doors"); }

const std::vector<Scene>& scenes() {
  static const std::vector<Scene> all = {
      {"simulator", "any hero against any foe, with any skill, by hand", fight, "CombatSimulatorManager"},
      {"fight", "a fight at once: fight idScenarioCombat=12 heros=1 lvForce=5", fight, "Comp_TestCombat"},
      {"sandbox", "any fight with its counts, blows by hand, or turn by turn: sandbox listeDataWarrior=5,7", fight,
       "CompTour_TestPellamdScene"},
      {"board", "gems without a fight, emblems that come, tunes", fight, "TestHarwick_SceneDataComp"},
      {"older-fight", "the older way there: heroes in a carousel, then breakfast", plain, "OlderFight"},
      {"rules", "blows, gems and aptitudes on the fighters' records alone", plain, "TestQuenby_SceneDataComp"},
      {"heroes", "AP and stars at hand in the heroes' window", plain, "Test_MenuHerosQuenby"},
      {"shop", "the shop, the offer and mobile money, step by step", plain, "TestCode"},
      {"gateway", "the older shop's windows, from its store to the goods", plain, "TestGateway"},
      {"calendar", "daily rewards: test cases, and a clock that can be set", plain, "TestCodeDaily"},
      {"news", "what the studio tells and gives: announcements, missions, older gifts, new things", plain, "NewsBench"},
      {"account", "the account, the cloud and the full synchronisation", plain, "CompSceneTestZorarivoroz"},
      {"save", "loading, the configuration, and gifts from the studio", plain, "TestSaveOrrin"},
      {"limits", "adverts and unproven payments of a day", plain, "TestQuenbyPaiementDoute"},
      {"older-account", "the client of the older servers, and its forms", plain, "Test_Lomax"},
      {"pieces", "slideshows, languages", plain, "TestIrwell_ScenePuzzle"},
      {"widgets", "panels, characters, dashes, a camera to drag, frames for all screens", plain, "TestHudWidgetA"},
  };
  return all;
}

bool findSettings() {
  std::string file = Folders::game() + "/src/workshop/settings.json";
  return Files::exists(file) && (Settings::readFile(file), isOpen());
}

std::string answerTo(const std::string& scene) {
  if (!findSettings()) return "There is no workshop here.\n";
  auto files = assetNames("scenes", ".json");
  if (sceneOf(scene) || std::find(files.begin(), files.end(), scene) != files.end()) return "";
  std::string text = scene.empty() ? "" : "There is no scene " + scene + ". These are there:\n";
  for (auto& one : scenes()) text += one.name + std::string(15 - std::strlen(one.name), ' ') + one.line + "\n";
  return text;
}

std::string copyGame(const std::string& player, const std::string& studio) {
  fs::path home = Folders::home();
  std::error_code error;
  for (auto& entry : fs::directory_iterator(home, error))
    if (entry.path().filename() != lock) fs::remove_all(entry.path(), error);
  copyAll(player, home);
  fs::path copy = home / "studio";
  guarded("the studio's copy", [&] { Studio::copy(studio, copy); });
  return copy;
}

void open(const std::string& name, const std::vector<std::string>& words) {
  lastName = name;
  lastWords = words;
  auto* found = sceneOf(name);
  if (!found) return theWorld().load(name);
  DiveZiz::Logs = true;         // Who comes here reads along.
  QCore_UIManager::CloseAll();  // Windows outlive their scene.
  theWorld().load(found->ground);
  Object& model = theWorld().shelf().addChild(found->name);  // Nothing runs there before its fields are set.
  Component& driver = model.add(*RecordType::named(found->driver));
  for (auto& word : words) set(driver, word);
  copy(model, theWorld().scene());
  model.destroy();
}

Task<> LoadLevelAsync(std::string levelName) {
  Ref<Object> loadingScreen = Template("workshop/loading").copy(theWorld().lasting());
  // The engine makes a scene in one go: it has begun, or it is there.
  auto say = [&](float progress) {
    auto& slider = *loadingScreen->inChildren<Slider>();
    slider.value(progress);
    setText(Ref<Label>(slider.object().inChildren<Label>()), filled("{0} %", toInt(progress * 100)));
  };
  say(0);
  co_await nextFrame();  // It shows before all stands still.
  guarded("a scene",
          [&] { levelName.empty() ? open(std::string(lastName), std::vector(lastWords)) : open(levelName); });
  say(1);
  co_await realSeconds(0.3f);
  loadingScreen->destroy();
}

}  // namespace Workshop
