// Looks for a move, shows it to who hesitates, and mixes the gems when there is none. Deals colours, too.
#include "core/DiveZiz_Log.h"
#include "core/SuperRandom.h"
#include "engine/anim/Tween.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

using QData_Enum::GemColor;

namespace {
const Int2 neighbours[] = {{-1, 0}, {0, -1}, {0, 1}, {1, 0}};
}

bool Puzzle_Grid::everyGemRests() const {
  return std::all_of(allGemsInGrid.begin(), allGemsInGrid.end(), [](auto& column) {
    return std::all_of(column.begin(), column.end(),
                       [](const Puzzle_Gem* gem) { return gem && gem->isIdle() && gem->GemFallen(); });
  });
}

void Puzzle_Grid::CheckAndShuffleGrid(bool displayHelper) {
  if (isShufflingGrid || !everyGemRests()) return;
  HelperPoints.clear();
  bool found = false;
  for (auto& column : allGemsInGrid)
    for (const Puzzle_Gem* gem : column) {
      if (gem->freezeSwap() || gem->freezeSelection()) continue;
      Int2 direction;
      int count = SimulateGemSwapForMatch(gem->GridPosition, gem->GemColor, direction);
      if (count <= 0) continue;
      found = true;
      if (displayHelper) HelperPoints.push_back({gem->GridPosition, count, direction});
    }
  if (found && GridState == 0) {
    ShowHelper(&HelperPoints, false);
    tryShuffleCount = 0;
  } else if (tryShuffleCount < 5)
    ShuffleThegrid();
  else
    ReorganizeGrid();
}

int Puzzle_Grid::SimulateGemSwapForMatch(Int2 position, GemColor color, Int2& direction) const {
  direction = {0, 0};
  for (Int2 way : neighbours) {
    Int2 cell{position.x + way.x, position.y + way.y};
    const Puzzle_Gem* partner = gemAt(cell);
    if (!partner || partner->freezeSwap()) continue;
    int column = joined(cell, color, position, {0, 1}), row = joined(cell, color, position, {1, 0});
    if ((column <= 1 && row <= 1) || !CheckMatchAt(*gemAt(position), cell)) continue;
    direction = {-way.x, -way.y};
    return std::max(column, row);
  }
  return 0;
}

// How many of this colour a gem at `position` would join along a line, both ways; the gem that leaves `origin` is gone.
int Puzzle_Grid::joined(Int2 position, GemColor color, Int2 origin, Int2 way) const {
  int count = 0;
  for (int sign : {-1, 1})
    for (Int2 cell = position;; ++count) {
      cell = {cell.x + sign * way.x, cell.y + sign * way.y};
      const Puzzle_Gem* gem = gemAt(cell);
      if (!IsMatchable(gem, color) || gem->GridPosition == origin) break;
    }
  return count;
}

void Puzzle_Grid::ShowHelper(std::vector<Move>* pointList, bool forceClear) {
  if (!forceClear && (GridState != 0 || Puzzle_Manager::CombosMax)) return;
  if (CheckStatisEffect(QData_Enum::TypeEtatStaticPuzzle::No_AutoHelper)) return;
  std::size_t shown = 0;
  if (pointList && !pointList->empty()) {
    std::sort(pointList->begin(), pointList->end(), [](auto& a, auto& b) { return a.count > b.count; });
    int most = activeMultiMatchesView ? MultiMatchCount : 0;
    for (int i = 0; i <= most && i < static_cast<int>(pointList->size()) && shown < helpersPool.size(); ++i) {
      const Move& move = (*pointList)[i];
      Object& marker = *helpersPool[shown++];
      marker.worldPosition(puzzle_cases[move.cell.x][move.cell.y]);
      marker.turn(std::atan2(-move.direction.y, -move.direction.x) * 57.29578f);
      marker.active(true);
    }
  } else
    HelperPoints.clear();
  for (; shown < helpersPool.size(); ++shown)
    if (helpersPool[shown]) helpersPool[shown]->active(false);
}

// --- Mixing ---

void Puzzle_Grid::ShuffleCommand() {
  if (isShufflingGrid) return;
  --tryShuffleCount;
  ShuffleThegrid();
}

// All gems gather in the middle and are dealt again.
Task<> Puzzle_Grid::ShuffleThegrid() {
  if (isShufflingGrid || !everyGemRests()) co_return;
  isShufflingGrid = true;
  if (shuffleAnim && GridState == 0) shuffleAnim->trigger("shuffle");  // Who has won needs no move.
  Puzzle_Manager::playSfxOnGrid(shuffleSfx, 2, 1);
  co_await endOfFrame();
  Vec2 middle = grid_bg ? grid_bg->bounds().centre() : Vec2();
  GemListCache = AllGems;
  for (Puzzle_Gem* gem : AllGems) moveToPoint(gem->object(), middle, 0.2f).ease(Ease::InBack);
  co_await seconds(0.2f);
  co_await nextFrame();
  for (auto& column : puzzle_cases)
    for (Vec2 cell : column) {
      if (GemListCache.empty()) break;
      auto drawn = GemListCache.begin() + SuperRandom::Next(0, static_cast<int>(GemListCache.size()));
      moveToPoint((*drawn)->object(), cell, 0.5f).ease(Ease::OutBounce);
      GemListCache.erase(drawn);
    }
  co_await seconds(0.5f);
  co_await nextFrame();
  DiveZiz::Log("Shuffled {0} times", ++tryShuffleCount);
  isShufflingGrid = false;
}

