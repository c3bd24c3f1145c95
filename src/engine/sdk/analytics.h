// Reports what players do in the game. No data leaves the device, because each report is only a
// line in the log.
#pragma once
#include <string>
#include <string_view>

#include "engine/log.h"

namespace engine {

/// Logs one event as "Event: name value value …".
template <class... Values>
void Report(std::string_view name, const Values&... values) {
  std::string line = fmt::format("Event: {}", name);
  ((line += fmt::format(" {}", values)), ...);
  log::Write(LogLevel::Info, line);
}

}  // namespace engine
