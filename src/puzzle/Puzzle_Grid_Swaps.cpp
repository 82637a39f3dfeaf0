// What the player's finger does: it selects a gem, drags it onto its neighbour, or taps a special one.
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

using enum QData_Enum::GemStates;

void Puzzle_Grid::ScanInputs() {
  using namespace Puzzle_Manager;
  Puzzle_Gem *start = TouchStartGem.get(), *now = TouchGem.get();
  if (!start) {
    if (TouchEndGem) {
      Puzzle_Gem* tapped = TouchStartGemCache.get();
      bool tap = tapped && TouchEndGem == tapped && !HaveSwapped && tapped->GemState != swaping;
      TouchStartGemCache = nullptr;
      if (tap && !tapped->isBusy() && (tapped->Level > 3 || tapped->blasonId() > 0)) {
        cascade = 0;
        DestroyAGem(tapped);
      }
      ResetInputs();
    } else if (now)
      ResetInputs();
    return;
  }
  if (start->isIdle() && !start->freezeSelection()) {
    start->GemTap([this, start] { DestroyAGem(start); });
    start->GemState = selected;
    if (!isManualShowHelper) ShowHelper(nullptr, false);  // The player has an idea of his own.
    return;
  }
  if (!now || now == start || !now->isIdle() || start->GemState != selected) return;
  Int2 from = start->GridPosition, to = now->GridPosition;
  if (std::abs(from.x - to.x) + std::abs(from.y - to.y) != 1) return;
  if (now->freezeSwap()) {
    now->RefuseSwap();
    return ResetInputs();
  }
  if (start->freezeSwap() || !start->GemFallen() || !now->GemFallen()) return;

  // While its column moves the neighbour may be gone in a moment: the swipe waits.
  if (!ColumnStates[to.x].firm(to.y) && to.x != from.x) return;
  TrySwap(start, now);
  ResetInputs();
}

Task<> Puzzle_Grid::TrySwap(Puzzle_Gem* A, Puzzle_Gem* B) {
  lastSwappedGemCouple = {{-1, -1}, {-1, -1}};
  if (!A || !B || CheckStatisEffect(QData_Enum::TypeEtatStaticPuzzle::No_Match)) co_return;
  A->playSwap();
  if (fuse(*A, *B)) {
    cascade = 0;
    co_return;
  }
  A->GemState = B->GemState = swaping;

  // A gem may be taken off the board on its way, or fall ill: then it is no longer ours.
  auto letGo = [&] {
    for (Puzzle_Gem* gem : {A, B})
      if (gem->GemState == swaping) gem->GemState = idle;
  };
  auto matches = [&] { return CheckMatchAt(*A, B->GridPosition) || CheckMatchAt(*B, A->GridPosition); };
  // Gems that won't match see it coming: they turn back after a third of the way.
  bool refused = !matches();
  auto cross = SwapCache.insert(SwapCache.end(), {A, B});
  if (refused) cross->way = cross->pace = 1 / 3.f;
  while (!cross->ended) co_await endOfFrame();
  if (A->GemState == swaping && B->GemState == swaping && (refused || !matches())) {
    A->playRefusal();
    cross->way = 0;
    cross->ended = false;
    refused = true;
    while (!cross->ended) co_await endOfFrame();
  }
  SwapCache.erase(cross);
  bool stands = !refused && A->GemState == swaping && B->GemState == swaping;
  letGo();
  if (!stands) co_return;
  lastSwappedGemCouple = {B->GridPosition, A->GridPosition};
  ShowHelper(nullptr, false);
  Puzzle_Manager::OnGemSwapFunction(1);
  Puzzle_Manager::HaveSwapped = true;
  cascade = 0;
}

void Puzzle_Grid::SwapActions() {
  if (SwapCache.empty()) return PreventUnfinnishedSwaps();
  auto moveTowards = [&](Puzzle_Gem& gem, Vec2 target, float step) {
    Vec2 way = target - gem.place();
    bool arrives = way.length() <= step;
    gem.place(gem.place() + (arrives ? way : way * (step / way.length())));
    return arrives;
  };
  for (Swap& swap : SwapCache) {
    if (swap.ended) continue;
    Int2 a = swap.A->GridPosition, b = swap.B->GridPosition;
    swap.ended = swap.A->GemState != swaping || swap.B->GemState != swaping || !has(a) || !has(b);
    if (swap.ended) continue;
    Vec2 from = puzzle_cases[a.x][a.y], to = puzzle_cases[b.x][b.y];
    float step = localDeltaTime * moveSpeed * swap.pace;
    swap.ended =
        moveTowards(*swap.A, lerp(from, to, swap.way), step) | moveTowards(*swap.B, lerp(to, from, swap.way), step);
  }
}

void Puzzle_Grid::PreventUnfinnishedSwaps() {
  for (Puzzle_Gem* gem : AllGems) {
    if (gem->GemState != swaping) continue;
    Int2 cell = gem->GridPosition;
    if (!has(cell))
      gem->DestroyImmediate();
    else {
      gem->place(puzzle_cases[cell.x][cell.y]);
      gem->GemState = idle;
    }
  }
}
