#include "core/QCore_TimeChronoIdle.h"

#include "core/QCore_TimeManager.h"
#include "engine/Numbers.h"

// The rest is set by its owner.
FIELDS(QCore_TimeChronoIdle, ElapsedTime)

QCore_TimeChronoIdle::QCore_TimeChronoIdle(float cycleTimeInSec, int countPerCycle, std::function<bool()> stopCondition)
    : _cycleTime(cycleTimeInSec), _countPerCycle(countPerCycle), _stopCodition(std::move(stopCondition)) {
  QCore_TimeManager::SubscribeChronoIdle(this);
}

QCore_TimeChronoIdle::~QCore_TimeChronoIdle() { QCore_TimeManager::UnsubscribeChronoIdle(this); }

int QCore_TimeChronoIdle::ConsumeCycleCount() {
  int yield = CummulatedCycleValue();
  CycleCount = 0;
  return yield;
}

float QCore_TimeChronoIdle::GetRemainingTimeToReachValue(int value) const {
  if (value <= 0) return 0;
  float needed = _cycleTime * (static_cast<float>(value) / static_cast<float>(_countPerCycle));
  float done = ElapsedTime + _cycleTime * static_cast<float>(CycleCount);
  return std::clamp(needed - done, 0.0f, std::max(0.0f, needed));
}

void QCore_TimeChronoIdle::UpdateTime(float seconds) {
  if (_stopCodition && _stopCodition()) {
    ElapsedTime = 0;
    return;
  }
  if (_cycleTime <= 0) return;
  ElapsedTime += seconds;
  int cycles = toInt(ElapsedTime / _cycleTime);
  // The listeners may change the cycle; what is left belongs to the one that ran.
  float rest = std::fmod(ElapsedTime, _cycleTime);
  for (; cycles > 0; --cycles) {
    ++CycleCount;
    OnCycleCompleted(*this, _countPerCycle);
  }
  ElapsedTime = rest;
}
