#include "engine/type/DateTime.h"

#include <cstdio>
#include <ctime>

namespace {

constexpr std::int64_t second = 10000000, dayOfTicks = 86400 * second, unixDays = 719162;  // days from year 1 to 1970
constexpr int kindBits = 62;

// Days since 1970 of a date in the calendar of today, and back (the well-known arithmetic on 400-year rounds).
std::int64_t daysOf(std::int64_t year, int month, int day) {
  year -= month <= 2;
  std::int64_t era = (year >= 0 ? year : year - 399) / 400, inEra = year - era * 400;
  std::int64_t inYear = (153 * (month + (month > 2 ? -3 : 9)) + 2) / 5 + day - 1;
  return era * 146097 + inEra * 365 + inEra / 4 - inEra / 100 + inYear - 719468;
}

struct Date {
  std::int64_t year;
  int month, day;
};

Date dateOf(std::int64_t days) {
  days += 719468;
  std::int64_t era = (days >= 0 ? days : days - 146096) / 146097, inEra = days - era * 146097;
  std::int64_t years = (inEra - inEra / 1460 + inEra / 36524 - inEra / 146096) / 365;
  std::int64_t inYear = inEra - (365 * years + years / 4 - years / 100), part = (5 * inYear + 2) / 153;
  int month = static_cast<int>(part < 10 ? part + 3 : part - 9);
  return {years + era * 400 + (month <= 2), month, static_cast<int>(inYear - (153 * part + 2) / 5 + 1)};
}

// How far the device's clock is ahead of the world's, at this moment of the world's.
std::int64_t offsetAt(std::time_t utc) {
  std::tm local{};
  localtime_r(&utc, &local);
  return local.tm_gmtoff;
}

// The same, at this moment of the device's own clock.
std::int64_t offsetAtLocal(std::int64_t local) {
  std::int64_t guess = offsetAt(local - offsetAt(local));
  return offsetAt(local - guess);
}

}  // namespace

DateTime DateTime::toLocal() const {
  if (clock == Clock::Local) return *this;
  return {ticks + offsetAt(unixSeconds()) * second, Clock::Local};
}

DateTime DateTime::toUtc() const {
  if (clock == Clock::Utc) return *this;
  return {ticks - offsetAtLocal(unixSeconds()) * second, Clock::Utc};
}

DateTime DateTime::ofPacked(std::int64_t packed) {
  auto bits = static_cast<std::uint64_t>(packed);
  DateTime moment{static_cast<std::int64_t>(bits & ((1ull << kindBits) - 1))};
  switch (bits >> kindBits) {
    case 0: return moment;
    case 1: return moment.clock = Clock::Utc, moment;
    default: return moment.clock = Clock::Utc, moment.toLocal();
  }
}

std::int64_t DateTime::packed() const {
  std::uint64_t kind = clock == Clock::Local ? 2 : clock == Clock::Utc ? 1 : 0;
  return static_cast<std::int64_t>(static_cast<std::uint64_t>(clock == Clock::Local ? toUtc().ticks : ticks) |
                                   kind << kindBits);
}

DateTime::Fields DateTime::fields() const {
  Date date = dateOf(ticks / dayOfTicks - unixDays);
  int seconds = static_cast<int>(ticks % dayOfTicks / second);
  return {static_cast<int>(date.year), date.month, date.day, seconds / 3600, seconds / 60 % 60, seconds % 60};
}

std::string DateTime::iso() const {
  Fields at = fields();
  std::int64_t fraction = ticks % second;
  char text[64];
  int size = std::snprintf(text, sizeof text, "%04d-%02d-%02dT%02d:%02d:%02d", at.year, at.month, at.day, at.hour,
                           at.minute, at.second);
  if (fraction) {
    size += std::snprintf(text + size, sizeof text - size, ".%07d", static_cast<int>(fraction));
    while (text[size - 1] == '0') --size;
  }
  std::string result(text, size);
  if (clock == Clock::Utc) result += 'Z';
  if (clock == Clock::Local) {
    int offset = static_cast<int>(offsetAtLocal(unixSeconds())), size = std::abs(offset);
    std::snprintf(text, sizeof text, "%c%02d:%02d", offset < 0 ? '-' : '+', size / 3600, size / 60 % 60);
    result += text;
  }
  return result;
}

std::optional<DateTime> DateTime::parse(const std::string& iso) {
  int year, month, day, hour = 0, minute = 0, seconds = 0, read = 0;
  if (std::sscanf(iso.c_str(), "%4d-%2d-%2d%n", &year, &month, &day, &read) < 3) return std::nullopt;
  if (month < 1 || month > 12 || day < 1 || day > 31 || year < 1) return std::nullopt;
  const char* rest = iso.c_str() + read;
  if (*rest == 'T' || *rest == ' ') {
    if (std::sscanf(rest + 1, "%2d:%2d%n", &hour, &minute, &read) < 2) return std::nullopt;
    rest += 1 + read;
    if (*rest == ':' && std::sscanf(rest, ":%2d%n", &seconds, &read) == 1) rest += read;
  }
  if (hour > 24 || minute > 59 || seconds > 60 || hour < 0 || minute < 0 || seconds < 0) return std::nullopt;
  DateTime result{(daysOf(year, month, day) + unixDays) * dayOfTicks + (hour * 3600 + minute * 60 + seconds) * second};
  if (*rest == '.')
    for (std::int64_t unit = second / 10; *++rest >= '0' && *rest <= '9'; unit /= 10)
      result.ticks += (*rest - '0') * unit;
  if (*rest == 'Z') return result.clock = Clock::Utc, result;
  char sign;
  if (std::sscanf(rest, "%c%2d:%2d", &sign, &hour, &minute) == 3 && (sign == '+' || sign == '-')) {
    result.ticks -= (sign == '-' ? -1 : 1) * (hour * 3600 + minute * 60) * second;
    result.clock = Clock::Utc;
  }
  return result;
}

bool types::Moment::read(void* p, const std::string& text) const {
  auto moment = DateTime::parse(text);
  if (moment) at(p) = *moment;
  return moment.has_value();
}
