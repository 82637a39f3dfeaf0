// A second way to ask where the gems are: all of them are copied, other threads look each one up, and what they find is
// copied back. With `UseJobs` the board does nothing else: it stands still, and shows developers what this takes.
#include <future>

#include "engine/Numbers.h"
#include "puzzle/Puzzle_Grid.h"

using enum QData_Enum::GemStates;
using Gem = Puzzle_GemRepresentation;

Gem::Puzzle_GemRepresentation(const Puzzle_Gem& gem)
    : gridPosition(gem.GridPosition),
      position(gem.place()),
      state(gem.GemState),
      color(gem.GemColor),
      level(gem.Level),
      skillID(gem.blasonId()),
      glypheID(gem.glypheId()),
      maladieID(gem.deseaseId()),
      livePlace(gem.LifeTimePlace) {
  if (!gem.CurrentMaladie) return;
  auto& disease = *gem.CurrentMaladie;
  gemmeGuerisonType = disease.HealAction;
  effetsMaladie = disease.OnFallOnGemEffectType;
  maladieContagionColor =
      disease.EffectColorId < 0 ? gem.GemColor : static_cast<QData_Enum::GemColor>(disease.EffectColorId);
  maladieContagionID = disease.ContagionID < 0 ? disease.id : disease.ContagionID;
  fallFrozen = disease.FreezeFall;
}

Puzzle_Grid::Vec4 Puzzle_Grid::GetGridPosition(Vec2 pos, Vec2 lowerLeftCorner, Vec2 upperRightCorner,
                                               Int2 gridDimensions) {
  if (pos.x < lowerLeftCorner.x || pos.y < lowerLeftCorner.y || pos.x >= upperRightCorner.x ||
      pos.y >= upperRightCorner.y)
    return {-1, -1, -1, -1};
  Vec2 size = upperRightCorner - lowerLeftCorner, way = pos - lowerLeftCorner;
  auto columns = static_cast<float>(gridDimensions.x), rows = static_cast<float>(gridDimensions.y);
  float x = std::trunc(way.x / size.x * columns), y = std::trunc(way.y / size.y * rows);
  return {x, y, size.x / columns * (x + 0.5f), size.y / rows * (y + 0.5f)};
}

namespace {

// All of them, in shares, beside each other. Comes back when the last one is done.
template <class Job>
void forEach(std::vector<std::pair<Gem, Gem>>& gems, std::size_t share, Job job) {
  std::vector<std::future<void>> shares;
  for (std::size_t from = 0; from < gems.size(); from += share)
    shares.push_back(std::async(std::launch::async, [&, from] {
      for (std::size_t i = from; i < std::min(from + share, gems.size()); ++i) job(gems[i].first, gems[i].second);
    }));
  for (auto& one : shares) one.get();
}

}  // namespace

void Puzzle_Grid::UpdateWithJobs() {
  SyncInDatas();
  EvaluatePositions_JOB();
  ManageGemStates_JOB();
  SyncOutDatas();
}

void Puzzle_Grid::SyncInDatas() {
  gemJobStreamCache.clear();
  for (const Puzzle_Gem* gem : AllGems) {
    Int2 under{gem->GridPosition.x, gem->GridPosition.y - 1};
    auto below =
        std::find_if(AllGems.begin(), AllGems.end(), [&](auto* other) { return other->GridPosition == under; });
    bool stands = under.x >= 0 && under.y >= 0 && below != AllGems.end();
    gemJobStreamCache.emplace_back(Gem(*gem), stands ? Gem(**below) : Gem());
  }
}

void Puzzle_Grid::EvaluatePositions_JOB() {
  forEach(gemJobStreamCache, jobBatches, [this](Gem& gem, const Gem&) {
    Vec4 found = GetGridPosition(gem.position, gridOrigin, gridUpperRightEdge, gridDimension);
    if (found[0] < 0 && gem.livePlace != Gem::Place::inReviver) gem.livePlace = Gem::Place::inRecycler;
    if (found[0] < 0 || gem.livePlace == Gem::Place::inRecycler) return;
    Int2 cell{toInt(found[0]), toInt(found[1])};
    if (gem.state == falling1 && cell.y != gem.gridPosition.y) gem.state = falling2;
    if (gem.state != swaping) gem.gridPosition = cell;
    gem.newGridPosition = found;
    gem.livePlace = Gem::Place::inGrid;
  });
}

void Puzzle_Grid::ManageGemStates_JOB() {
  forEach(gemJobStreamCache, jobBatches, [this](Gem& gem, const Gem& below) {
    bool onBoard = gem.livePlace == Gem::Place::inGrid;
    Vec2 centre = gridOrigin + Vec2{gem.newGridPosition[2], gem.newGridPosition[3]};
    if (onBoard && gem.state == falling2 && gem.position.y <= centre.y) {
      gem.position = centre;
      gem.state = idle;
      gem.attributes.guerrirGem =
          gem.maladieID >= 0 && gem.gemmeGuerisonType == QData_Enum::MaladieGemmeGuerisonType::onFall;
    }
    // The rest is for those that come from above.
    if (onBoard || gem.state == selected || !has({gem.gridPosition.x, 0})) return;
    bool ground = below.gridPosition.x >= 0 && !below.isFalling();
    if (ground && gem.state == falling1) gem.state = falling2;
    if (!ground && gem.state == idle && !gem.fallFrozen) gem.state = falling1;
  });
}

void Puzzle_Grid::SyncOutDatas() {
  for (std::size_t i = 0; i < gemJobStreamCache.size(); ++i) {
    Puzzle_Gem& gem = *AllGems[i];
    const Gem& found = gemJobStreamCache[i].first;
    const auto& change = found.attributes;
    if (found.livePlace == Gem::Place::inRecycler || change.detruireGem) {
      if (!isWaiting(gem)) gem.DestroyImmediate();
      continue;
    }
    if (auto* look = GetGemColorInColorList(gem); look && change.changerLevel)
      gem.ChangeGemLevel(*change.changerLevel, look, false);
    if (change.changerCouleur) SetGemColor(gem, *change.changerCouleur, 1);
    if (change.rendreMalade) SetMaladieOnSpecificGem(&gem, *change.rendreMalade);
    gem.GemState = change.changerEtat.value_or(found.state);
    gem.GridPosition = found.gridPosition;
    gem.place(found.position);
    put(gem, found.livePlace);
    if (change.guerrirGem) gem.TryHeal([this, &gem] { DestroyAGem(&gem); }, false);
  }
}
