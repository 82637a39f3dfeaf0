#include "core/DiveZiz_Time.h"

#include "core/DiveZiz_Thread.h"

namespace DiveZiz {

namespace {

// A field of a timer: at least two digits.
std::string two(std::int64_t value) {
  std::string digits = std::to_string(std::abs(value));
  return (value < 0 ? "-" : "") + std::string(digits.size() < 2, '0') + digits;
}

}  // namespace

std::int64_t DateTimeToTimestamp(const DateTime& date) {
  DateTime utc = date.toUtc();
  return utc.ticks < 0 || utc.fields().year > 9999 ? 0 : utc.unixSeconds();
}

DateTime TimestampToDateTime(std::int64_t timestamp, bool local) {
  DateTime date = DateTime::ofUnix(timestamp);
  if (local) date.clock = DateTime::Clock::Local;
  return date.toLocal();
}

Task<DateTime> TimestampToDateTimeAsync(std::int64_t timestamp, bool local) {
  auto date = std::make_shared<DateTime>();
  Task<> read = RunOnTheMainThreadAsync([=] { *date = TimestampToDateTime(timestamp, local); });
  co_await read;
  co_return *date;
}

DateTime Timestamp2string(double timestamp, bool local) {
  DateTime date = DateTime::ofUnix(0);
  date.ticks += std::llround(timestamp * 1000) * 10000;
  if (local) date.clock = DateTime::Clock::Local;
  return date;
}

int EcartDate(std::int64_t date1, std::int64_t date2, int optionSortie) {
  static constexpr std::int64_t units[] = {1, 60, 3600, 86400, 604800, 1088640000};
  if (optionSortie < 0 || optionSortie > 5) return 0;
  return static_cast<int>(std::abs(date1 - date2) / units[optionSortie]);
}

float DateTimeDifference(const DateTime& date1, const DateTime& date2, int timeformat, bool resultatAbsolu) {
  static constexpr double day = 86400, units[] = {1, 60, 3600, day, 7 * day, 30.44 * day, 365.25 * day};
  if (timeformat < 0 || timeformat > 6) return 0;
  auto difference = static_cast<float>(static_cast<double>(date2.ticks - date1.ticks) / 10000000 / units[timeformat]);
  return resultatAbsolu ? std::abs(difference) : difference;
}

std::string ConvertSecToTime(float _second, bool canDisplayZero) {
  std::int64_t all = std::llround(static_cast<double>(_second) * 1000) / 1000;
  std::int64_t hours = all / 3600 % 24, minutes = all / 60 % 60, seconds = all % 60;
  if (hours >= 1) return two(hours) + "h : " + two(minutes) + "m : " + two(seconds) + "s";
  if (minutes >= 1) return two(minutes) + "m : " + two(seconds) + "s";
  return seconds < 1 && !canDisplayZero ? "" : two(seconds) + "s";
}

std::string DelayToString(std::int64_t delay) {
  static constexpr std::pair<int, char> units[] = {{60, 's'}, {60, 'm'}, {24, 'h'}, {30, 'j'}};
  std::string text;
  for (auto [size, letter] : units) {
    if (delay <= 0) break;
    text = std::to_string(delay % size) + letter + ' ' + text;
    delay /= size;
  }
  return text;
}

float ConvertTimeToSecond(const DateTime& _dateTime) {
  auto at = _dateTime.fields();
  return static_cast<float>(at.year * 31104000ll + at.month * 2592000 + at.day * 86400 + at.hour * 3600 +
                            at.minute * 60 + at.second);
}

float ConvertVect2MinSecToSec(Vec2 vec) { return vec.y + vec.x * 60; }

Vec2 ConvertSecToVect2MinSec(float _second) {
  return {static_cast<float>(toInt(_second) / 60), std::fmod(_second, 60.0f)};
}

}  // namespace DiveZiz
