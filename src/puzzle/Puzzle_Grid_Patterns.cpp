// How a break spreads over the board; bonuses that last a while; and what scripted fights forbid.
#include "core/SuperRandom.h"
#include "puzzle/Puzzle_Grid.h"

using QData_Enum::BonusGridType;
using QData_Enum::TypeEtatStaticPuzzle;

void Puzzle_Grid::ApplyGridbonus(BonusGridType type, float time, const Ptr<QData_Aptitude>& aptitude) {
  if (GridState != 0 || CheckStatisEffect(TypeEtatStaticPuzzle::No_gridBonus) || (time <= 0 && !aptitude)) return;
  if (type == BonusGridType::BoostHelpMatch) return Concentration(time, true);
  bonusBuffer.push_back({type, time, {aptitude ? aptitude->scoreMultiplier : 0}});
}

void Puzzle_Grid::Concentration(float time, bool multiMatch) {
  if (time <= 0) return;
  activeMultiMatchesView = multiMatch;
  showHelperChrono = ShowHelperDelay;
  bonusBuffer.push_back({BonusGridType::BoostHelpMatch, time});
}

bool Puzzle_Grid::CheckGridBonus(BonusGridType type) const {
  return std::any_of(BonusGrille.begin(), BonusGrille.end(), [&](auto& bonus) { return bonus.BonusType == type; });
}

void Puzzle_Grid::AddStatisEffect(TypeEtatStaticPuzzle effect) {
  if (_statisEffects == nullptr) _statisEffects = {};
  if (!_statisEffects.contains(effect)) _statisEffects.add(effect);
}
void Puzzle_Grid::RemoveStatisEffect(TypeEtatStaticPuzzle effect) {
  if (_statisEffects != nullptr) _statisEffects.remove(effect);
}
bool Puzzle_Grid::CheckStatisEffect(TypeEtatStaticPuzzle effect) const {
  return _statisEffects != nullptr && _statisEffects.contains(effect);
}

void Puzzle_Grid::Liberation(int count) {
  for (Puzzle_Gem* gem : AllGems)
    if (count > 0 && isAvailable(*gem) && gem->CurrentMaladie) {
      gem->TryHeal(nullptr, true);
      --count;
    }
}

Task<> Puzzle_Grid::ApplyPattern(Puzzle_Gem* source, Ptr<Data_PatternPuzzle> pattern, int comboLevel,
                                 Ptr<Data_MaladieGem> disease, Gems spared) {
  if (!pattern || !source) co_return;
  if (pattern->shakeCamera)
    ShakeCamera(pattern->cameraShakeParameters);
  else if (source->Level >= 4)
    ShakeCamera({0.12f, source->Level == 4 ? 0.12f : 0.25f, 0.1f, 1});
  if (pattern->slowMotion) SlowMotionGems(pattern->slowMotionParameters);

  bool sequential = pattern->patternDestructionType == QData_Enum::PatternDestructionType::sequential;
  auto hit = [&](Int2 cell) {
    Puzzle_Gem* gem = gemAt(cell);
    if (!gem || !gem->isIdle() || gem == source || std::find(spared.begin(), spared.end(), gem) != spared.end())
      return false;
    if (disease)
      gem->SetMaladie(disease, 0, nullptr);
    else
      DestroyAGem(gem, true, comboLevel);
    return true;
  };
  Int2 from = source->GridPosition;
  if (pattern->sameColor) {
    auto color = source->GemColor;
    for (int draws = 0, found = 0; draws <= 500 && found < 6; ++draws) {
      Int2 cell{SuperRandom::Next(0, columns()), SuperRandom::Next(0, rows())};
      if (sequential) co_await seconds(pattern->destructionDelay);
      const Puzzle_Gem* gem = gemAt(cell);
      found += gem && gem->GemColor == color && hit(cell);
    }
    co_return;
  }
  std::vector<Int2> cells;
  if (pattern->allColumn)
    for (int y = 0; y < rows(); ++y) cells.emplace_back(from.x, y);
  if (pattern->allLine)
    for (int x = 0; x < columns(); ++x) cells.emplace_back(x, from.y);
  if (cells.empty())
    for (Int2 cell : pattern->affectedCases) {
      bool relative = pattern->patternType == QData_Enum::PatternTypes::relative;
      if (relative) cell = {from.x + cell.x, from.y + cell.y};
      if (has(cell)) cells.push_back(cell);
    }
  for (Int2 cell : cells) {
    if (sequential) co_await seconds(pattern->destructionDelay);
    hit(cell);
  }
}

// A blast always starts in the middle of the board.
Task<> Puzzle_Grid::DestroyWithGlyphePattern(Ptr<Data_PatternPuzzle> pattern) {
  Int2 middle{(columns() - 1) / 2, (rows() - 1) / 2};
  if (!pattern) co_return;
  co_await until([&] { return gemAt(middle) != nullptr; });
  ApplyPattern(gemAt(middle), pattern, 0, nullptr, {});
}

Task<> Puzzle_Grid::DestroyAllGemSilent(Cancel cancel, std::function<bool(const Puzzle_Gem&)> test) {
  for (Puzzle_Gem* gem : AllGems) {
    Int2 cell = gem->GridPosition;
    if (isWaiting(*gem) || isReviving(*gem) || !has({cell.x, 0}) || !test(*gem)) continue;
    const ColumnState& column = ColumnStates[cell.x];
    if (column.state == ColumnState::held) continue;
    if (column.state == ColumnState::moving)
      co_await until([&] { return column.state == ColumnState::settled || cancel.cancelled(); });
    if (cancel.cancelled()) co_return;
    if (isWaiting(*gem) || !test(*gem)) continue;  // It has broken meanwhile.
    DestroyAGem(gem, false, -1, true);
  }
}
