#include "ads_analytics/analytic_service.h"

#include <fmt/format.h>

#include <stdexcept>

#include "core/device_data_service.h"
#include "data/static_data.h"
#include "engine/device/clock.h"
#include "engine/log.h"
#include "engine/scene/scene.h"
#include "race/game_service.h"
#include "race/race.h"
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
  AnalyticEnrichService(_log, _progress, _device).Send(event);
}

// --- facts about session and device

namespace {

double TimeZoneOffset() {  // s
  const auto now = engine::Date::UtcNow();
  return now.ToLocal().SecondsSince(now);
}

}  // namespace

AnalyticEnrichService::AnalyticEnrichService(IAnalyticService& next,
                                             PersistenceProgressService& progress,
                                             DeviceDataService& device)
    : _next(next), _analytics(progress.Analytics()), _device(device) {}

void AnalyticEnrichService::Send(const AnalyticEvent& event) {
  AnalyticEvent enriched = event;
  enriched.Add("session_id", _analytics.CurrentSession.Id);
  enriched.Add("session_number", _analytics.SessionAmount);
  enriched.Add("timezone_offset", fmt::format("{}", TimeZoneOffset()));
  enriched.Add("average_fps", _analytics.CurrentSession.FPS);
  enriched.Add("connection_state", _device.IsInternetEnabled());
  enriched.Add("wifi_state", _device.IsWifiEnabled());
  enriched.Add("processor_frequency", static_cast<float>(_device.ProcessorFrequency()));
  enriched.Add("processor_count", _device.ProcessorCount());
  enriched.Add("processor_type", _device.ProcessorType());
  _next.Send(enriched);
}

}  // namespace game
