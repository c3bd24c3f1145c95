/*
 * Turns analytic events into report entries: "level_start" opens an entry, and later "level_"
 * events fill in the newest one.
 */
#include "app/level_watch.h"

namespace app {

void LevelWatch::Send(const game::AnalyticEvent& event) {
  if (event.Name == "level_start") _levels.emplace_back();
  if (_levels.empty() || !event.Name.starts_with("level_")) return;
  ReportedLevel& level = _levels.back();
  for (const auto& [key, value] : event.Data) {
    if (key == "level_name") level.name = game::ToText(value);
    if (key == "game_mode") level.mode = game::ToText(value);
    if (key == "result") level.result = game::ToText(value);
    // Time and progress must arrive as int, because std::get throws for another type.
    if (key == "time") level.time = std::get<int>(value);
    if (key == "progress") level.progress = std::get<int>(value);
  }
}

}  // namespace app
