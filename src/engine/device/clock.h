// Time outside the game: what the clock on the wall shows, and how long something took. The game's
// own time is Time.
#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Seconds since it was made or restarted, whatever the clock on the wall does.
class Stopwatch {
 public:
  Stopwatch() { Restart(); }
  void Restart();
  double Seconds() const;

 private:
  int64_t _start;  // ns
};

/// A day and a time of day, to the millisecond. It does not know its time zone; whoever made it
/// does.
class Date {
 public:
  /// Never: the first of January of the year 1.
  constexpr Date() = default;
  Date(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

  static Date Now();     // here
  static Date UtcNow();  // everywhere
  static Date FromUnix(int64_t milliseconds) { return Date(milliseconds + UnixBegin); }
  /// Reads what Text wrote; none if it is not such a text.
  static std::optional<Date> Parse(std::string_view text);

  /// "03/28/2024 17:05:09", whatever the player's language.
  std::string Text() const;
  int64_t ToUnix() const { return _milliseconds - UnixBegin; }
  /// From everywhere's time to the time here.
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
  /// Negative if the other is later.
  double SecondsSince(Date other) const;
  auto operator<=>(const Date&) const = default;

 private:
  static constexpr int64_t UnixBegin = 62'135'596'800'000;  // 1 January 1970
  explicit constexpr Date(int64_t milliseconds) : _milliseconds(milliseconds) {}
  int64_t _milliseconds = 0;
};

}  // namespace engine
