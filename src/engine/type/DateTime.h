// A moment, as saves and servers write it: 100-nanosecond ticks since year 1, and whose clock it was read from.
#pragma once

#include "engine/type/Type.h"

struct DateTime {
  enum class Clock { Unspecified, Utc, Local };

  std::int64_t ticks = 0;
  Clock clock = Clock::Unspecified;

  static DateTime ofUnix(std::int64_t seconds) { return {(seconds + 62135596800) * 10000000, Clock::Utc}; }
  std::int64_t unixSeconds() const { return ticks / 10000000 - 62135596800; }
  // The same moment on the device's own clock, or on the world's. What says no clock is taken for the other one.
  DateTime toLocal() const;
  DateTime toUtc() const;
  // The one number that old saves keep: the ticks, with the kind of clock in the top two bits.
  static DateTime ofPacked(std::int64_t packed);
  std::int64_t packed() const;

  struct Fields {
    int year, month, day, hour, minute, second;
  };
  Fields fields() const;
  // The first moment of its day.
  DateTime day() const { return {ticks - ticks % 864000000000, clock}; }
  // "2026-12-22T18:47:13Z", with up to seven digits of a second where there is a fraction.
  std::string iso() const;
  static std::optional<DateTime> parse(const std::string& iso);
  auto operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }
  bool operator==(const DateTime& other) const { return ticks == other.ticks; }
};

namespace types {
struct Moment final : Plain<DateTime, NamedType> {
  std::string text(const void* p) const override { return at(p).iso(); }
  bool read(void* p, const std::string& text) const override;
};
}  // namespace types
template <>
struct TypeOf<DateTime> {
  using Is = types::Moment;
};
