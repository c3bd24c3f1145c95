/*
 * Passes events along a chain of services with the same Send(). One writes them to the log, one
 * hands them to several others, and one adds facts about session and device before passing them
 * on. The level events start in SendCustomAnalyticService, which gathers facts from the race, the
 * progress and the level data.
 */
#include "ads_analytics/analytic_service.h"

#include <fmt/format.h>

#include <stdexcept>

#include "core/device_data_service.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data.h"
#include "engine/device/clock.h"
#include "engine/log.h"
#include "engine/scene/scene.h"
#include "race/game_service.h"
#include "race/race.h"
#include "race/timer_service.h"
#include "save/analytics_data.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void AnalyticService::Send(const AnalyticEvent& event) {
  std::string text;
  for (const auto& [key, value] : event.Data)
    text += fmt::format("{} =>> {}\n", key, ToText(value));
  engine::log::Info("<color=#ffff33ff>{}</color> sending:\n{}", event.Name, text);
}

void AnalyticServiceForTesters::Send(const AnalyticEvent& event) {
  if (!_game.IsDebug) return _nowhere.Send(event);
  // Built anew for each event and placed in front of the log, so testers see the added facts too.
  AnalyticEnrichService(_log, _progress, _device).Send(event);
}

void MultiAnalyticService::Send(const AnalyticEvent& event) {
  for (auto* service : _services) service->Send(event);
}
void MultiAnalyticService::Bootstrap() {
  for (auto* service : _services) service->Bootstrap();
}

// --- facts about the session and the device

namespace {

/// Returns how many seconds the local time is ahead of UTC.
double TimeZoneOffset() {
  // Both dates are the same moment, so the difference is the offset alone: two hours ahead gives
  // 7200, and places behind UTC give a negative number.
  const auto now = engine::Date::UtcNow();
  return now.ToLocal().SecondsSince(now);
}

}  // namespace

AnalyticEnrichService::AnalyticEnrichService(IAnalyticService& next,
                                             PersistenceProgressService& progress,
                                             DeviceDataService& device)
    : _next(next), _analytics(progress.Analytics()), _device(device) {}

void AnalyticEnrichService::Send(const AnalyticEvent& event) {
  // Works on a copy, because the caller's event is const and other services may receive it as
  // well. Add() throws on a name that is present, so an event must not pass through here twice or
  // bring one of these names itself.
  AnalyticEvent enriched = event;
  enriched.Add("session_id", _analytics.CurrentSession.Id);
  enriched.Add("session_number", _analytics.SessionAmount);
  // Sent as text, since EventValue has no double.
  enriched.Add("timezone_offset", fmt::format("{}", TimeZoneOffset()));
  enriched.Add("average_fps", _analytics.CurrentSession.FPS);
  enriched.Add("connection_state", _device.IsInternetEnabled());
  enriched.Add("wifi_state", _device.IsWifiEnabled());
  enriched.Add("processor_frequency", static_cast<float>(_device.ProcessorFrequency()));
  enriched.Add("processor_count", _device.ProcessorCount());
  enriched.Add("processor_type", _device.ProcessorType());
  _next.Send(enriched);
}

// --- levels

LevelFacts SendCustomAnalyticService::DescribeLevel() const {
  const auto& progress = _progress.Player().Progress;
  const auto& level = _levels.ForLevel(_race.level);
  // Levels are counted from 0 here. With 60 levels in total, level 125 is reported as number 126
  // in loop 2. A total of 0 gives loop 0 and avoids the division.
  const int total = _levels.TotalLevel();
  return {.number = _race.level + 1,
          .name = fmt::format("level_{0}", level.ID),
          .count = progress.RaceAmount,
          .difficulty = fmt::format("{}", progress.Skill.Value),
          .loop = total > 0 ? _race.level / total : 0,
          .type = level.Type == LevelType::Highway ? "highway" : "regular",
          .scene = _world.ActiveScene().name};
}

void SendCustomAnalyticService::StartLevel() {
  _analytics.Send(LevelStartEvent(DescribeLevel()));
}

void SendCustomAnalyticService::FinishLevel(GameResult result, float distance) {
  const int progress = _levels.GetProgressOnLevel(_race.level, distance);
  _analytics.Send(LevelFinishEvent(DescribeLevel(), result, _timer.Value(), progress,
                                   _progress.Analytics().ContinueCountOnCurrentLevel));
}

}  // namespace game
