/*
 * Measures elapsed time for Stopwatch and does the calendar arithmetic for Date. A Date is one
 * number, the milliseconds since the year 1, and UnixBegin shifts it to and from the Unix time
 * that the system and std::chrono use. Year, month and day go through CalendarDay, while the
 * weekday and time of day come straight from divisions and remainders. Text leaves out the
 * milliseconds, so Parse returns a whole second.
 */
#include "engine/device/clock.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <ctime>
#include <stdexcept>

namespace engine {
namespace {

using namespace std::chrono;

constexpr int64_t DayLength = 86'400'000;  // ms

// Rounds down instead of towards zero: 1 ms before 1970 is day -1, 31 December 1969, and not 1
// January 1970.
year_month_day CalendarDay(const Date& date) {
  return floor<days>(sys_time<milliseconds>(milliseconds(date.ToUnix())));
}
// The count starts at an arbitrary point, so only the difference between two results has a
// meaning.
int64_t SteadyNanoseconds() {
#ifdef CLOCK_BOOTTIME
  constexpr clockid_t Clock = CLOCK_BOOTTIME;  // goes on while a phone sleeps
#else
  constexpr clockid_t Clock = CLOCK_MONOTONIC;
#endif
  timespec now{};
  clock_gettime(Clock, &now);
  return int64_t{now.tv_sec} * 1'000'000'000 + now.tv_nsec;
}

}  // namespace

void Stopwatch::Restart() {
  _start = SteadyNanoseconds();
}
double Stopwatch::Seconds() const {
  return static_cast<double>(SteadyNanoseconds() - _start) * 1e-9;
}

Date::Date(int year, int month, int day, int hour, int minute, int second) {
  const year_month_day wanted{std::chrono::year(year),
                              std::chrono::month(static_cast<unsigned>(month)),
                              std::chrono::day(static_cast<unsigned>(day))};
  const bool isTime =
      hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
  // `ok()` refuses days such as 30 February but accepts years before 1, which would make the count
  // negative. Month and day are compared as well, because the casts to unsigned lose their sign.
  if (!wanted.ok() || year < 1 || month < 1 || day < 1 || !isTime)
    throw std::out_of_range(fmt::format("there is no {:02}/{:02}/{:04} {:02}:{:02}:{:02}", month,
                                        day, year, hour, minute, second));
  const auto time = sys_days(wanted) + hours(hour) + minutes(minute) + seconds(second);
  _milliseconds = duration_cast<milliseconds>(time.time_since_epoch()).count() + UnixBegin;
}

Date Date::UtcNow() {
  return FromUnix(duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count());
}
Date Date::Now() {
  return UtcNow().ToLocal();
}

// Adds the offset to the count itself, so the result no longer marks the same moment in UTC.
// Converting it again would add the offset twice. The offset is the one valid at that date,
// including summer time.
Date Date::ToLocal() const {
  const auto second = static_cast<time_t>(std::floor(static_cast<double>(ToUnix()) / 1000));
  tm local{};
  localtime_r(&second, &local);
  return Date(_milliseconds + int64_t{local.tm_gmtoff} * 1000);
}

std::optional<Date> Date::Parse(std::string_view text) {
  int month, day, year, hour, minute, second, length = 0;
  const std::string copy(text);
  // `%n` stores how many characters were read and does not count towards the 6. Comparing it with
  // the size refuses text that goes on after the seconds.
  if (std::sscanf(copy.c_str(), "%2d/%2d/%4d %2d:%2d:%2d%n", &month, &day, &year, &hour, &minute,
                  &second, &length) != 6 ||
      static_cast<size_t>(length) != text.size())
    return std::nullopt;
  // The pattern also fits impossible dates such as "02/30/2024 00:00:00", which the constructor
  // refuses.
  try {
    return Date(year, month, day, hour, minute, second);
  } catch (const std::out_of_range&) {
    return std::nullopt;
  }
}

std::string Date::Text() const {
  return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", Month(), Day(), Year(), Hour(),
                     Minute(), Second());
}

int Date::Year() const {
  return static_cast<int>(CalendarDay(*this).year());
}
int Date::Month() const {
  return static_cast<int>(unsigned(CalendarDay(*this).month()));
}
int Date::Day() const {
  return static_cast<int>(unsigned(CalendarDay(*this).day()));
}
// Adding 1 makes Sunday 0: day 6 gives (6 + 1) % 7 = 0.
int Date::Weekday() const {
  // Day 0 was a Monday: 1 January of the year 1.
  return static_cast<int>((_milliseconds / DayLength + 1) % 7);
}
// For 17:05:09 the remainder of the day is 61'509'000 ms, which gives hour 17. The remainder of
// the hour, 309'000 ms, gives minute 5.
int Date::Hour() const {
  return static_cast<int>(_milliseconds % DayLength / 3'600'000);
}
int Date::Minute() const {
  return static_cast<int>(_milliseconds % 3'600'000 / 60'000);
}
int Date::Second() const {
  return static_cast<int>(_milliseconds % 60'000 / 1000);
}

// Stops at 0, because the calendar starts there. Such a result counts as not set.
Date Date::PlusSeconds(double seconds) const {
  return Date(std::max<int64_t>(0, _milliseconds + std::llround(seconds * 1000)));
}
double Date::SecondsSince(Date other) const {
  return static_cast<double>(_milliseconds - other._milliseconds) / 1000;
}

}  // namespace engine
