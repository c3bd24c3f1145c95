// What happened, line by line. A race that leaves no error line has run clean; the program's report
// counts them.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include <fmt/core.h>

namespace engine {

enum class LogLevel { Info, Warning, Error };

namespace log {

void Write(LogLevel level, std::string_view text);

template <class... Values>
void Info(fmt::format_string<Values...> text, Values&&... values) {
  Write(LogLevel::Info, fmt::format(text, std::forward<Values>(values)...));
}
template <class... Values>
void Warning(fmt::format_string<Values...> text, Values&&... values) {
  Write(LogLevel::Warning, fmt::format(text, std::forward<Values>(values)...));
}
template <class... Values>
void Error(fmt::format_string<Values...> text, Values&&... values) {
  Write(LogLevel::Error, fmt::format(text, std::forward<Values>(values)...));
}

/// Info lines are printed too. Without it only what went wrong is.
void PrintAll(bool isWanted);

/// Lines logged as errors since the program began.
int ErrorCount();

/// While it lives, lines are kept here instead of being printed, and do not count. For tests that
/// expect them.
class Capture {
 public:
  Capture();
  ~Capture();
  Capture(const Capture&) = delete;

  struct Line {
    LogLevel level;
    std::string text;
  };
  std::vector<Line> lines;

  /// All error lines, one under the other.
  std::string Errors() const;

 private:
  Capture* _outer;
};

}  // namespace log
}  // namespace engine
