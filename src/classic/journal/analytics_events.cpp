/*
 * Builds the log text of analytics events: a name, then the values in square brackets. Each value
 * is followed by a comma, even the last, and events without values end in empty brackets. The
 * event functions only return the text; nothing is logged until the caller passes it to Send. Only
 * the functions for endless rides check their input, and they do it before formatting, so a bad
 * value throws and yields no event.
 */
#include "classic/journal/analytics_events.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/log.h"

namespace classic::journal {

namespace {

// Zero passes. The exception carries the field's name, not the bad value. Callers cast integers to
// float for this test alone, which keeps their sign; the event prints the original number.
void Check(std::string_view name, float value) {
  if (value < 0) throw std::out_of_range(std::string(name));
}
// Empty names and names made only of spaces both throw. A name with spaces around it passes and is
// logged unchanged.
void CheckCar(std::string_view carName) {
  if (carName.find_first_not_of(' ') == std::string_view::npos) throw std::out_of_range("carName");
}

}  // namespace

void Send(const AnalyticsEvent& event) {
  engine::log::Info("Analytics: event-{}", event);
}

// --- menu and garage

AnalyticsEvent BuyCarEvent(int id) {
  return fmt::format("buy_car [id={}, ]", id);
}
AnalyticsEvent UpgradeEvent(std::string_view carName) {
  return fmt::format("upgrade_event [car_name={}, ]", carName);
}
AnalyticsEvent ChangeStyleEvent(std::string_view carName) {
  return fmt::format("change_style_event [car_name={}, ]", carName);
}
AnalyticsEvent SelectSkinEvent(std::string_view carName, SkinProp prop, std::string_view index) {
  // `prop` is the index into this list, so the texts must keep the order of SkinProp, and a new
  // enumerator needs a text here too. Pattern is 2 and gives "pattern".
  constexpr std::string_view Names[]{"color_primary", "color_secondary", "pattern", "together"};
  return fmt::format("car_skin [car_name={}, type_prop={}, prop_id={}, ]", carName,
                     Names[static_cast<int>(prop)], index);
}
AnalyticsEvent CompliteMissionEvent(std::string_view name) {
  return fmt::format("close_mission [name={}, ]", name);
}
AnalyticsEvent TourneyClickEvent(std::string_view place, bool isLoggedIn) {
  return fmt::format("tourney_click [place={}, is_logged_in={}, ]", place,
                     isLoggedIn ? "True" : "False");
}

// --- runs

AnalyticsEvent BeginLevelEvent(std::string_view carName) {
  return fmt::format("begin_level [car_name={}, ]", carName);
}
AnalyticsEvent StartLevelTypeEvent(std::string_view typeName) {
  return fmt::format("start_level [level_type={}, ]", typeName);
}
AnalyticsEvent RaceStartEvent(std::string_view place) {
  return fmt::format("race_start [place={}, ]", place);
}
AnalyticsEvent BoosterEvent(std::string_view type) {
  return fmt::format("booster_used [type={}, ]", type);
}
// The amount is part of the event's name, not a value in the brackets, so each amount makes a
// separate event, such as "reached_Heist_5 []".
AnalyticsEvent ReachEvent(GameType gameType, int amount) {
  return fmt::format("reached_{}_{} []", engine::NameOf(gameType), amount);
}

AnalyticsEvent HeistStartedEvent() {
  return "heist_begin []";
}
AnalyticsEvent HeistLeave(int currentStage) {
  return fmt::format("heist_leave [stage={}, ]", currentStage);
}
AnalyticsEvent HeistDeath(std::string_view name) {
  const auto has = [&](std::string_view word) { return name.find(word) != name.npos; };
  // The first match wins, and case matters: "PoliceEnemy" gives "enemy", while "Block" gives
  // "other".
  const std::string_view reason = has("block")    ? "block"
                                  : has("Enemy")  ? "enemy"
                                  : has("Police") ? "police"
                                                  : "other";
  return fmt::format("heist_death [reason={}, other_object={}, ]", reason, name);
}
AnalyticsEvent HeistFinishEvent(const HeistFigures& figures) {
  return fmt::format(
      "heist_finish [stage={}, death={}, total_death={}, played_second={}, loot={}, ads_count={}, "
      "]",
      figures.stage, figures.death, figures.totalDeath, figures.playedSecond, figures.loot,
      figures.adsCount);
}

AnalyticsEvent EndlessStartedEvent(std::string_view carName) {
  CheckCar(carName);
  return fmt::format("endless_begin [car_name={}, ]", carName);
}
AnalyticsEvent EndlessOpenEvent() {
  return "endless_open []";
}
AnalyticsEvent EndlessReviveEvent(const EndlessRevive& revive) {
  Check("number", float(revive.number));
  Check("score", float(revive.score));
  CheckCar(revive.carName);
  Check("timeLeft", revive.timeLeft);
  return fmt::format(
      "endless_revive [number={}, is_for_ads={}, score={}, car_name={}, time_left={}, ]",
      revive.number, revive.isForAds ? "True" : "False", revive.score, revive.carName,
      revive.timeLeft);
}
AnalyticsEvent EndlessEndEvent(const EndlessEnd& end) {
  // The checks run in this order, so if several fields are bad, the exception names the first.
  Check("score", float(end.score));
  CheckCar(end.carName);
  Check("timeLeft", end.timeLeft);
  Check("reviveAmount", float(end.reviveAmount));
  Check("earned", float(end.earned));
  Check("ticketsSpent", float(end.ticketsSpent));
  return fmt::format(
      "endless_end [score={}, car_name={}, time_left={}, revive_amount={}, earned={}, "
      "ticketsSpent={}, ]",
      end.score, end.carName, end.timeLeft, end.reviveAmount, end.earned, end.ticketsSpent);
}

}  // namespace classic::journal
