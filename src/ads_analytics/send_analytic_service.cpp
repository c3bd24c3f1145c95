/*
 * Turns what the player does into reports for the publisher. Each report follows one pattern: a
 * line goes to the log, then engine::Report sends the event, with JSON built from a struct in
 * event_data.h where there are many fields. The start and the end of a level also go to
 * SendCustomAnalyticService, which creates events of its own. The figures about the race are those
 * that RaceCounters has gathered, so FinishLevel has to be called before the next race clears
 * them.
 */
#include "ads_analytics/send_analytic_service.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "ads_analytics/analytic_service.h"
#include "ads_analytics/event_data.h"
#include "core/log_service.h"
#include "data/static_data.h"
#include "engine/sdk/analytics.h"
#include "race/race.h"
#include "race/timer_service.h"
#include "save/analytics_data.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

namespace {

// Level 7 becomes "Level_7". The start and the end of a level use the same tag, so their reports
// can be matched.
std::string TagOf(int level) {
  return fmt::format("Level_{0}", level);
}

}  // namespace

int SendAnalyticService::Level() const {
  // The saved level counts from 0, so a new player with 0 is reported as level 1. The reports on
  // content use this number, while those on levels take theirs from DescribeLevel.
  return _progress.Player().Progress.Level + 1;
}
bool SendAnalyticService::Owns(MotoTypeId moto) const {
  // Comparing with 0 makes the answer 0 or 1 when it is added to a total, so a motorcycle that is
  // listed twice still counts once.
  return std::ranges::count(_progress.Player().Moto.Bought, moto, &CarData::TypeId) > 0;
}
void SendAnalyticService::Log(const std::string& line) const {
  _log.Log(LogCategory::Analytics, line);
}

// --- levels

void SendAnalyticService::StartLevel() {
  const int level = _levels.DescribeLevel().number;
  Log(fmt::format("Analytic: level started {0}. scene name {1}.", level, TagOf(level)));
  engine::Report("level_started", TagOf(level), level);
  _levels.StartLevel();
}

// Collects the race figures and the player's belongings at the moment of the call. The fields that
// are not set here keep their defaults, but still belong to the report.
LevelCompleteEventData SendAnalyticService::DescribeRace(int place) const {
  const auto& player = _progress.Player();
  const auto& race = _progress.Analytics();
  LevelCompleteEventData data;
  data.place = place;
  data.has_start_boost = race.HasBoostOnDragRace;
  data.boost_count = race.NitroActivationCount;
  data.selected_moto = engine::NameOf(player.Moto.Selected);
  data.crash_count = race.ContinueCountOnCurrentLevel;
  // Goes through the types in the static data and not through the list of purchases, so a purchase
  // whose type is no longer in the static data is not counted. Cloths and helmets are counted in
  // the same way.
  for (const auto moto : _staticData.AllMotoTypes()) data.total_motos += Owns(moto);
  for (const auto* cloth : _staticData.AllClothStaticData())
    data.total_cloths += std::ranges::count(player.Cloth.Bought, cloth->ClothTypeID) > 0;
  for (const auto* helmet : _staticData.AllHelmsStaticData())
    data.total_helmets += std::ranges::count(player.Helmets.Bought, helmet->HelmetTypeId) > 0;
  data.nickname = player.Profile.Name;
  data.collisions_count = race.CollisionsCount;
  // Zero stands for "no rival has finished". Otherwise the gap is measured on the same timer that
  // RaceCounters used: a rival at 61.5 s and the player at 64 s give 2.5. The timer is read now,
  // so it must still show the player's finishing time.
  if (race.FirstRivalFinishTime != 0)
    data.time_to_leader =
        std::max(0.f, static_cast<float>(_timer.Value()) - race.FirstRivalFinishTime);
  return data;
}

void SendAnalyticService::FinishLevel(GameResult result, float distance, int place) {
  const int level = _levels.DescribeLevel().number;
  const std::string tag = TagOf(level);
  // The custom events go out before the publisher's report, whatever the result is.
  _levels.FinishLevel(result, distance);
  switch (result) {
    case GameResult::Win:
    // A soft loss counts as a completed level, so it is reported with the time and the full
    // description of the race. The other results send just the distance, and `place` is ignored
    // for them.
    case GameResult::SoftLose:
      Log(
          fmt::format("Analytic: level competed {0}. scene name {1}. time: {2}. Tag: {3}. Player "
                      "place {4}",
                      level, tag, _timer.Value(), engine::NameOf(result), place));
      engine::Report("level_completed", tag, level, _timer.Value(),
                     engine::ToJson(DescribeRace(place)));
      return;
    case GameResult::Lose:
    case GameResult::Restart:
    case GameResult::ToGarage: {
      // Fractions of a metre are cut off, not rounded: 812.9 becomes 812.
      const int metres = static_cast<int>(distance);
      Log(
          fmt::format("Analytic: level failed {0}. scene name {1}. reached distance: {2}. tag: "
                      "{3}.",
                      level, tag, metres, engine::NameOf(result)));
      engine::Report("level_failed", tag, level, metres);
      return;
    }
  }
  // Reached only with a number that is not one of the GameResult values. A new result needs a case
  // above, or it ends here.
  throw std::out_of_range(
      fmt::format("gameResult: there is no result {}", static_cast<int>(result)));
}

