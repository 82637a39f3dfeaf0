// Counts how often a length of time has passed, also while the player is away: the refill of the energy. It runs from
// its making to its end, driven by QCore_TimeManager.
#pragma once

#include "engine/Event.h"
#include "engine/type/Record.h"

class QCore_TimeChronoIdle {
 public:
  DESCRIBED(QCore_TimeChronoIdle)

  // Without a cycle it stands still.
  QCore_TimeChronoIdle(float cycleTimeInSec = -1, int countPerCycle = 1, std::function<bool()> stopCondition = nullptr);
  QCore_TimeChronoIdle(const QCore_TimeChronoIdle&) = delete;
  QCore_TimeChronoIdle& operator=(const QCore_TimeChronoIdle&) = delete;
  ~QCore_TimeChronoIdle();

  float ElapsedTime = 0;  // In the present cycle.
  int CycleCount = 0;     // Completed, and not yet consumed.
  // Once for each completed cycle: this, and what a cycle yields.
  Event<QCore_TimeChronoIdle&, int> OnCycleCompleted;

  float CycleTime() const { return _cycleTime; }
  int CountPerCycle() const { return _countPerCycle; }
  int CummulatedCycleValue() const { return _countPerCycle * CycleCount; }

  // While the condition holds it stands at 0.
  void SetStopCondition(std::function<bool()> condition) { _stopCodition = std::move(condition); }
  void SetCycleTime(float seconds) { _cycleTime = seconds; }
  void SetCountPerCycle(int count) { _countPerCycle = count; }

  // What the completed cycles have yielded; they count no more.
  int ConsumeCycleCount();
  // Seconds until it has yielded so much, with what is not yet consumed.
  float GetRemainingTimeToReachValue(int value) const;

  // For the time manager.
  void UpdateTime(float seconds);

 private:
  float _cycleTime;
  int _countPerCycle;
  std::function<bool()> _stopCodition;
};
