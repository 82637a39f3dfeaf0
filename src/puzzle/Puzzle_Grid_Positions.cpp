// Which gem lies where. Each frame the cells ask what lies on their centres, and the answers decide what falls.
#include "engine/Numbers.h"
#include "engine/anim/Tween.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

using enum QData_Enum::GemStates;
using QData_Enum::EffetsMaladie;

// A gem is as large as a cell, so it always covers at least one centre. Half-way down a falling one belongs to the
// lower cell alone. Where two gems cover one centre, the one that had the cell keeps it.
void Puzzle_Grid::EvaluatePositions() {
  std::fill(hits.begin(), hits.end(), nullptr);
  constexpr float seam = 1e-4f;
  for (Puzzle_Gem* gem : AllGems) {
    Vec2 cell = gem->place() - gridOrigin;
    cell = {cell.x / cellSize.x, cell.y / cellSize.y};
    if (cell.y < -0.5f || cell.y > rows() + 0.5f) continue;
    int left = toInt(std::ceil(cell.x - 1 - seam)), right = toInt(std::floor(cell.x + seam));
    int low = toInt(std::ceil(cell.y - 1 - seam)), high = gem->isFalling() ? low : toInt(std::floor(cell.y + seam));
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
  if (isReviving(*gem)) put(*gem, Puzzle_Gem::GemLifeTimePlace::inGrid);
  cell = gem;
  if (gem->GemState == swaping) return;  // It keeps the place that it came from.
  gem->GridPosition = {x, y};
  if (gem->GemState == selected && Puzzle_Manager::TouchStartGem != gem) gem->GemState = idle;
  if (gem->isIdle()) recentre(*gem, puzzle_cases[x][y]);

  Puzzle_Gem* below = gemAt({x, y - 1});
  if (gem->isFalling()) {
    // What breaks just now bears nothing: the gem above waits, and falls on.
    bool ground = y == 0 || (below && !below->isFalling() && !below->isBreaking());
    gem->GemState = ground ? falling2 : falling1;
    constexpr float near = 1e-3f;
    if (ground && gem->place().y <= puzzle_cases[x][y].y + near) land(*gem, below);
  } else if (gem->isIdle() && !gem->freezeFall() && y > 0 && (below ? below->isFalling() : !isLeftBehind({x, y - 1})))
    gem->GemState = falling1;
}

void Puzzle_Grid::land(Puzzle_Gem& gem, Puzzle_Gem* below) {
  gem.place(puzzle_cases[gem.GridPosition.x][gem.GridPosition.y]);
  gem.GemState = idle;
  gem.Land();
  if (cascade >= maxComboCount) calm(gem);
  if (!gem.CurrentMaladie) return;
  if (gem.CurrentMaladie->HealAction == QData_Enum::MaladieGemmeGuerisonType::onFall)
    gem.TryHeal([this, &gem] { DestroyAGem(&gem); }, false);
  if (below) landOn(gem, *below);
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
    gem.GemState = falling1;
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
        SetGemColor(below, static_cast<QData_Enum::GemColor>(disease.EffectColorId), below.Level);
      break;
    case EffetsMaladie::contagion:
      if (disease.ContagionID >= 0)
        SetMaladieOnSpecificGem(&below, disease.ContagionID);
      else
        below.SetMaladie(gem.CurrentMaladie, 0, nullptr);
      break;
    case EffetsMaladie::damage: DestroyAGem(&below); break;
    case EffetsMaladie::none: break;
  }
}

// Gems on their way into a column turn back when it is full.
void Puzzle_Grid::reviveFalls() {
  for (std::size_t i = 0; i < GemsReviver.size();) {
    Puzzle_Gem* gem = GemsReviver[i];
    int x = std::abs(gem->GridPosition.x);
    if (has({x, 0})) {
      auto& column = allGemsInGrid[x];
      bool room = std::find(column.begin(), column.end(), nullptr) != column.end();
      if (!room) {
        gem->DestroyImmediate();  // It leaves this list.
        continue;
      }
    }
    ++i;
  }
}
