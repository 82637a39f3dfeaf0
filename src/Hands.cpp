#include "Hands.h"

#include <iostream>
#include <random>
#include <sstream>
#include <thread>

#include "Look.h"
#include "combat/QCombat_Manager.h"
#include "core/Data_ScenarioCombat.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Data.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "engine/Background.h"
#include "engine/Clock.h"
#include "engine/Loop.h"
#include "engine/Preview.h"
#include "engine/draw/Label.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/file/Settings.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"
#include "heroes/Data_Heros.h"
#include "platform/Tilt.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/ICoreBaseUIModal.h"
#include "shell/ICoreBaseUIWindow.h"
#include "workshop/Comp_TestCombat.h"

namespace {

constexpr char help[] =
    "buttons            what can be tapped now, with its place\n"
    "tap X Y | tap NAME places count from the upper left corner, in pixels; a name is one that `buttons` tells\n"
    "drag X Y X2 Y2 [S] with a finger, in so many seconds\n"
    "screen W H [N]     a phone of another shape, with a notch N high\n"
    "hold X Y S\n"
    "key Back|Enter     type WORDS\n"
    "wait S             lets the game go on for so many seconds; disk and servers always answer in time\n"
    "live S             the same in real time: they may be late\n"
    "moves N            swaps gems where three of a colour come together, up to N times; ends with the fight\n"
    "swap               the same once, without a pause after it\n"
    "player WHAT N      a game that is further on: stars, ap, story, met, hero, level, health, as tools/render takes "
    "them\n"
    "fight STAGE [LEVEL] [HERO]   goes straight there, with a hero of that level and his four skills\n"
    "shot FILE.png      strip N FILE.png: so many pictures, 30 a second, of the upper part\n"
    "log                the log tells everything from now on\n"
    "state              away S: the phone shows something else for so long\n"
    "tilt X Y           how the phone is held, from -1 to 1; it lies flat at first\n"
    "clock DATE         sets the phone's clock: 2027-01-05T08:30:00Z. A new start has the true time again\n"
    "network off|on     the phone in a tunnel; said first, the game starts there\n"
    "monkey N [SEED]    N gestures at random, told in the log, so that what breaks can be played again\n";

void frames(double seconds) {
  for (double passed = 0; passed < seconds; passed += 1 / 60.0) {
    Background::wait();
    theWorld().frame(1 / 60.0);
  }
}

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
  frames(0.1);
}

// From the upper left corner, as pictures are read, to the game's own lower left one.
Vec2 flipped(Vec2 point) { return {point.x, Screen::size().y - point.y}; }

std::string nameOf(const Touchable& part) {
  auto* label = part.object().inChildren<Label>(false);
  std::string name = part.object().name;
  if (auto* parent = part.object().parent()) name = parent->name + "/" + name;
  return name + (label && !label->text.empty() ? " \"" + label->text + "\"" : "");
}

// What a finger would reach, and where.
std::vector<std::pair<Touchable*, Vec2>> reachable() {
  std::vector<std::pair<Touchable*, Vec2>> found;
  for (auto* part : theWorld().findAll<Touchable>(false)) {
    if (!dynamic_cast<Button*>(part) && !dynamic_cast<Toggle*>(part) && !dynamic_cast<TextField*>(part)) continue;
    auto* canvas = part->object().inParents<Canvas>();
    Vec2 place = part->object().worldBox().centre();
    // What stands on no canvas stands in the world: a stage of the map.
    if (auto* camera = canvas ? canvas->camera.get() : Camera::main()) place = camera->toScreen(place);
    if (!Box{{}, Screen::size()}.contains(place)) continue;  // A panel that has slid away.
    if (Touchable::at(place) == part) found.emplace_back(part, place);
  }
  return found;
}

void tap(Vec2 place) {
  theInput().press(place);
  frames(0.05);
  theInput().release();
  frames(0.1);
}

void drag(Vec2 from, Vec2 to, double seconds) {
  theInput().press(from);
  frames(0.02);
  int steps = std::max(2, static_cast<int>(seconds * 60));
  for (int i = 1; i <= steps; ++i) {
    theInput().move(from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
    frames(0.01);
  }
  theInput().release();
  frames(0.05);
}

// Two fingers, from one pair of places to the other.
void pinch(std::array<Vec2, 2> from, std::array<Vec2, 2> to, double seconds) {
  for (int finger : {0, 1}) theInput().press(from[finger], finger), frames(0.02);
  int steps = std::max(2, static_cast<int>(seconds * 60));
  for (int i = 1; i <= steps; ++i, frames(0.01))
    for (int finger : {0, 1})
      theInput().move(from[finger] + (to[finger] - from[finger]) * (static_cast<float>(i) / static_cast<float>(steps)), finger);
  for (int finger : {0, 1}) theInput().release(finger), frames(0.02);
}

// One swap that makes three in a row, as a careless player would.
bool swapGems() {
  auto& grid = Puzzle_Grid::Instance;
  if (!grid || !Puzzle_Manager::AllowInputs) return false;
  std::vector<std::pair<Int2, Int2>> moves;
  for (int x = 0; x < grid->columns(); ++x)
    for (int y = 0; y < grid->rows(); ++y) {
      auto* gem = grid->gemAt({x, y});
      Int2 way;
      if (!gem || !gem->isIdle() || grid->SimulateGemSwapForMatch({x, y}, gem->GemColor, way) <= 0) continue;
      moves.push_back({{x, y}, {x - way.x, y - way.y}});
    }
  if (moves.empty()) return false;
  auto [from, to] = moves[theClock().frame() % moves.size()];
  auto seen = [&](Int2 cell) { return grid->puzzleCamera->toScreen(grid->puzzle_cases[cell.x][cell.y]); };
  drag(seen(from), seen(to), 0.1);
  return true;
}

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
        theInput().type(below(2) ? "ada@selvane.example" : "Zsélie 7"), frames(0.05);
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
      if (below(3) == 0) frames(0.02), theInput().press(Key::Back);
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
      frames(3);
    }
    frames(below(8) / 4.0);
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
  theWorld().load("Scene_Puzzle");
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

