#include "classic/journal/analytics_events.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/log.h"

namespace classic::journal {

namespace {

std::string Text(int value) { return std::to_string(value); }
std::string Text(bool value) { return value ? "True" : "False"; }
std::string Text(float value) { return fmt::format("{}", value); }
std::string Text(std::string_view value) { return std::string(value); }

void Check(std::string_view name, float value) {
  if (value < 0) throw std::out_of_range(std::string(name));
}
void CheckCar(std::string_view carName) {
  if (carName.find_first_not_of(' ') == std::string_view::npos) throw std::out_of_range("carName");
}

}  // namespace

void Send(const AnalyticsEvent& event) {
  std::string args;
  for (const auto& [key, value] : event.Args) args += fmt::format("{}={}, ", key, value);
  engine::log::Info("Analytics: event-{} [{}]", event.Name, args);
}

// --- menu and garage

AnalyticsEvent BuyCarEvent(int id) { return {"buy_car", {{"id", Text(id)}}}; }
AnalyticsEvent UpgradeEvent(std::string_view carName) {
  return {"upgrade_event", {{"car_name", Text(carName)}}};
}
AnalyticsEvent ChangeStyleEvent(std::string_view carName) {
  return {"change_style_event", {{"car_name", Text(carName)}}};
}
AnalyticsEvent SelectSkinEvent(std::string_view carName, SkinProp prop, std::string_view index) {
  constexpr const char* Names[]{"color_primary", "color_secondary", "pattern", "together"};
  return {"car_skin",
          {{"car_name", Text(carName)},
           {"type_prop", Names[static_cast<int>(prop)]},
           {"prop_id", Text(index)}}};
}
AnalyticsEvent CompliteMissionEvent(std::string_view name) {
  return {"close_mission", {{"name", Text(name)}}};
}
AnalyticsEvent TourneyClickEvent(std::string_view place, bool isLoggedIn) {
  return {"tourney_click", {{"place", Text(place)}, {"is_logged_in", Text(isLoggedIn)}}};
}

// --- runs

AnalyticsEvent BeginLevelEvent(std::string_view carName) {
  return {"begin_level", {{"car_name", Text(carName)}}};
}
AnalyticsEvent StartLevelTypeEvent(std::string_view typeName) {
  return {"start_level", {{"level_type", Text(typeName)}}};
}
AnalyticsEvent RaceStartEvent(std::string_view place) {
  return {"race_start", {{"place", Text(place)}}};
}
AnalyticsEvent BoosterEvent(std::string_view type) {
  return {"booster_used", {{"type", Text(type)}}};
}
AnalyticsEvent ReachEvent(GameType gameType, int amount) {
  return {fmt::format("reached_{}_{}", engine::NameOf(gameType), amount), {}};
}

AnalyticsEvent HeistStartedEvent() { return {"heist_begin", {}}; }
AnalyticsEvent HeistLeave(int currentStage) {
  return {"heist_leave", {{"stage", Text(currentStage)}}};
}
AnalyticsEvent HeistDeath(std::string_view name) {
  const auto has = [&](std::string_view word) { return name.find(word) != name.npos; };
  const char* reason = has("block")    ? "block"
                       : has("Enemy")  ? "enemy"
                       : has("Police") ? "police"
                                       : "other";
  return {"heist_death", {{"reason", reason}, {"other_object", Text(name)}}};
}
AnalyticsEvent HeistFinishEvent(const HeistFigures& figures) {
  return {"heist_finish",
          {{"stage", Text(figures.stage)},
           {"death", Text(figures.death)},
           {"total_death", Text(figures.totalDeath)},
           {"played_second", Text(figures.playedSecond)},
           {"loot", Text(figures.loot)},
           {"ads_count", Text(figures.adsCount)}}};
}

AnalyticsEvent EndlessStartedEvent(std::string_view carName) {
  CheckCar(carName);
  return {"endless_begin", {{"car_name", Text(carName)}}};
}
AnalyticsEvent EndlessOpenEvent() { return {"endless_open", {}}; }
AnalyticsEvent EndlessReviveEvent(const EndlessRevive& revive) {
  Check("number", float(revive.number));
  Check("score", float(revive.score));
  CheckCar(revive.carName);
  Check("timeLeft", revive.timeLeft);
  return {"endless_revive",
          {{"number", Text(revive.number)},
           {"is_for_ads", Text(revive.isForAds)},
           {"score", Text(revive.score)},
           {"car_name", revive.carName},
           {"time_left", Text(revive.timeLeft)}}};
}
AnalyticsEvent EndlessEndEvent(const EndlessEnd& end) {
  Check("score", float(end.score));
  CheckCar(end.carName);
  Check("timeLeft", end.timeLeft);
  Check("reviveAmount", float(end.reviveAmount));
  Check("earned", float(end.earned));
  Check("ticketsSpent", float(end.ticketsSpent));
  return {"endless_end",
          {{"score", Text(end.score)},
           {"car_name", end.carName},
           {"time_left", Text(end.timeLeft)},
           {"revive_amount", Text(end.reviveAmount)},
           {"earned", Text(end.earned)},
           {"ticketsSpent", Text(end.ticketsSpent)}}};
}

}  // namespace classic::journal
