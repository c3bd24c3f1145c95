// An event that is sent to analytics. It has a name and a list of named values.
#pragma once
#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "ads_analytics/send_analytic_service.h"

namespace game {

using EventValue = std::variant<int, int64_t, float, bool, std::string>;

/// Returns the value as a text, such as "1.5" or "true".
std::string ToText(const EventValue& value);

struct AnalyticEvent {
  std::string Name;
  std::vector<std::pair<std::string, EventValue>> Data;  // in the order in which Add() was called

  /// Adds a value. Throws if there is already one with this name.
  void Add(std::string key, EventValue value);
};

/// Facts about the current level, for analytics.
struct LevelFacts {
  int number = 0;  // number of the level, counted from 1
  std::string name;
  int count = 0;  // number of races that the player has started so far
  std::string difficulty;
  int loop = 0;  // number of times that the player has completed all levels
  std::string type;
  std::string mode = "default";
  std::string scene;
};

AnalyticEvent FirstOpen(int64_t time);
AnalyticEvent StartSession(int sessionAmount, int64_t sessionId);
AnalyticEvent AppUpdate(std::string version);
AnalyticEvent LevelStartEvent(const LevelFacts& level);
/// Returns the event for the end of a level. `time` is in seconds, `progress` is in percent, and
/// `continues` is the number of revives.
AnalyticEvent LevelFinishEvent(const LevelFacts& level, GameResult result, int time, int progress,
                               int continues);

}  // namespace game
