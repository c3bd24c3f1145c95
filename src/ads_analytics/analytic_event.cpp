/*
 * Builds the events that analytics receives, as a name with a list of named values. The small
 * functions fill the list directly, while Add() also guards against a name that is used twice.
 */
#include "ads_analytics/analytic_event.h"

#include <fmt/format.h>

#include <stdexcept>

namespace game {

std::string ToText(const EventValue& value) {
  return std::visit([](const auto& plain) { return fmt::format("{}", plain); }, value);
}

void AnalyticEvent::Add(std::string key, EventValue value) {
  // The search comes before the change, so an event stays as it was when this throws. The key is
  // moved only afterwards, because the message still needs it.
  for (const auto& [present, _] : Data)
    if (present == key)
      throw std::invalid_argument(fmt::format("the event {} has a value {} already", Name, key));
  Data.emplace_back(std::move(key), std::move(value));
}

AnalyticEvent FirstOpen(int64_t time) {
  return {"first_open", {{"first_open_time", time}}};
}
AnalyticEvent StartSession(int sessionAmount, int64_t sessionId) {
  return {"start_session", {{"sessionAmount", sessionAmount}, {"sessionId", sessionId}}};
}
AnalyticEvent AppUpdate(std::string version) {
  return {"app_update", {{"version", std::move(version)}}};
}

AnalyticEvent LevelStartEvent(const LevelFacts& level) {
  return {"level_start",
          {{"level_number", level.number},
           {"level_name", level.name},
           {"level_count", level.count},
           {"level_diff", level.difficulty},
           {"level_loop", level.loop},
           {"level_random", false},
           {"level_type", level.type},
           {"game_mode", level.mode + "_" + level.scene}}};
}

AnalyticEvent LevelFinishEvent(const LevelFacts& level, GameResult result, int time, int progress,
                               int continues) {
  // The end of a level repeats all values of its start, so a value added there appears in both
  // events. Only the name is replaced.
  AnalyticEvent event = LevelStartEvent(level);
  event.Name = "level_finish";
  event.Add("result", std::string(engine::NameOf(result)));
  event.Add("time", time);
  event.Add("progress", progress);
  event.Add("continue", continues);
  return event;
}

}  // namespace game