void obey(const std::string& line) {
  std::istringstream words(line);
  std::string verb;
  words >> verb;
  Vec2 at, to;
  double seconds = 0.2;
  if (verb == "help")
    std::cout << help;
  else if (verb == "wait")
    words >> seconds, frames(seconds);
  else if (verb == "live")
    words >> seconds, live(seconds);
  else if (verb == "log")
    DiveZiz::Logs = true;
  else if (verb == "state")
    tellState();
  else if (verb == "buttons")
    for (auto& [part, place] : reachable())
      std::cout << static_cast<int>(place.x) << " " << static_cast<int>(flipped(place).y) << "  " << nameOf(*part)
                << "\n";
  else if (verb == "tap" && words >> at.x >> at.y)
    tap(flipped(at));
  else if (verb == "tap") {
    std::string name = line.substr(4);
    for (auto& [part, place] : reachable())
      if (nameOf(*part).find(name) != std::string::npos) return tap(place);
    std::cout << "nothing to tap is called " << name << "\n";
  } else if (verb == "drag" && words >> at.x >> at.y >> to.x >> to.y)
    words >> seconds, drag(flipped(at), flipped(to), seconds);
  else if (verb == "screen" && words >> at.x >> at.y) {
    Screen::resize(static_cast<int>(at.x), static_cast<int>(at.y));
    if (float notch = 0; words >> notch) Screen::setSafeArea({{}, at - Vec2(0, notch)});
    frames(0.1);
  } else if (verb == "hold" && words >> at.x >> at.y >> seconds)
    theInput().press(flipped(at)), frames(seconds), theInput().release(), frames(0.1);
  else if (verb == "type")
    theInput().type(line.substr(std::min<std::size_t>(5, line.size()))), frames(0.05);
  else if (verb == "key") {
    std::string name;
    words >> name;
    if (auto key = valueOf<Key>(name))
      theInput().press(*key), frames(0.1);
    else
      std::cout << "no key is called " << name << "\n";
  } else if ((verb == "fight" || verb == "player") && !DiveZiz::loadingDataOK) {
    std::cout << "the game is still loading: wait\n";
  } else if (verb == "fight") {
    int stage = 10, level = 0, hero = 0;
    words >> stage >> level >> hero;
    goToFight(stage, level, hero);
  } else if (verb == "swap") {
    if (!swapGems()) std::cout << "no gems can be swapped now\n";
  } else if (verb == "moves") {
    int count = 1, made = 0;
    words >> count;
    for (double idle = 0; made < count && idle < 20; frames(0.3), idle += 0.3) {
      if (swapGems()) ++made, idle = 0, frames(0.9);
      if (made && QCombat_Manager::combatEnd) break;  // The next swap would tap what the result shows.
    }
    std::cout << made << " moves\n";
  } else if (verb == "shot") {
    std::string file;
    words >> file;
    theWorld().draw = [] { theRenderer().draw(); };
    frames(0.01);
    Screen::savePicture(file);
    theWorld().draw = nullptr;
  } else if (verb == "player") {
    std::string option;
    int value = 0;
    words >> option >> value;
    if (!changePlayer(option, value)) std::cout << "a player has no " << option << "\n";
  } else if (verb == "strip") {
    int count = 24;
    std::string file;
    words >> count >> file;
    theWorld().draw = [] { theRenderer().draw(); };
    saveStrip(file, count);
    theWorld().draw = nullptr;
  } else if (verb == "away") {
    words >> seconds;
    away(seconds);
  } else if (verb == "tilt") {
    words >> Tilt::acceleration.x >> Tilt::acceleration.y;
  } else if (verb == "clock") {
    std::string date;
    words >> date;
    if (auto moment = DateTime::parse(date))
      theClock().set(*moment);
    else
      std::cout << "no date: " << date << "\n";
  } else if (verb == "network") {
    static const std::string studio = Settings::text("studio.address");
    std::string state;
    words >> state;
    Settings::change("studio.address", state == "off" ? "http://127.0.0.1:1" : studio);
  } else if (verb == "monkey") {
    int gestures = 100;
    unsigned seed = 1;
    words >> gestures >> seed;
    monkey(gestures, seed);
    tellState();
  } else if (!verb.empty())
    std::cout << "help tells what can be said\n";
}

}  // namespace

void playByHand() {
  std::cout << "." << std::endl;
  for (std::string line; std::getline(std::cin, line) && line != "quit";) {
    std::istringstream parts(line);
    for (std::string part; std::getline(parts, part, ';');) {
      part.erase(0, part.find_first_not_of(' '));
      guarded("a command", [&] { obey(part); });
    }
    std::cout << "." << std::endl;
  }
}
