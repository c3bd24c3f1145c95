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

/// Of the level that is ridden.
struct LevelFacts {
  int number = 0;  // from 1
  std::string name;
  int count = 0;  // races so far
  std::string difficulty;
  int loop = 0;  // how often the player has been through all levels
  std::string type;
  std::string mode = "default";
  std::string scene;
};

AnalyticEvent FirstOpen(int64_t time);
AnalyticEvent StartSession(int sessionAmount, int64_t sessionId);
AnalyticEvent AppUpdate(std::string version);
AnalyticEvent LevelStartEvent(const LevelFacts& level);
/// `time` in s, `progress` in whole percent, `continues`: revives.
AnalyticEvent LevelFinishEvent(const LevelFacts& level, GameResult result, int time, int progress,
                               int continues);

}  // namespace game
