// Writes the log and counts the errors. The program's report shows the number of errors, so that a
// race without errors is easy to recognise.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include <fmt/core.h>

namespace engine {

enum class LogLevel { Info, Warning, Error };

namespace log {

void Write(LogLevel level, std::string_view text);
/// Puts the values into the text before writing it.
void Write(LogLevel level, fmt::string_view text, fmt::format_args values);

template <class... Values>
void Info(fmt::format_string<Values...> text, const Values&... values) {
  Write(LogLevel::Info, text, fmt::make_format_args(values...));
}
template <class... Values>
void Warning(fmt::format_string<Values...> text, const Values&... values) {
  Write(LogLevel::Warning, text, fmt::make_format_args(values...));
}
template <class... Values>
void Error(fmt::format_string<Values...> text, const Values&... values) {
  Write(LogLevel::Error, text, fmt::make_format_args(values...));
}

/// Sets whether info lines are printed, too. Warnings and errors are always printed.
void PrintAll(bool isWanted);

/// Returns the number of errors logged since the program started.
int ErrorCount();

/// Collects all log lines while it exists. They are not printed, and errors are not counted. Tests
/// use it when they expect errors.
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
