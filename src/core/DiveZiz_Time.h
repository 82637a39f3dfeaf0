// Moments, lengths of time, and the short texts that timers show. Records and servers keep moments as Unix seconds.
#pragma once

#include "engine/Geometry.h"
#include "engine/task/Task.h"
#include "engine/type/DateTime.h"

namespace DiveZiz {

// 0 for a date that no stamp can name.
std::int64_t DateTimeToTimestamp(const DateTime& date);
// On the device's clock. `local` says that the stamp itself was counted on that clock.
DateTime TimestampToDateTime(std::int64_t timestamp, bool local);
Task<DateTime> TimestampToDateTimeAsync(std::int64_t timestamp, bool local);
// To the thousandth of a second, and left on the clock that the stamp was counted on.
DateTime Timestamp2string(double timestamp, bool local);

// How far apart two stamps are, in whole seconds (0), minutes, hours, days, weeks (4), or spans of 1,800 weeks (5).
int EcartDate(std::int64_t date1, std::int64_t date2, int optionSortie);
// From the first date to the second, in seconds (0), minutes, hours, days, weeks, months or years (6).
float DateTimeDifference(const DateTime& date1, const DateTime& date2, int timeformat, bool resultatAbsolu);

// "01h : 02m : 05s", "01m : 05s", "05s". Whole days are left out. Under a second: nothing, or "00s".
std::string ConvertSecToTime(float _second, bool canDisplayZero = false);
// "1h 2m 5s ", up to days.
std::string DelayToString(std::int64_t delay);

// Seconds since year 0 in a calendar of 30-day months.
float ConvertTimeToSecond(const DateTime& _dateTime);

// Minutes in x and seconds in y.
float ConvertVect2MinSecToSec(Vec2 vec);
Vec2 ConvertSecToVect2MinSec(float _second);

}  // namespace DiveZiz