// --- screens

void SendAnalyticService::GameStarted() {
  Log("Analytic: applicationLoaded!");
  engine::Report("application_loaded");
}

void SendAnalyticService::GarageShowed() {
  // The count and the place are only read here, so the code that opens the garage has to update
  // them before this call.
  const auto& launch = _progress.Analytics();
  const auto place = engine::NameOf(launch.GarageOpenedPlace);
  Log(fmt::format("Analytic: garage_show. OpenCount: {0}, place: {1}!", launch.GarageOpenCount,
                  place));
  engine::Report("garage_show", launch.GarageOpenCount, place, "");
}

// Numbers the screens after a race and measures the time played between them. The first and the
// third window share one counter and one time, so the order runs on across both. Both values are
// kept in the player's statistics.
void SendAnalyticService::FinishScreen(const char* name) {
  auto& statistic = _progress.Player().Statistic;
  // This must come before the two updates below, which overwrite the values that it needs. With
  // 500 s played in total and the last window at 440.5 s, the result is 59. The very first window
  // has no predecessor and gets 0.
  const int fromPrevious =
      statistic.FinalWindowsShowsCount == 0
          ? 0
          : static_cast<int>(statistic.TotalTimePlayed - statistic.LastFinalWindowShowTime);
  statistic.LastFinalWindowShowTime = statistic.TotalTimePlayed;
  const int order = ++statistic.FinalWindowsShowsCount;
  Log(fmt::format("Analytic: finish_screen. order: {0} time from prev: {1} name: {2}", order,
                  fromPrevious, name));
  engine::Report("finish_screen", order, fromPrevious, name);
}

void SendAnalyticService::Screen(ScreenType screen) {
  const auto& statistics = _progress.Player().Statistic.ScreenStatistics;
  const auto found = std::ranges::find(statistics, screen, &ScreenStatistic::ScreenType);
  // A screen without an entry in the statistics is reported with 0 openings. This method does not
  // raise the count itself.
  const int openings = found == statistics.end() ? 0 : found->OpeningCount;

  ScreenEventData data;
  for (const auto& preset : _staticData.GetMotoProgressStaticData().MotoProgressPresets)
    data.total_progress_motos += Owns(preset.MotoTypeId);
  for (const auto& club : _staticData.AllClubs())
    for (const auto moto : club.Motos) data.total_club_motos += Owns(moto);
  // The total is the sum of the two groups: 3 motorcycles from the progress presets and 2 from
  // clubs give 5.
  data.total_motos = data.total_progress_motos + data.total_club_motos;

  const std::string json = engine::ToJson(data);
  Log(fmt::format("Analytic: screen_show. \"{0}\" showsNumber {1} level {2}",
                  engine::NameOf(screen), openings, json));
  engine::Report("screen_show", openings, engine::NameOf(screen), json);
}

// --- gains and spending

void SendAnalyticService::ItemIncome(const std::string& name) {
  Log("Analytic: item_income. Name " + name);
  ItemEventData data;
  data.name = name;
  engine::Report("item", engine::ToJson(data));
}

void SendAnalyticService::ResourceIncome(CurrencyTypeId resource, int amount, int total,
                                         const std::string& place) {
  ResourceMovement("income", resource, amount, total, place);
}
void SendAnalyticService::ResourceOutcome(CurrencyTypeId resource, int amount, int total,
                                          const std::string& place) {
  ResourceMovement("outcome", resource, amount, total, place);
}
// Shared by income and outcome. The direction is in `movement`, and the amount is passed on as it
// was given.
void SendAnalyticService::ResourceMovement(const char* movement, CurrencyTypeId resource,
                                           int amount, int total, const std::string& place) {
  // These two currencies get a report of their own first, named for example "soft_income" for
  // money or "hard_outcome" for prestige. There is no return here, so the general report below
  // follows for them as well.
  if (resource == CurrencyTypeId::Money || resource == CurrencyTypeId::Prestige) {
    const char* kind = resource == CurrencyTypeId::Money ? "soft" : "hard";
    const std::string event = fmt::format("{}_{}", kind, movement);
    Log(fmt::format("Analytic: {}. amount {} total {} place {}", event, amount, total, place));
    engine::Report(event, amount, total, place);
  }
  const std::string name(engine::NameOf(resource));
  Log(
      fmt::format("Analytic: resource_{1}. resource {0} movement {1} amount {2} total {3} place "
                  "{4}",
                  name, movement, amount, total, place));
  engine::Report("resource_movement",
                 engine::ToJson(ResourceMovementEventData{movement, name, amount, total, place}));
}

// --- other reports

void SendAnalyticService::RewardedOffer(const std::string& place) {
  Log("Analytic: rewarded_offer. Place " + place);
  engine::Report("rewarded_offer", place, "");
}
void SendAnalyticService::BlockLoadContent(const std::string& key) {
  Log(fmt::format("Analytic: load_content. key {0} level {1}", key, Level()));
  engine::Report("block_load_content", Level(), key, "");
}
void SendAnalyticService::PreloadContent(const std::string& key) {
  Log(fmt::format("Analytic: preload_content. key {0} level {1}", key, Level()));
  engine::Report("preload_content", Level(), key, "");
}

}  // namespace game
