#include "puzzle/Puzzle_DebugView.h"

#include "engine/Clock.h"
#include "engine/Loop.h"
#include "engine/Numbers.h"
#include "engine/draw/Screen.h"
#include "engine/object/Call.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

FIELDS(Puzzle_DebugView, debug)
ACTIONS(Puzzle_DebugView, SwitchResolution, SwitchVSync)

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

}  // namespace

void Puzzle_DebugView::SwitchResolution() {
  constexpr int widths[] = {360, 600, 720, 768, 1080};
  selectedResolution = (selectedResolution + 1) % static_cast<int>(std::size(widths));
  int width = widths[selectedResolution];
  Screen::resize(width, width * 16 / 9);
}

void Puzzle_DebugView::SwitchVSync() {
  constexpr int rates[] = {0, 5, 10, 15, 24, 30, 60, 120, 144, 360};
  selectedVsync = (selectedVsync + 1) % static_cast<int>(std::size(rates));
  targetFrameRate = rates[selectedVsync];
}

void Puzzle_DebugView::onFrame() {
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
  if (!board || !Puzzle_Manager::PuzzleDebug || board->puzzle_cases.empty()) return;
  // Where a gem is and what it does; where each cell is, and whether something lies there.
  if (shows(DebugMode::gemInfos))
    for (const Puzzle_Gem* gem : board->AllGems)
      if (!board->isWaiting(*gem)) {
        Int2 cell = gem->GridPosition;
        write(painter, gem->place(),
              std::to_string(cell.x) + " " + std::to_string(cell.y) + "\n" + nameOf(gem->GemState) + "\n" +
                  std::to_string(gem->Level),
              colorOf(gem->GemState));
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
              textOf(board->moveSpeed),
          white);
}
