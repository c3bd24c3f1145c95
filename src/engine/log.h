// The log. Errors are counted, and the program's report shows their number, so a race without
// errors is easy to recognise.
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

/// Prints info lines, too. Without it only warnings and errors are printed.
void PrintAll(bool isWanted);

/// Number of errors logged since the program started.
int ErrorCount();

/// Collects log lines instead of printing and counting them, as long as it exists. For tests that
/// expect errors.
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

  /// Returns all error lines, separated by line breaks.
  std::string Errors() const;

 private:
  Capture* _outer;
};

}  // namespace log
}  // namespace engine
