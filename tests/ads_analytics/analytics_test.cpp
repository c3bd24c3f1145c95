/*
 * Checks the texts and events that leave the game for analytics. The tests set up the player's
 * progress and the race by hand, let a clock run where time matters, call the reporting service
 * and compare the result word for word, so a changed order of keys fails as well. Some read the
 * reports as text; others put a `Kept` at the end of the chain, which stores the events it is
 * sent.
 */
#include "ads_analytics/analytic_service.h"
#include "ads_analytics/real_time_clock_updater.h"
#include "ads_analytics/send_analytic_service.h"
#include "core/device_data_service.h"
#include "data/level_description_service.h"
#include "race/race.h"
#include "race/timer_service.h"
#include "support/new_game.h"

namespace game {
namespace {

struct Reporting : test::NewGame {
  SendAnalyticService& reports = Get<SendAnalyticService>();
  AnalyticsData& race = Get<PersistenceProgressService>().Analytics();

  /// Lets the clock of the race run for this many seconds.
  void Ride(float seconds) {
    // `seconds` is compared with what the clock shows, not with the time since this call. The
    // clock is updated by hand after each frame, and the loop ends at the first value that is not
    // below `seconds`.
    auto& clock = Get<TimerService>();
    for (clock.Play(); clock.RawValue() < seconds; clock.UpdateTime()) game.world.Frame();
  }
};

TEST_F(Reporting, a_level_is_reported_as_completed_or_failed) {
  player.Profile.Name = "Mika";
  race.HasBoostOnDragRace = true;
  // The rival needed 40 s and the player rides for 43, which gives the `time_to_leader` of 3.0
  // below.
  race.FirstRivalFinishTime = 40;
  Ride(43);
  reports.StartLevel();
  EXPECT_EQ(Reports(), "level_started Level_1 1\n");
  reports.FinishLevel(GameResult::SoftLose, 1500, 2);
  EXPECT_EQ(Reports(),
            R"(level_completed Level_1 1 43 {"place":2,"has_start_boost":1,"boost_count":0,)"
            R"("selected_moto":"Cross","crash_count":0,"total_motos":1,"total_cloths":3,)"
            R"("total_helmets":1,"last_opened_club":"","motos":[],"cloths":[],"helmets":[],)"
            R"("nickname":"Mika","collisions_count":0,"time_to_leader":3.0})"
            "\n");
  // Levels are counted from 0 here but from 1 in reports: 4 becomes Level_5.
  Get<Race>().level = 4;
  struct Case {
    GameResult result;
    float metres;
    const char* report;
  };
  // Metres are cut to whole ones, not rounded: 123.9 is reported as 123 and 0.4 as 0.
  for (const Case& c : {Case{GameResult::Lose, 123.9f, "level_failed Level_5 5 123\n"},
                        {GameResult::Restart, 0.4f, "level_failed Level_5 5 0\n"},
                        {GameResult::ToGarage, 7, "level_failed Level_5 5 7\n"}}) {
    reports.FinishLevel(c.result, c.metres, 1);
    EXPECT_EQ(Reports(), c.report);
  }
}

TEST_F(Reporting, screens_are_counted_with_the_play_time_between_them) {
  player.Statistic.TotalTimePlayed = 20;
  reports.FirstFinalWindow();
  // 12.8 s after the first window. The report cuts this to 12.
  player.Statistic.TotalTimePlayed = 32.8;
  reports.ThirdFinalWindow();
  reports.Screen(ScreenType::Garage);
  // This count is the first number of the next report. Without an entry, as in the call before, it
  // is 0.
  player.Statistic.ScreenStatistics = {{ScreenType::Garage, 4}};
  // Raises `total_motos` and `total_progress_motos` by one each, while `total_club_motos` stays at
  // 1.
  player.Moto.Bought.push_back({.TypeId = MotoTypeId::CrossTuning4});
  reports.Screen(ScreenType::Garage);
  EXPECT_EQ(Reports(),
            "finish_screen 1 0 finish_sc1\n"
            "finish_screen 2 12 menu_sc\n"
            R"(screen_show 0 Garage {"leaderboard_position":0,"total_cloth":0,"total_motos":1,)"
            R"("total_progress_motos":0,"total_club_motos":1})"
            "\n"
            R"(screen_show 4 Garage {"leaderboard_position":0,"total_cloth":0,"total_motos":2,)"
            R"("total_progress_motos":1,"total_club_motos":1})"
            "\n");
}

TEST_F(Reporting, counts_play_time_in_a_pause_and_after_years_of_play) {
  auto& clock = Get<RealTimeClockUpdater>();
  // The player has played for 4 million seconds. A float could not add the time of a frame to that.
  player.Statistic.TotalTimePlayed = 4e6;
  // Game time stands still now, yet the 600 ticks must add 10 s, a sixtieth of a second each. Near
  // 4 million, neighbouring floats are 0.25 apart, so such a step would be rounded away.
  engine::Time::SetScale(0);
  for (int frame = 0; frame < 600; ++frame) clock.Tick();
  engine::Time::SetScale(1);
  EXPECT_NEAR(player.Statistic.TotalTimePlayed, 4e6 + 10, 0.01);
}

// Stores a copy of each event, so that a test can still look at it after the sender is done.
struct Kept final : IAnalyticService {
  std::vector<AnalyticEvent> events;
  void Send(const AnalyticEvent& event) override { events.push_back(event); }
};

TEST_F(Reporting, adds_facts_to_an_event_but_refuses_a_doubled_key) {
  Kept kept;
  AnalyticEnrichService enriching(kept, Get<PersistenceProgressService>(),
                                  Get<DeviceDataService>());
  const auto event = AppUpdate("1.10.0");
  enriching.Send(event);
  // The event of the caller keeps its single fact. The nine new ones are in the copy that is
  // passed on, after the original one.
  EXPECT_EQ(event.Data.size(), 1);
  ASSERT_EQ(kept.events[0].Data.size(), 10);
  EXPECT_EQ(kept.events[0].Name, "app_update");
  EXPECT_EQ(ToText(kept.events[0].Data[0].second), "1.10.0");
  // The kept event already has the added facts, so enriching it a second time would double their
  // keys.
  EXPECT_THROW(enriching.Send(kept.events[0]), std::invalid_argument);
}

TEST_F(Reporting, sends_the_start_and_end_of_a_level_to_every_listener) {
  Kept first, second;
  Get<MultiAnalyticService>().Add(first);
  Get<MultiAnalyticService>().Add(second);
  // Index 2 is reported as `level_number=3`, but `level_name` keeps the index: level_2.
  Get<Race>().level = 2;
  data.levels.Get(2).Type = LevelType::Highway;
  reports.StartLevel();
  Ride(31);
  reports.FinishLevel(GameResult::Win, 1e6f, 1);
  for (const Kept* service : {&first, &second}) {
    ASSERT_EQ(service->events.size(), 2);
    EXPECT_EQ(service->events[0].Name, "level_start");
    EXPECT_EQ(service->events[1].Name, "level_finish");
    std::string told;
    for (const auto& [key, value] : service->events[1].Data)
      told += key + "=" + ToText(value) + " ";
    // Both listeners must get the same text. The name of the active scene is put in from the
    // world, as it is part of `game_mode`.
    EXPECT_EQ(told,
              "level_number=3 level_name=level_2 level_count=0 level_diff=0.8 level_loop=0 "
              "level_random=false level_type=highway game_mode=default_" +
                  game.world.ActiveScene().name + " result=Win time=31 progress=100 continue=0 ");
  }
}

}  // namespace
}  // namespace game
