// Runs what was handed over with DiveZiz::RunOnTheMainThreadAsync, once a frame, and asks the tests of those who wait.
// It also counts how long the player plays.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/type/Value.h"

class Comp_ThreadCarrier final : public QMonoSingleton<Comp_ThreadCarrier> {
 public:
  DESCRIBED(Comp_ThreadCarrier, Component)

  // Oldest first. What an action adds runs in the same turn.
  std::deque<Action> masterActionPool;

  // Cancels the source when the condition holds. One whose source is cancelled already is asked no more.
  void AddPrediction(Cancel source, std::function<bool()> condition);

  // Cancels the source without its test. Only tests can: between frames none is being asked.
  void RemovePrediction(const Cancel& source);

  void onFrame() override;

 private:
  struct Prediction {
    Cancel source;
    std::function<bool()> condition;
  };
  void ask(Prediction& one);
  void countTime();
  void tellTime();  // to the counters of QAnalytic_Manager

  std::vector<Prediction> predictionPoolCache, predictionPool;  // those to ask next; those being asked
  float playedSince = 0;                                        // the last whole second
};
