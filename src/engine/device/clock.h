// Real time: a stopwatch and the date. For the time of the game, see Time.
#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Measures the seconds since it was created or restarted, including those in which the device
/// slept. It is not affected when the system's clock is changed.
class Stopwatch {
 public:
  Stopwatch() { Restart(); }
  void Restart();
  double Seconds() const;

 private:
  int64_t _start;  // time of the start, ns
};

/// A date and time, exact to the millisecond. It does not store a time zone.
class Date {
 public:
  /// Creates the date 1 January of the year 1, which means "never".
  constexpr Date() = default;
  Date(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

  static Date Now();     // returns the local time
  static Date UtcNow();  // returns the time in UTC
  static Date FromUnix(int64_t milliseconds) { return Date(milliseconds + UnixBegin); }
  /// Reads a text that Text() has written. Returns none for any other text.
  static std::optional<Date> Parse(std::string_view text);

  /// Returns the date as text, for example "03/28/2024 17:05:09". The format is the same in every
  /// language.
  std::string Text() const;
  int64_t ToUnix() const { return _milliseconds - UnixBegin; }
  /// Converts from UTC to local time.
  Date ToLocal() const;

  bool IsSet() const { return _milliseconds != 0; }
  int Year() const;
  int Month() const;    // 1 to 12
  int Day() const;      // 1 to 31
  int Weekday() const;  // Sunday is 0
  int Hour() const;
  int Minute() const;
  int Second() const;

  Date PlusSeconds(double seconds) const;
  /// Returns the seconds from `other` to this date. Negative if `other` is later.
  double SecondsSince(Date other) const;
  auto operator<=>(const Date&) const = default;

 private:
  // 1 January 1970, in milliseconds since the year 1.
  static constexpr int64_t UnixBegin = 62'135'596'800'000;
  explicit constexpr Date(int64_t milliseconds) : _milliseconds(milliseconds) {}
  int64_t _milliseconds = 0;
};

}  // namespace engine
