#include "Hands.h"

#include <malloc.h>

#include <fstream>
#include <iomanip>
#include <iostream>
#include <random>
#include <sstream>
#include <thread>

#include "Fingers.h"
#include "Look.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Debug.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Clock.h"
#include "engine/Loop.h"
#include "engine/Preview.h"
#include "engine/draw/PictureMemory.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/input/DoubleTap.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/TextField.h"
#include "engine/web/WebRequest.h"
#include "platform/Tilt.h"
#include "shell/ICoreBaseUIModal.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shell/LoadingManager.h"
#include "workshop/Comp_TestCombat.h"

namespace {

using namespace Fingers;

void live(double seconds) {
  for (double passed = 0; passed < seconds; passed += 1 / 60.0) {
    theWorld().frame(1 / 60.0);
    std::this_thread::sleep_for(std::chrono::milliseconds(16));
  }
}

void away(double seconds) {
  theWorld().pause();
  theClock().set(DateTime::ofUnix(theClock().unixSeconds() + static_cast<std::int64_t>(seconds)));
  if (whileAway) whileAway();
  theWorld().resume();
  wait(0.1);
}

// From the upper left corner, as pictures are read, to the game's own lower left one.
Vec2 flipped(Vec2 point) { return {point.x, Screen::size().y - point.y}; }

void monkey(int gestures, unsigned seed) {
  std::mt19937 chance(seed);
  auto below = [&](int end) { return static_cast<int>(chance() % static_cast<unsigned>(end)); };
  auto anywhere = [&] { return Vec2(Screen::size().x * below(100) / 100, Screen::size().y * below(100) / 100); };
  for (int i = 0; i < gestures; ++i) {
    int kind = below(22);
    auto buttons = reachable();
    std::clog << "monkey " << i << ", " << theWorld().scene().name << ": ";
    if (kind < 10 && !buttons.empty()) {
      auto& [part, place] = buttons[chance() % buttons.size()];
      std::clog << "taps " << nameOf(*part) << std::endl;
      bool writes = dynamic_cast<TextField*>(part);
      tap(place);
      if (writes)
        theInput().type(below(2) ? "ada@selvane.example" : "Zsélie 7"), wait(0.05);
      else if (below(4) == 0)
        tap(place);
    } else if (kind < 15) {
      std::clog << "swaps gems" << std::endl;
      swapGems();
    } else if (kind < 17) {
      std::clog << "drags" << std::endl;
      drag(anywhere(), anywhere(), 0.05 + below(5) / 10.0);
    } else if (kind == 17) {
      std::clog << "goes back" << std::endl;
      theInput().press(Key::Back);
      if (below(3) == 0) wait(0.02), theInput().press(Key::Back);
    } else if (kind == 18) {
      std::clog << "looks away" << std::endl;
      away(below(3) ? 2 : 4000);
    } else if (kind == 19) {
      std::clog << "pinches" << std::endl;
      pinch({anywhere(), anywhere()}, {anywhere(), anywhere()}, 0.3);
    } else if (kind == 20) {
      constexpr std::pair<int, int> screens[] = {{720, 1280}, {540, 1260}, {1080, 1440}, {1280, 720}, {360, 640}};
      auto [width, height] = screens[below(std::size(screens))];
      std::clog << "takes a screen of " << width << "x" << height << std::endl;
      Screen::resize(width, height);
    } else {
      std::clog << "waits" << std::endl;
      wait(3);
    }
    wait(below(8) / 4.0);
  }
}

void goToFight(int stage, int level, int who) {
  GameManager::SwapHeros(who);
  auto& hero = *GameManager::data->heroActuelData;
  hero.isUnlock = true;
  using enum QData_Enum::StatsValName;
  if (level)
    for (auto stat : {Force, HPMax, Defense}) hero.StatsLevelUpSetLevel(+stat, level, true);
  Comp_TestCombat::equip(hero);
  hero.SoigneTout(true);
  GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(stage, GameManager::data->continentActu, false).result();
  GameManager::data->scoreCombat = 0;
  LoadingManager::OnLoadingBegins(QData_Enum::SceneLoad::PuzzleCombat);  // Windows and lessons stay behind.
  theWorld().load("Scene_Puzzle");
  LoadingManager::OnLoadingEnds(QData_Enum::SceneLoad::PuzzleCombat);  // Else the map's lessons go on here.
}

void tellState() {
  auto& game = GameManager::data;
  std::cout << "scene " << theWorld().scene().name;
  if (game)
    std::cout << ", step " << game->storyVar << ", hero " << game->heroActuelID << ", AP " << GameManager::GetFullAp()
              << ", stars " << game->etoiles << ", bolts " << game->data_Energie->vodavazTotale();
  for (auto* part : theWorld().findAll<Component>(false))
    if (dynamic_cast<ICoreBaseUIWindow*>(part) || dynamic_cast<ICoreBaseUIModal*>(part))
      std::cout << ", " << part->type().name();
  std::cout << "\n";
}

// --- What can be said ---

// What the player's words lack; the game is well.
struct Unclear {
  std::string why;
};

std::string wordOf(std::istream& said) {
  std::string word;
  said >> word;
  return word;
}

std::string restOf(std::istream& said) {
  std::string rest;
  std::getline(said >> std::ws, rest);
  return rest;
}

// Without `otherwise` there must be one.
double numberOf(std::istream& said, std::optional<double> otherwise = {}) {
  if (double number = 0; said >> number) return number;
  if (!otherwise) throw Unclear{"a number is missing; help tells what can be said"};
  return *otherwise;
}

int wholeOf(std::istream& said, int otherwise) { return static_cast<int>(numberOf(said, otherwise)); }

Vec2 placeOf(std::istream& said) {
  auto x = static_cast<float>(numberOf(said)), y = static_cast<float>(numberOf(said));
  return flipped({x, y});
}

// Right after a start it is still loading.
void needGame() {
  for (int tries = 100; !DiveZiz::loadingDataOK; wait(0.1))
    if (!tries--) throw Unclear{"the game is still loading: wait"};
}

void tellButtons(std::istream&) {
  for (auto& [part, place] : reachable())
    std::cout << static_cast<int>(place.x) << " " << static_cast<int>(flipped(place).y) << "  " << nameOf(*part)
              << "\n";
}

// Whoever says it has seen what the last tap opened.
void tapSeen(Vec2 place) {
  for (Touchable* part; (part = Touchable::at(place)) && DoubleTap::isUnseen(part->object());) wait(0.05);
  tap(place);
}

void tapSaid(std::istream& said) {
  wait(0.2);  // What opens has come up by then.
  std::string name = restOf(said);
  std::istringstream numbers(name);
  if (Vec2 at; numbers >> at.x >> at.y) return tapSeen(flipped(at));
  for (auto& [part, place] : reachable())
    if (nameOf(*part).find(name) != std::string::npos) return tapSeen(place);
  throw Unclear{"nothing to tap is called " + name};
}

void dragSaid(std::istream& said) {
  Vec2 from = placeOf(said), to = placeOf(said);
  drag(from, to, numberOf(said, 0.2));
}

void holdSaid(std::istream& said) {
  Vec2 place = placeOf(said);
  double seconds = numberOf(said);
  theInput().press(place), wait(seconds);
  theInput().release(), wait(0.1);
}

void pressKey(std::istream& said) {
  std::string name = wordOf(said);
  auto key = valueOf<Key>(name);
  if (!key) throw Unclear{"no key is called " + name};
  theInput().press(*key), wait(0.1);
}

void changeScreen(std::istream& said) {
  auto width = static_cast<float>(numberOf(said)), height = static_cast<float>(numberOf(said));
  Screen::resize(static_cast<int>(width), static_cast<int>(height));
  if (float notch = 0; said >> notch) Screen::setSafeArea({{}, {width, height - notch}});
  wait(0.1);
}

void makeMoves(std::istream& said) {
  int count = wholeOf(said, 1), made = 0;
  for (double idle = 0; made < count && idle < 20; wait(0.3), idle += 0.3) {
    if (swapGems()) ++made, idle = 0, wait(0.9);
    if (made && QCombat_Manager::combatEnd) break;  // The next swap would tap what the result shows.
  }
  std::cout << made << " moves\n";
}

void makeSwap(std::istream&) {
  if (!swapGems()) throw Unclear{"no gems can be swapped now"};
}

void changePlayerSaid(std::istream& said) {
  needGame();
  std::string what = wordOf(said);
  if (!changePlayer(what, wholeOf(said, 0))) throw Unclear{"a player has no " + what};
}

void fightSaid(std::istream& said) {
  needGame();
  int stage = wholeOf(said, 10), level = wholeOf(said, 0), land = GameManager::data->continentActu;
  if (!DiveZiz::GetScenarioCombat(stage, land, true).result())
    throw Unclear{filled("land {0} has no stage {1}; player land N goes to another one", land, stage)};
  goToFight(stage, level, wholeOf(said, 0));
}

// Drawing costs time, so only pictures do it.
void draw(const Action& picture) {
  auto before = std::exchange(theWorld().draw, [] { theRenderer().draw(); });
  picture();
  theWorld().draw = before;
}

// `shot 0` would leave a picture named 0 where the program was started.
std::string pictureOf(std::istream& said) {
  std::string file = wordOf(said);
  if (!file.ends_with(".png")) throw Unclear{"the picture's name must end in .png, not: " + file};
  return file;
}

void takePicture(std::istream& said) {
  draw([file = pictureOf(said)] { wait(0.01), Screen::savePicture(file); });
}

void takeStrip(std::istream& said) {
  int count = wholeOf(said, 24);
  draw([count, file = pictureOf(said)] { saveStrip(file, count); });
}

// As a player sees it, although no picture is taken: what is only drawn takes memory, too.
void watch(std::istream& said) {
  int every = wholeOf(said, 0);
  theWorld().draw = nullptr;
  if (every > 0)
    theWorld().draw = [every] {
      if (theClock().frame() % every != 0) return;
      theRenderer().draw();
      Screen::pixel(0, 0);  // Else the drawing in software piles up.
    };
}

void tellMemory(std::istream&) {
  std::ifstream status("/proc/self/status");
  for (std::string line; std::getline(status, line);)
    if (line.starts_with("VmHWM") || line.starts_with("VmRSS"))
      std::cout << (line[2] == 'H' ? "peak " : ", now ") << std::stoi(line.substr(6)) / 1024;
  auto heap = mallinfo2();
  std::cout << " MB; pictures " << (pictureMemory() >> 20) << " and " << (decodedMemory() >> 20) << " to be drawn"
            << ", the heap " << ((heap.uordblks + heap.hblkhd) >> 20) << " and " << (heap.fordblks >> 20)
            << " free, shelf " << theWorld().shelf().children().size() << "\n";
}

void setClock(std::istream& said) {
  std::string date = wordOf(said);
  auto moment = DateTime::parse(date);
  if (!moment) throw Unclear{"no date: " + date};
  theClock().set(*moment);
}

void changeNetwork(std::istream& said) {
  WebRequest::noNetwork = wordOf(said) == "off";
  if (WebRequest::noNetwork) WebRequest::cancelAll();
}

void letMonkeyPlay(std::istream& said) {
  int gestures = wholeOf(said, 100);
  monkey(gestures, static_cast<unsigned>(wholeOf(said, 1)));
  tellState();
}

struct Command {
  std::string name, words;  // as `help` shows them
  const char* does;
  void (*obey)(std::istream& said);
};

const Command commands[] = {
    {"buttons", "", "what can be tapped now, with its place", tellButtons},
    {"tap", "X Y|NAME", "in pixels from the upper left corner, or what `buttons` calls it", tapSaid},
    {"drag", "X Y X2 Y2 [S]", "with a finger, in so many seconds", dragSaid},
    {"hold", "X Y S", "a finger rests there", holdSaid},
    {"key", "Back|Enter", "the phone's keys", pressKey},
    {"type", "WORDS", "into the field that was tapped", [](auto& said) { theInput().type(restOf(said)), wait(0.05); }},
    {"wait", "S", "the game goes on for so many seconds; disk and servers always answer in time",
     [](auto& said) { wait(numberOf(said, 0.2)); }},
    {"live", "S", "the same in real time: they may be late", [](auto& said) { live(numberOf(said, 0.2)); }},
    {"away", "S", "the phone shows something else for so long", [](auto& said) { away(numberOf(said, 0.2)); }},
    {"moves", "N", "swaps gems where three of a colour come together, up to N times; ends with the fight", makeMoves},
    {"swap", "", "the same once, without a pause after it", makeSwap},
    {"player", "WHAT N", "a game that is further on: land, stars, ap, story, met, hero, level...; see src/Look.h",
     changePlayerSaid},
    {"fight", "STAGE [LEVEL] [HERO]", "goes straight there, with a hero of that level and his four skills", fightSaid},
    {"shot", "FILE.png", "a picture of the screen", takePicture},
    {"strip", "N FILE.png", "so many pictures, 30 a second, of the upper part", takeStrip},
    {"watch", "N", "draws every N-th frame from now on, which costs time; 0: none but pictures", watch},
    {"memory", "", "what the game takes, and what of it; watch a while before", tellMemory},
    {"state", "", "where the player is, and what he has", [](auto&) { tellState(); }},
    {"log", "", "the log tells everything from now on", [](auto&) { DiveZiz::Logs = true; }},
    {"debug", "", "marks the gems, what strikes and what can be struck, for developers; again: no more",
     [](auto&) { DiveZiz::SwitchDebugs(!QCombat_Manager::Debug); }},
    {"screen", "W H [N]", "a phone of another shape, with a notch N high", changeScreen},
    {"tilt", "X Y", "how the phone is held, from -1 to 1; it lies flat at first",
     [](auto& said) { said >> Tilt::acceleration.x >> Tilt::acceleration.y; }},
    {"clock", "DATE", "sets the phone's clock: 2027-01-05T08:30:00Z. A new start has the true time again", setClock},
    {"network", "off|on", "the phone in a tunnel; said first, the game starts there", changeNetwork},
    {"monkey", "N [SEED]", "N gestures at random, told in the log, so that what breaks can be played again",
     letMonkeyPlay},
};

void help() {
  for (auto& [name, words, does, obey] : commands)
    std::cout << std::left << std::setw(27) << name + " " + words << does << "\n";
}

void obey(const std::string& line) {
  std::istringstream said(line);
  std::string name = wordOf(said);
  if (name.empty()) return;
  if (name == "help") return help();
  auto found = std::find_if(std::begin(commands), std::end(commands), [&](auto& one) { return one.name == name; });
  if (found == std::end(commands)) throw Unclear{"help tells what can be said"};
  found->obey(said);
}

}  // namespace

void playByHand() {
  std::cout << "." << std::endl;
  for (std::string line; std::getline(std::cin, line) && line != "quit";) {
    std::istringstream parts(line);
    for (std::string part; std::getline(parts, part, ';');)
      guarded("a command", [&] {
        try {
          obey(part);
        } catch (const Unclear& word) {
          std::cout << word.why << "\n";
        }
      });
    std::cout << "." << std::endl;
  }
}
