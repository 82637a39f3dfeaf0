// Which gem lies where. Each frame the cells ask what lies on their centres, and the answers decide what falls.
#include "engine/Numbers.h"
#include "engine/anim/Tween.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

using enum QData_Enum::GemStates;
using QData_Enum::EffetsMaladie;

// A gem is as large as a cell, so a falling one always covers at least one centre. Where two gems cover one, the one
// that had the cell keeps it.
void Puzzle_Grid::EvaluatePositions() {
  std::fill(hits.begin(), hits.end(), nullptr);
  constexpr float seam = 1e-4f;
  for (Puzzle_Gem* gem : AllGems) {
    Vec2 cell = gem->place() - gridOrigin;
    cell = {cell.x / cellSize.x, cell.y / cellSize.y};
    if (cell.y < -0.5f || cell.y > rows() + 0.5f) continue;
    int left = toInt(std::ceil(cell.x - 1 - seam)), right = toInt(std::floor(cell.x + seam));
    int low = toInt(std::ceil(cell.y - 1 - seam)), high = toInt(std::floor(cell.y + seam));
    for (int x = std::max(left, 0); x <= std::min(right, columns() - 1); ++x)
      for (int y = std::max(low, 0); y <= std::min(high, rows() - 1); ++y) {
        Puzzle_Gem*& hit = hits[x * rows() + y];
        if (!hit || allGemsInGrid[x][y] == gem) hit = gem;
      }
  }
  for (int x = 0; x < columns(); ++x)
    for (int y = 0; y < rows(); ++y) ManageGemStates(x, y, hits[x * rows() + y]);
  reviveFalls();
}

void Puzzle_Grid::ManageGemStates(int x, int y, Puzzle_Gem* gem) {
  Puzzle_Gem*& cell = allGemsInGrid[x][y];
  if (!gem) {
    cell = nullptr;
    return;
  }
  if (isReviving(*gem)) {
    put(*gem, Puzzle_Gem::GemLifeTimePlace::inGrid);
    if (cell && cell != gem) return gem->DestroyImmediate();
  }
  int oldRow = gem->GridPosition.y, row = y;
  auto before = gem->GemState;
  cell = gem;
  bool landed = false;
  if (before == swaping)
    row = oldRow;
  else {
    gem->GridPosition = {x, y};
    Vec2 centre = puzzle_cases[x][y];
    if (before == falling2 && gem->place().y <= centre.y) {
      gem->place(centre);
      gem->GemState = idle;
      gem->Land();
      landed = true;
      if (cascade >= maxComboCount) calm(*gem);
      if (gem->CurrentMaladie && gem->CurrentMaladie->HealAction == QData_Enum::MaladieGemmeGuerisonType::onFall)
        gem->TryHeal([this, gem] { DestroyAGem(gem); }, false);
    } else if (before == falling1 && y != oldRow) {
      if (oldRow >= 0 && std::abs(y - oldRow) >= 2) return gem->DestroyImmediate();
      gem->GemState = falling2;
    } else if (before == selected && Puzzle_Manager::TouchStartGem != gem)
      gem->GemState = idle;
    else if (before == idle)
      recentre(*gem, puzzle_cases[x][y]);
  }

  if (row <= 0) return;
  Puzzle_Gem* below = gemAt({x, row - 1});
  if (below && !below->isFalling()) {
    if (gem->GemState == falling1) gem->GemState = falling2;
  } else if (gem->isIdle() && !gem->freezeFall() && (below || !isLeftBehind({x, row - 1})))
    gem->GemState = falling1;
  if (below && landed && gem->CurrentMaladie) landOn(*gem, *below);
}

// Orders that take time may end while a gem falls or is swapped, and leave it at rest between two cells.
void Puzzle_Grid::recentre(Puzzle_Gem& gem, Vec2 cell) {
  constexpr float near = 1e-3f;
  Vec2 off = gem.place() - cell;
  if ((std::abs(off.x) < near && std::abs(off.y) < near) || isTweened(gem.object())) return;
  if (off.y < near)
    gem.place(cell);
  else {
    gem.place({cell.x, gem.place().y});
    gem.GemState = falling2;
  }
}

// A gem that is being swapped still owns the cell it came from.
bool Puzzle_Grid::isLeftBehind(Int2 cell) const {
  auto owner = std::find_if(AllGems.begin(), AllGems.end(), [&](auto* gem) { return gem->GridPosition == cell; });
  return owner != AllGems.end() && (*owner)->GemState == swaping;
}

// What a sick gem does to the one it lands on.
void Puzzle_Grid::landOn(Puzzle_Gem& gem, Puzzle_Gem& below) {
  auto& disease = *gem.CurrentMaladie;
  switch (disease.OnFallOnGemEffectType) {
    case EffetsMaladie::colorChange:
      if (disease.EffectColorId < 1)
        SetGemColor(below, gem.GemColor, below.Level);
      else
        SetGemColor(below, static_cast<QData_Enum::GemColor>(disease.EffectColorId), 1);
      break;
    case EffetsMaladie::contagion:
      if (disease.ContagionID >= 0)
        SetMaladieOnSpecificGem(&below, disease.ContagionID);
      else
        below.SetMaladie(gem.CurrentMaladie, 0, nullptr);
      break;
    case EffetsMaladie::damage:
      DestroyAGem(&below);
      break;
    case EffetsMaladie::none:
      break;
  }
}

// Gems on their way into a column fall while there is room, and stop above a full one.
void Puzzle_Grid::reviveFalls() {
  for (std::size_t i = 0; i < GemsReviver.size();) {
    Puzzle_Gem* gem = GemsReviver[i];
    int x = std::abs(gem->GridPosition.x);
    if (has({x, 0})) {
      auto& column = allGemsInGrid[x];
      bool room = std::find(column.begin(), column.end(), nullptr) != column.end();
      gem->GemState = column.back() ? column.back()->GemState : falling1;
      if (!room) {
        gem->DestroyImmediate();  // It leaves this list.
        continue;
      }
    }
    ++i;
  }
}
