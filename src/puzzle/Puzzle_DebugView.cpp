#include "puzzle/Puzzle_DebugView.h"

#include <fstream>

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/Loop.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/draw/Screen.h"
#include "engine/object/Call.h"
#include "platform/Device.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

FIELDS(Puzzle_DebugView, debug, GemAnimations)
ACTIONS(Puzzle_DebugView, SwitchFps, ToggleFps, SwitchResolution, SwitchVSync)

namespace {

const Color white, red{1, 0, 0}, yellow{1, 0.92f, 0.02f}, cyan{0, 1, 1};

Color colorOf(QData_Enum::GemStates state) {
  switch (state) {
    case QData_Enum::GemStates::busy: return red;
    case QData_Enum::GemStates::falling1:
    case QData_Enum::GemStates::falling2: return yellow;
    case QData_Enum::GemStates::selected:
    case QData_Enum::GemStates::swaping: return cyan;
    default: return white;
  }
}

// What the gem's ailment leaves it: without red it can't fall, without green not be chosen, without blue not be
// swapped.
Color freedomOf(const Puzzle_Gem& gem) {
  return {gem.freezeFall() ? 0.f : 1, gem.freezeSelection() ? 0.f : 1, gem.freezeSwap() ? 0.f : 1};
}

// Of the first processor, as it runs now; 0 where the machine doesn't tell.
int megahertz() {
  std::ifstream file("/proc/cpuinfo");
  for (std::string line; std::getline(file, line);)
    if (line.starts_with("cpu MHz")) return std::atoi(line.c_str() + line.find(':') + 1);
  return 0;
}

}  // namespace

void Puzzle_DebugView::SwitchFps(bool value) {
  fpsShow = value;
  untilTold = 0;
  told.clear();
  if (value) aspectratio = Screen::size().x / Screen::size().y;
}

void Puzzle_DebugView::SwitchResolution() {
  constexpr int widths[] = {360, 600, 720, 768, 1080};
  selectedResolution = (selectedResolution + 1) % static_cast<int>(std::size(widths));
  int width = widths[selectedResolution];
  Screen::resize(width, static_cast<int>(aspectratio > 1 ? width * aspectratio : width / aspectratio));
}

void Puzzle_DebugView::SwitchVSync() {
  constexpr int rates[] = {0, 5, 10, 15, 24, 30, 60, 120, 144, 360};
  selectedVsync = (selectedVsync + 1) % static_cast<int>(std::size(rates));
  targetFrameRate = rates[selectedVsync];
}

void Puzzle_DebugView::tellOfPhone() {
  if (!fpsShow || (untilTold -= theClock().delta()) > 0) return;
  untilTold = 0.5f;
  Vec2 size = Screen::size();
  const auto* board = Puzzle_Grid::Instance.get();
  told = filled(
      "Device Core num = {0} at {1}\nCurrent resolution is {2} x {3} ,capped at {4}\n{5} Fps ; Job executed on {6} "
      "threads\nYour score is {7}",
      device().processors, megahertz(), size.x, size.y, targetFrameRate, rate, board ? board->jobBatches : 0,
      GameManager::data ? GameManager::data->scoreCombat : 0);
}

void Puzzle_DebugView::tellOfTouched() {
  if (touched == Puzzle_Manager::TouchStartGem) return;
  touched = Puzzle_Manager::TouchStartGem;
  if (touched && Puzzle_Manager::PuzzleDebug)
    DiveZiz::Log("Gem Infos:\nGrid position: {0} {1}\nState: {2}\nLevel: {3}\nColor: {4}", touched->GridPosition.x,
                 touched->GridPosition.y, touched->GemState, touched->Level, touched->GemColor);
}

void Puzzle_DebugView::onFrame() {
  tellOfPhone();
  tellOfTouched();
  bool animate = GemAnimations || !Puzzle_Manager::PuzzleDebug || !shows(DebugMode::gemInfos);
  if (auto* board = Puzzle_Grid::Instance.get(); board && animate != animated) {
    animated = animate;
    for (Puzzle_Gem* gem : board->AllGems)
      if (auto* animator = gem->object().get<Animator>()) animator->enabled(animate);
  }
  time += theClock().realDelta();
  ++frames;
  if (time < 0.5f) return;
  rate = roundEven(frames / time);
  time = 0;
  frames = 0;
}

