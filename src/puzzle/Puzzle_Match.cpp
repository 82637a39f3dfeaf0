#include "puzzle/Puzzle_Match.h"

#include "engine/Text.h"

std::string Puzzle_Match::MatchID() const {
  std::string cells;
  for (Int2 cell : MatchGemsPos) cells += filled("({0}, {1})", cell.x, cell.y);
  return cells;
}

void Puzzle_Match::ResetMatch() {
  MatchGemsPos.clear();
  GemsSwapped.clear();
  IntersectionIndexes.clear();
  matchType = multiDimensionnal;
}

void Puzzle_Match::Add(Int2 cell, const std::pair<Int2, Int2>& swapCouple) {
  auto known = std::find(MatchGemsPos.begin(), MatchGemsPos.end(), cell);
  if (known != MatchGemsPos.end()) return IntersectionIndexes.push_back(static_cast<int>(known - MatchGemsPos.begin()));
  if (cell == swapCouple.first || cell == swapCouple.second)
    GemsSwapped.push_back(static_cast<int>(MatchGemsPos.size()));
  MatchGemsPos.push_back(cell);
  if (MatchGemsPos.size() < 3) return;
  auto alike = [&](int Int2::*part) {
    return std::all_of(MatchGemsPos.begin(), MatchGemsPos.end(), [&](Int2 one) { return one.*part == cell.*part; });
  };
  matchType = alike(&Int2::x) ? inColumn : alike(&Int2::y) ? inLine : multiDimensionnal;
}

Puzzle_Match& Puzzle_MatchBatch::next() {
  if (used == records.size()) records.emplace_back();
  records[used].ResetMatch();
  return records[used];
}

void Puzzle_MatchBatch::Push(const std::pair<Int2, Int2>& swapCouple) {
  const Puzzle_Match& fresh = records[used];
  for (Int2 cell : fresh.MatchGemsPos)
    for (std::size_t i = 0; i < used; ++i)
      if (records[i].holds(cell)) {
        for (Int2 one : fresh.MatchGemsPos) records[i].Add(one, swapCouple);
        return;
      }
  ++used;
}