// Puts every gem somewhere at once, and throws out those that can't be moved. It also mends a board that never settles.
Task<> Puzzle_Grid::ReorganizeGrid() {
  if (isShufflingGrid) co_return;
  isShufflingGrid = true;
  co_await endOfFrame();
  GemListCache.clear();
  for (Puzzle_Gem* gem : AllGems)
    if (!isWaiting(*gem)) GemListCache.push_back(gem);
  while (!GemsReviver.empty()) put(*GemsReviver.back(), Puzzle_Gem::GemLifeTimePlace::inGrid);
  for (int x = 0; x < columns(); ++x) {
    for (int y = 0; y < rows() && !GemListCache.empty(); ++y) {
      // One that makes no match at once, as far as a few draws allow: this has to bring rest.
      auto drawn = GemListCache.begin();
      for (int tries = 0; tries < 12; ++tries) {
        drawn = GemListCache.begin() + SuperRandom::Next(0, static_cast<int>(GemListCache.size()));
        auto same = [&](int dx, int dy) {
          return gemAt({x - dx, y - dy}) && gemAt({x - dx, y - dy})->GemColor == (*drawn)->GemColor;
        };
        if (!(same(1, 0) && same(2, 0)) && !(same(0, 1) && same(0, 2))) break;
      }
      Puzzle_Gem* gem = *drawn;
      GemListCache.erase(drawn);
      if (isWaiting(*gem)) continue;  // It has just broken.
      gem->place(puzzle_cases[x][y]);
      gem->GridPosition = {x, y};
      allGemsInGrid[x][y] = gem;
      if (!gem->isBusy()) gem->GemState = QData_Enum::GemStates::idle;
      if (gem->freezeSelection() || gem->freezeSwap()) gem->DestroyImmediate();
    }
    co_await endOfFrame();
  }
  DiveZiz::Log("Grid reorganized");
  isShufflingGrid = false;
}

// --- Colours ---

const Puzzle_ColorMapper* Puzzle_Grid::ShuffleGemColor() const {
  return ColorList.empty() ? nullptr : ColorList[SuperRandom::Next(0, static_cast<int>(ColorList.size()))];
}

// Another colour than its neighbours', as far as a few draws allow.
const Puzzle_ColorMapper* Puzzle_Grid::ShuffleGemColor(Int2 position) const {
  const Puzzle_ColorMapper* drawn = nullptr;
  for (std::size_t tries = 0; tries < ColorList.size(); ++tries) {
    drawn = ShuffleGemColor();
    if (std::none_of(std::begin(neighbours), std::end(neighbours), [&](Int2 way) {
          const Puzzle_Gem* gem = gemAt({position.x + way.x, position.y + way.y});
          return gem && gem->GemColor == drawn->Color;
        }))
      break;
  }
  return drawn;
}

// With few colours a cascade would feed itself for ever. Past the greatest combo a gem that lands takes a colour that
// matches nothing there; what the player does himself always counts.
void Puzzle_Grid::calm(Puzzle_Gem& gem) {
  if (gem.Level > 3 || gem.Currentblason || gem.CurrentGlyphe || gem.CurrentMaladie) return;
  int first = SuperRandom::Next(0, static_cast<int>(ColorList.size()));
  for (std::size_t i = 0; i < ColorList.size() && CheckMatchAt(gem, gem.GridPosition); ++i)
    gem.ChangeColorForced(*ColorList[(first + i) % ColorList.size()], 1);
}

const Puzzle_ColorMapper* Puzzle_Grid::GetGemColorInColorList(const Puzzle_Gem& gem) const {
  auto found = std::find_if(ColorList.begin(), ColorList.end(), [&](auto* one) { return one->Color == gem.GemColor; });
  return found == ColorList.end() ? nullptr : *found;
}

void Puzzle_Grid::SetGemColor(Puzzle_Gem& gem, GemColor color, int gemLevel) {
  for (auto& look : GemColorBank)
    if (look.Color == color) {
      gem.ChangeColor(&look, gemLevel);
      return;
    }
}

void Puzzle_Grid::raiseOne(int level) {
  Puzzle_Gem* gem = drawOne([&](const Puzzle_Gem& one) { return !one.CurrentMaladie && one.Level < level; });
  if (gem)
    if (auto* color = GetGemColorInColorList(*gem)) gem->ChangeGemLevel(level, color, false);
}