void Puzzle_DebugView::write(Painter& painter, Vec2 place, const std::string& text, Color color) {
  layout.set(text, {.size = 20, .tags = false}, {});
  constexpr float unit = 0.01f;
  painter.text(layout, {unit, 0, 0, unit, place.x, place.y}, {.color = color, .outline = 0.2f});
}

void Puzzle_DebugView::draw(Painter& painter, Color) {
  auto* board = Puzzle_Grid::Instance.get();
  if (!board || board->puzzle_cases.empty()) return;
  if (fpsShow) write(painter, (board->gridOrigin + board->gridUpperRightEdge) * 0.5f, told, white);
  if (!Puzzle_Manager::PuzzleDebug) return;
  // What a gem does, what it is and where; where each cell is, and whether something lies there.
  if (shows(DebugMode::gemInfos))
    for (const Puzzle_Gem* gem : board->AllGems)
      if (!board->isWaiting(*gem)) {
        Int2 cell = gem->GridPosition;
        write(painter, gem->place() + Vec2{0, 0.36f}, nameOf(gem->GemState), colorOf(gem->GemState));
        write(painter, gem->place() - Vec2{0, 0.1f},
              filled("{0}\n{1} {2}\n{3}", gem->Level, cell.x, cell.y, gem->GemColor), freedomOf(*gem));
      }
  Vec2 corner = board->cellSize * -0.4f;
  for (int x = 0; x < board->columns(); ++x)
    for (int y = 0; y < board->rows(); ++y) {
      const Puzzle_Gem* gem = board->gemAt({x, y});
      if (debug == DebugMode::gridPositions) write(painter, board->puzzle_cases[x][y], gem ? "+" : "o", white);
      if (debug == DebugMode::Colors && gem)
        write(painter, board->puzzle_cases[x][y] + corner, nameOf(gem->GemColor), white);
    }
  // How many gems each possible move would join.
  if (shows(DebugMode::matches))
    for (auto& move : board->HelperPoints)
      if (board->has(move.cell))
        write(painter, board->puzzle_cases[move.cell.x][move.cell.y] + corner, std::to_string(move.count), cyan);
  // For a moment each match has a colour of its own: X where it crosses itself, O what the player swapped.
  if (shows(DebugMode::matches) && theClock().now() < board->lastMatched + 0.5)
    for (std::size_t i = 0; i < board->lastMatches.size(); ++i) {
      const Color colors[] = {cyan, {1, 0, 1}, yellow, red, {0, 1, 0}};
      auto& match = board->lastMatches[i];
      auto in = [](auto& places, int place) { return std::find(places.begin(), places.end(), place) != places.end(); };
      for (int place = 0; Int2 cell : match.MatchGemsPos) {
        const char* mark = in(match.IntersectionIndexes, place) ? "X" : in(match.GemsSwapped, place) ? "O" : "+";
        write(painter, board->puzzle_cases[cell.x][cell.y] - corner, mark, colors[i % std::size(colors)]);
        ++place;
      }
    }
  if (shows(DebugMode::columns))
    for (int x = 0; x < board->columns(); ++x) {
      auto& column = board->ColumnStates[x];
      const Color colors[] = {white, white, red, yellow};
      write(painter, board->puzzle_cases[x].back() + Vec2{0, board->cellSize.y * 0.6f},
            std::to_string(column.state) + " " + std::to_string(column.invalidPos), colors[column.state]);
    }
  if (shows(DebugMode::gui))
    write(painter, board->gridOrigin + Vec2{board->cellSize.x * 3, -0.1f},
          std::to_string(rate) + " Fps, combo " + std::to_string(board->comboCount) + ", speed " +
              textOf(board->moveSpeed) + "\n" + filled("Total Gem Destroyed = {0}", board->totalGemDestroyed),
          white);
}
