#include "engine/log.h"

#include <poll.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <mutex>

namespace engine::log {
namespace {
std::mutex mutex;  // needed because sound and network threads log, too
std::atomic<int> errors = 0;
std::atomic<bool> printsAll = false;
Capture* capture = nullptr;

/// Prints a line. If the disk is full or nobody reads the log, drops the line, so that the game
/// does not stop or wait.
void Print(const std::string& line) {
  pollfd log{STDERR_FILENO, POLLOUT, 0};
  if (poll(&log, 1, 0) > 0) std::fwrite(line.data(), 1, line.size(), stderr);
}
}  // namespace

void Write(LogLevel level, std::string_view text) {
  std::lock_guard lock(mutex);
  if (capture) {
    capture->lines.push_back({level, std::string(text)});
    return;
  }
  if (level == LogLevel::Error) ++errors;
  if (level == LogLevel::Info && !printsAll) return;
  static constexpr const char* Names[] = {"info", "warning", "error"};
  Print(fmt::format("[{}] {}\n", Names[static_cast<int>(level)], text));
}

void Write(LogLevel level, fmt::string_view text, fmt::format_args values) {
  Write(level, fmt::vformat(text, values));
}

void PrintAll(bool isWanted) {
  printsAll = isWanted;
}
int ErrorCount() {
  return errors;
}

Capture::Capture() {
  std::lock_guard lock(mutex);
  _outer = capture;
  capture = this;
}

Capture::~Capture() {
  std::lock_guard lock(mutex);
  capture = _outer;
}

std::string Capture::Errors() const {
  std::lock_guard lock(mutex);
  std::string all;
  for (const auto& line : lines)
    if (line.level == LogLevel::Error) all += line.text + "\n";
  return all;
}

}  // namespace engine::log
