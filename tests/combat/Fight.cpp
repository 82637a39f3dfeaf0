#include "combat/Fight.h"

#include "Boot.h"
#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/QItemCollection_SacCombat.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "engine/Background.h"
#include "engine/Random.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/QCore_UIManager.h"

using QCombat_Manager::Outcome;
using QData_Enum::StatsValName;

void Fight::pass(double seconds) {
  for (double passed = 0; passed < seconds; passed += frame) {
    theWorld().frame(frame);
    watchFoes();
  }
}

// Their skills are numbered: near, far, then the tricks.
void Fight::watchFoes() {
  if (auto hero = GameManager::data ? GameManager::data->heroActuelData : nullptr; hero && QCombat_Manager::gameStart) {
    auto& now = hero->statsval;
    lowest = std::min(lowest, static_cast<float>(now[+StatsValName::HP]) /
                                  static_cast<float>(std::max(1, now[+StatsValName::HPMax])));
  }
  static std::map<int, int> playing;  // by the foe's number in the stage
  for (auto& foe : QCombat_Manager::compWarrios) {
    if (!foe || !foe->dataWarrior) continue;
    auto& skill = foe->dataWarrior->skillEnCours;
    bool trick =
        skill && skill->etatIA == QData_Enum::EtatIASkill::Launched && skill->id >= foe->dataWarrior->skillAttakID + 2;
    int now = trick ? skill->id : 0;
    if (now != std::exchange(playing[foe->idWarrior], now) && now) ++tricks;
  }
}

void Fight::newGame() {
  theWorld().clear();
  Background::wait();
  Files::remove(Folders::home());
  startAgain();
}

void Fight::startAgain() {
  theWorld().clear();
  Background::wait();
  boot();
  startWithoutLogos();
  DiveZiz::GodMode = true;
}

bool Fight::begin(int stage, int hero) {
  return begin(DiveZiz::GetScenarioCombat(stage, GameManager::data->continentActu, false).result(), hero);
}

bool Fight::begin(const Ptr<Data_ScenarioCombat>& stage, int hero) {
  GameManager::SwapHeros(hero);
  GameManager::scenCombatActuel = stage;
  GameManager::data->scoreCombat = tricks = 0;
  lowest = 1;
  theWorld().load("Scene_Puzzle");
  for (int i = 0; i < 900 && !QCombat_Manager::gameStart; ++i) theWorld().frame(frame);
  for (int i = 0; i < 900 && Puzzle_Manager::FreezeInputs; ++i) theWorld().frame(frame);
  return QCombat_Manager::gameStart;
}

Outcome Fight::play(Player player, double longest) {
  double passed = 0;
  while (QCombat_Manager::outcome == Outcome::Open && passed < longest) {
    move(player);
    pass(player.pace());
    passed += player.pace();
  }
  Outcome outcome = QCombat_Manager::outcome;
  for (int i = 0; i < 900 && !QCore_UIManager::UIOpenned(); ++i) theWorld().frame(frame);
  return outcome;
}

void Fight::leave() {
  QCore_UIManager::CloseAll();
  pass(0.1);
}

// --- The board, as a player sees it ---

namespace {

using QData_Enum::GemColor;

GemColor colorAt(const Puzzle_Grid& board, Int2 cell) {
  auto* gem = board.gemAt(cell);
  return gem && Puzzle_Grid::isAvailable(*gem) ? gem->GemColor : GemColor::NoColor;
}

// Chained or of stone: who drags it again and again plays no more.
bool isHeld(const Puzzle_Grid& board, Int2 cell) {
  auto* gem = board.gemAt(cell);
  return gem && (gem->freezeSwap() || gem->freezeSelection());
}

// How many gems this colour would join at a cell.
int joined(const Puzzle_Grid& board, Int2 cell, Int2 without, GemColor color) {
  int all = 0;
  for (Int2 way : {Int2{1, 0}, Int2{0, 1}}) {
    int count = 1;
    for (int sign : {1, -1})
      for (int step = 1; step < 5; ++step) {
        Int2 next{cell.x + sign * step * way.x, cell.y + sign * step * way.y};
        if (next == without || colorAt(board, next) != color) break;
        ++count;
      }
    if (count >= 3) all += count;
  }
  return all;
}

Vec2 pixelOf(Int2 cell) {
  auto& board = *Puzzle_Grid::Instance;
  return board.puzzleCamera->toScreen(board.puzzle_cases[cell.x][cell.y]);
}

}  // namespace

std::vector<Fight::Swap> Fight::swaps(const Puzzle_Grid& board, bool careful) {
  std::vector<Swap> all;
  for (int x = 0; x < board.columns(); ++x)
    for (int y = 0; y < board.rows(); ++y)
      for (Int2 way : {Int2{1, 0}, Int2{0, 1}}) {
        Int2 from{x, y}, to{x + way.x, y + way.y};
        if (!board.has(to) || isHeld(board, from) || isHeld(board, to)) continue;
        GemColor one = colorAt(board, from), other = colorAt(board, to);
        if (one == other || one == GemColor::NoColor || other == GemColor::NoColor) continue;
        int count = joined(board, to, from, one) + joined(board, from, to, other);
        // A careful player knows that lower rows bring more.
        if (count)
          all.push_back({from, to, static_cast<float>(count) + (careful ? 0.1f * static_cast<float>(7 - y) : 0)});
      }
  return all;
}

void Fight::drag(Int2 from, Int2 to) {
  theInput().press(pixelOf(from));
  theWorld().frame(frame);
  theInput().move(pixelOf(to));
  theWorld().frame(frame);
  theInput().release();
  theWorld().frame(frame);
}

void Fight::tap(Int2 cell) {
  theInput().press(pixelOf(cell));
  theWorld().frame(frame);
  theInput().release();
  theWorld().frame(frame);
}

// Taps a gem that wears a skill, or a big one.
bool Fight::useSpecialGem(const Puzzle_Grid& board, Player player) {
  if (player.kind == Player::Careless && theRandom().whole(0, 3)) return false;
  for (int x = 0; x < board.columns(); ++x)
    for (int y = 0; y < board.rows(); ++y) {
      auto* gem = board.gemAt({x, y});
      if (!gem || !Puzzle_Grid::isAvailable(*gem) || (gem->Level < 4 && !gem->Currentblason) || isHeld(board, {x, y}))
        continue;
      tap({x, y});
      return true;
    }
  return false;
}

void Fight::move(Player player) {
  auto& board = *Puzzle_Grid::Instance;
  auto& fighter = *QCombat_Manager::compHero;
  auto& hero = *GameManager::data->heroActuelData;
  if (fighter.GreatAttackCount() >= hero.comboLv && (player.kind != Player::Careless || !theRandom().whole(0, 3)))
    fighter.LaunchGreatAttack(fighter.GreatAttackCount());
  if (!Puzzle_Manager::AllowInputs || useSpecialGem(board, player)) return;
  auto all = swaps(board, player.kind == Player::Careful);
  if (all.empty()) return;
  // Nobody sees everything at once.
  int seen = player.kind == Player::Careful ? static_cast<int>(all.size()) : player.kind == Player::Casual ? 4 : 1;
  std::optional<Swap> best;
  for (int i = 0; i < seen; ++i) {
    auto& one = player.kind == Player::Careful ? all[i] : all[theRandom().whole(0, static_cast<int>(all.size()))];
    if (!best || one.worth > best->worth) best = one;
  }
  drag(best->from, best->to);
}
