#include "engine/Clock.h"

#include <chrono>

DateTime Clock::utc() const {
  if (calendar) return *calendar;
  auto since = std::chrono::system_clock::now().time_since_epoch();
  DateTime now = DateTime::ofUnix(0);
  now.ticks += std::chrono::duration_cast<std::chrono::nanoseconds>(since).count() / 100;
  return now;
}

DateTime Clock::local() const { return utc().toLocal(); }

void Clock::advance(double seconds) {
  realStep = static_cast<float>(seconds);
  step = realStep * scale;
  realTotal += seconds;
  total += seconds * scale;
  ++frames;
  if (calendar) calendar->ticks += static_cast<std::int64_t>(seconds * 10000000);
}

void Clock::set(DateTime utc) { calendar = utc; }

Clock& theClock() {
  static Clock clock;
  return clock;
}
