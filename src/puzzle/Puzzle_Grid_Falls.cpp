// Keeps the board full: what stands over a hole falls, what broke comes back from above, what got lost is dealt anew.
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

using enum QData_Enum::GemStates;
using GemLifeTimePlace = Puzzle_Gem::GemLifeTimePlace;

void Puzzle_Grid::put(Puzzle_Gem& gem, GemLifeTimePlace place) {
  if (gem.LifeTimePlace == place) return;
  if (isWaiting(gem)) std::erase(GemsRecycler, &gem);
  if (isReviving(gem)) std::erase(GemsReviver, &gem);
  gem.LifeTimePlace = place;
  if (isWaiting(gem)) GemsRecycler.push_back(&gem);
  if (isReviving(gem)) GemsReviver.push_back(&gem);
}

// The one that broke first.
Puzzle_Gem* Puzzle_Grid::takeRecycled() {
  if (GemsRecycler.empty()) return nullptr;
  Puzzle_Gem* gem = GemsRecycler.front();
  put(*gem, GemLifeTimePlace::inGrid);
  return gem;
}

void Puzzle_Grid::RemoveOverlaps() {
  Box board{gridOrigin, gridUpperRightEdge};
  for (Puzzle_Gem* gem : AllGems) {
    Puzzle_Gem** cell = nullptr;
    for (auto& column : allGemsInGrid)
      if (auto found = std::find(column.begin(), column.end(), gem); found != column.end()) {
        cell = &*found;
        break;
      }
    if (gem->GemState == inactive || isReviving(*gem) || isWaiting(*gem)) continue;
    Vec2 place = gem->place();
    bool outside = !board.contains(place);
    if (cell) {
      if (!outside || place.y >= puzzle_cases[0][0].y) continue;
      gem->DestroyImmediate();
      *cell = nullptr;
    } else if (!gem->isBusy() && gem->GemState != swaping)
      gem->DestroyImmediate();
  }
}

void Puzzle_Grid::EvaluateColumnState() {
  for (int x = 0; x < columns(); ++x) {
    ColumnState state;
    for (int y = 0; y < rows() && state.state == ColumnState::settled; ++y) {
      const Puzzle_Gem* gem = allGemsInGrid[x][y];
      if (!gem)
        state = {ColumnState::moving, y};
      else if (gem->isFalling())
        state = {ColumnState::moving, -1};
      else if (gem->isBusy() || gem->GemState == selected)
        state = {ColumnState::held, y};
    }
    ColumnStates[x] = state;
  }
}

void Puzzle_Grid::FallActions() {
  Box board{gridOrigin, gridUpperRightEdge};
  bool anyFalls = false;
  for (Puzzle_Gem* gem : AllGems) {
    Vec2 place = gem->place();
    bool reviving = isReviving(*gem);
    bool lost = !board.contains(place) && !isWaiting(*gem) && (!reviving || place.y < gridOrigin.y);
    if (lost || (reviving && (gem->isBusy() || gem->isIdle()))) gem->DestroyImmediate();
    anyFalls |= gem->isFalling();
  }
  if (!anyFalls) return;
  for (int x = 0; x < columns(); ++x) {
    // From below: each one stops at the latest on the one before. `rest` is the lowest place for the next.
    float rest = puzzle_cases[x][0].y, pace = 0;
    auto fall = [&](Puzzle_Gem& gem) {
      pace = gem.Fall(moveSpeed * localDeltaTime, rest, pace);
      rest = gem.place().y + cellSize.y;
    };
    for (int y = 0; y < rows(); ++y) {
      Puzzle_Gem* gem = allGemsInGrid[x][y];
      if (!gem) continue;
      if (gem->isFalling()) {
        fall(*gem);
        continue;
      }
      rest = std::max(rest, puzzle_cases[x][y].y + cellSize.y);
      pace = 0;
    }
    for (Puzzle_Gem* gem : GemsReviver)
      if (gem->GridPosition.x == x) fall(*gem);
  }
}

void Puzzle_Grid::FillFromUp() {
  for (int x = 0; x < columns(); ++x) {
    int holes = 0;
    for (int y = rows() - 1; y >= 0; --y) {
      const Puzzle_Gem* gem = allGemsInGrid[x][y];
      if (gem && (gem->isBusy() || gem->GemState == selected || gem->freezeFall())) break;
      holes += !gem;
    }
    int coming = 0;
    Vec2 above = puzzle_cases[x].back();
    for (const Puzzle_Gem* gem : GemsReviver)
      if (gem->GridPosition.x == x) {
        ++coming;
        above.y = std::max(above.y, gem->place().y);
      }
    for (; coming < holes; ++coming) {
      const Puzzle_ColorMapper* color = ShuffleGemColor();
      Puzzle_Gem* gem = color ? takeRecycled() : nullptr;
      if (!gem) return;
      above.y += 1.8f * cellSize.y;
      gem->Initialise(*color, above, false);
      gem->GridPosition = {x, -1};
      gem->GemState = falling1;
      put(*gem, GemLifeTimePlace::inReviver);
    }
  }
}

// A column that a frozen gem holds up gets its new gems in place.
void Puzzle_Grid::FillInMiddle() {
  for (int x = 0; x < columns(); ++x) {
    if (ColumnStates[x].state != ColumnState::moving) continue;
    bool frozen = false, still = true;
    for (const Puzzle_Gem* gem : allGemsInGrid[x]) {
      frozen |= gem && gem->freezeFall();
      still &= !gem || gem->isIdle();
    }
    if (!frozen || !still) continue;
    for (int y = 0; y < rows(); ++y) {
      if (allGemsInGrid[x][y]) continue;
      const Puzzle_ColorMapper* color = ShuffleGemColor({x, y});
      if (Puzzle_Gem* gem = color ? takeRecycled() : nullptr) gem->Initialise(*color, puzzle_cases[x][y], true);
    }
  }
}

void Puzzle_Grid::UpdateGems(float delta) {
  // In the Round the gems watch the hero. Afterwards their eyes shut from top to bottom.
  constexpr float shutting = 0.4f;
  watching = Puzzle_Manager::GemsWatch ? 1 : std::max(0.f, watching - delta / shutting);
  for (Puzzle_Gem* gem : AllGems) {
    gem->watches = static_cast<float>(gem->GridPosition.y) < watching * static_cast<float>(rows());
    bool asleep = gem->GemState == inactive;
    gem->UpdateGem(asleep ? 0 : delta, asleep || GridPaused ? 0 : 1);
  }
}

void Puzzle_Grid::GridForceAutoRecovery(float delta, bool ignoreGridState) {
  bool settled = std::all_of(ColumnStates.begin(), ColumnStates.end(),
                             [](auto& column) { return column.state == ColumnState::settled; });
  // What rests under the player's finger isn't stuck.
  if (Puzzle_Manager::CombosMax || Puzzle_Manager::TouchStartGem || (GridState != 0 && !ignoreGridState) || settled) {
    forceRecoveryChrono = forcedGridRecoveryDelay;
    return;
  }
  if (forceRecoveryChrono <= 0) return;
  forceRecoveryChrono -= delta;
  if (forceRecoveryChrono > 0) return;
  ReorganizeGrid();
  forceRecoveryChrono = forcedGridRecoveryDelay;
}
