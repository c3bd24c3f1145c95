// Events with a name and named values, for services that take anything.
#pragma once
#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "ads_analytics/send_analytic_service.h"

namespace game {

using EventValue = std::variant<int, int64_t, float, bool, std::string>;

/// "1.5", "true"
std::string ToText(const EventValue& value);

struct AnalyticEvent {
  std::string Name;
  std::vector<std::pair<std::string, EventValue>> Data;  // in the order of their adding

  /// An error if there is one of that name.
  void Add(std::string key, EventValue value);
};

AnalyticEvent FirstOpen(int64_t time);
AnalyticEvent StartSession(int sessionAmount, int64_t sessionId);
AnalyticEvent AppUpdate(std::string version);

}  // namespace game
