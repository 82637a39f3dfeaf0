// Finds runs of three or more, puts crossing ones together, and decides which gem rises and which break.
#include "core/DiveZiz_Log.h"
#include "engine/Clock.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

void Puzzle_Grid::CheckgridMatches() {
  if (CheckStatisEffect(QData_Enum::TypeEtatStaticPuzzle::No_Match)) return;
  // Sick gems that no match cures can surround a cell so that whatever falls in breaks at once. Then there is a pause,
  // in which the player goes first.
  if (cascade >= 2 * maxComboCount) return;
  matchesContainer.Clear();
  for (int y = 0; y < rows(); ++y) {
    GemListCache.clear();
    for (int x = 0; x < columns(); ++x) GemListCache.push_back(allGemsInGrid[x][y]);
    MatchChecker(GemListCache);
  }
  for (int x = 0; x < columns(); ++x) MatchChecker(allGemsInGrid[x]);
  bool resolved = false;
  for (std::size_t i = 0; i < matchesContainer.Count(); ++i) {
    if (!ProcessMatch(matchesContainer[i])) continue;
    if (!std::exchange(resolved, true)) lastMatches.clear();
    if (!Puzzle_Manager::PuzzleDebug) continue;
    DiveZiz::Log("Match {0} breaks", matchesContainer[i].MatchID());
    lastMatches.push_back(matchesContainer[i]);
    lastMatched = theClock().now();
  }
  if (resolved)
    advanceCombo();
  else if (cascade > 0 && everyGemRests())
    cascade = 0;
}

// A hole doesn't end a run: the gems on both its sides wait together until it is filled.
void Puzzle_Grid::MatchChecker(const Gems& line) {
  int size = static_cast<int>(line.size()), start = 0;
  while (start < size && !line[start]) ++start;
  if (start == size) return;
  auto color = line[start]->GemColor;
  int end = start;
  bool rejected = false;
  for (int i = start; i < size; ++i) {
    if (!line[i])
      start = end;
    else if (line[i]->GemColor == color)
      end = i;
    else {
      if (end - start >= 2) rejected = !addRun(line, start, end);
      color = line[i]->GemColor;
      start = end = i;
    }
  }
  if (end - start >= 2 && !rejected) addRun(line, start, end);
}

// Only gems at rest on firm ground count, or none of the run does.
bool Puzzle_Grid::addRun(const Gems& line, int start, int end) {
  Puzzle_Match& run = matchesContainer.next();
  for (int i = start; i <= end; ++i) {
    const Puzzle_Gem* gem = line[i];
    if (!gem || !gem->isIdle() || !has(gem->GridPosition) ||
        !ColumnStates[gem->GridPosition.x].firm(gem->GridPosition.y))
      return false;
    run.Add(gem->GridPosition, lastSwappedGemCouple);
  }
  matchesContainer.Push(lastSwappedGemCouple);
  return true;
}

bool Puzzle_Grid::ProcessMatch(const Puzzle_Match& match) {
  if (match.MatchGemsPos.size() < 3) return false;
  int healthy = 0;
  bool reacts = false;
  for (Int2 cell : match.MatchGemsPos) {
    const Puzzle_Gem* gem = gemAt(cell);
    if (!gem || !gem->isIdle() || !gem->GemFallen()) return false;
    auto& disease = gem->CurrentMaladie;
    healthy += !disease || !disease->disturbSpecialGemFormation;
    reacts |= gem->reactsToMatch();
  }
  if (!reacts) return false;  // Or sick gems would be a new combo in each frame.
  auto in = [](const std::vector<int>& places, int place) {
    return std::find(places.begin(), places.end(), place) != places.end();
  };
  int last = static_cast<int>(match.MatchGemsPos.size()) - 1;
  const Puzzle_Gem* risen = nullptr;
  for (int i = 0; i <= last; ++i) {
    Puzzle_Gem* gem = gemAt(match.MatchGemsPos[i]);
    bool chosen = match.matchType == Puzzle_Match::multiDimensionnal ? in(match.IntersectionIndexes, i)
                  : match.GemsSwapped.empty()                        ? i == last
                                                                     : in(match.GemsSwapped, i);
    if (chosen && healthy > 3 && gem->Level < healthy) {
      LevelUpAGem(gem, healthy);
      if (gem->isBusy() && !gem->isBreaking()) risen = gem;
    } else
      DestroyAGem(gem);
  }
  if (risen)
    for (Int2 cell : match.MatchGemsPos)
      if (Puzzle_Gem* gem = gemAt(cell); gem->isBreaking() && gem->Level < 4) gem->SlideInto(*risen);
  return true;
}

bool Puzzle_Grid::IsMatchable(const Puzzle_Gem* gem, QData_Enum::GemColor color) const {
  return gem && gem->GemColor == color && gem->isIdle();
}

// Whether the gem would complete three of its colour here, and something would come of it. It is no neighbour of its
// own.
bool Puzzle_Grid::CheckMatchAt(const Puzzle_Gem& gem, Int2 position) const {
  if (!has(position)) return false;
  auto matches = [&](int dx, int dy) {
    int count = 0;
    bool reacts = gem.reactsToMatch();
    for (int way : {-1, 1})
      for (int step = 1;; ++step) {
        const Puzzle_Gem* other = gemAt({position.x + way * step * dx, position.y + way * step * dy});
        if (other == &gem || !IsMatchable(other, gem.GemColor)) break;
        reacts |= other->reactsToMatch();
        ++count;
      }
    return count >= 2 && reacts;
  };
  return matches(1, 0) || matches(0, 1);
}
