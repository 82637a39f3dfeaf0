#include "core/Comp_ThreadCarrier.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"

FIELDS(Comp_ThreadCarrier)

void Comp_ThreadCarrier::AddPrediction(Cancel source, std::function<bool()> condition) {
  if (condition) predictionPoolCache.push_back({std::move(source), std::move(condition)});
}

void Comp_ThreadCarrier::RemovePrediction(const Cancel& source) {
  for (auto& one : predictionPool)
    if (one.source == source) one.source.cancel();
}

void Comp_ThreadCarrier::onFrame() {
  while (!masterActionPool.empty()) {
    Action action = std::move(masterActionPool.front());
    masterActionPool.pop_front();
    if (action) guarded("a queued action", action);
  }
  std::swap(predictionPool, predictionPoolCache);
  for (auto& one : predictionPool) ask(one);
  predictionPool.clear();
  countTime();
}

void Comp_ThreadCarrier::countTime() {
  auto& game = GameManager::data;
  if (!game) return;
  // In whole seconds: after 145 hours of play a frame is too short to change a number of this kind.
  float whole = std::floor(playedSince += theClock().delta());
  game->dureePartie += whole;
  playedSince -= whole;
  game->dureeSession += theClock().delta();
  tellTime();
}

void Comp_ThreadCarrier::ask(Prediction& one) {
  if (one.source.cancelled()) return;
  bool holds = false;
  // Nobody waits for ever because a test is broken.
  if (!guarded("a condition", [&] { holds = one.condition(); }) || holds)
    one.source.cancel();
  else
    predictionPoolCache.push_back({one.source, std::move(one.condition)});  // RemovePrediction still finds it here.
}
