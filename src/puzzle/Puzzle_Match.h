// Gems of one colour in a row or a column, and what grows from runs that cross: an L, a T, a cross.
#pragma once

#include "core/records/Int4.h"

struct Puzzle_Match {
  enum MatchType { multiDimensionnal, inLine, inColumn } matchType = multiDimensionnal;
  std::vector<Int2> MatchGemsPos;
  std::vector<int> GemsSwapped;          // places in that list: cells of the player's last swap
  std::vector<int> IntersectionIndexes;  // where runs cross

  std::string MatchID() const;  // its cells, for the log
  void ResetMatch();
  void Add(Int2 cell, const std::pair<Int2, Int2>& swapCouple);
  bool holds(Int2 cell) const {
    return std::find(MatchGemsPos.begin(), MatchGemsPos.end(), cell) != MatchGemsPos.end();
  }
};

// The matches of one look at the board. Its records are used again and again.
class Puzzle_MatchBatch {
 public:
  void Clear() { used = 0; }
  // A record to fill, which counts once it is pushed.
  Puzzle_Match& next();
  // Takes in the record just filled: alone, or as part of an earlier match that it crosses.
  void Push(const std::pair<Int2, Int2>& swapCouple);
  std::size_t Count() const { return used; }
  const Puzzle_Match& operator[](std::size_t place) const { return records[place]; }

 private:
  std::vector<Puzzle_Match> records;
  std::size_t used = 0;
};
