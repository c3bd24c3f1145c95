// Tests whole runs of the classic game, from the splash screen on: how they end, and what they pay
// and save.
#include "classic/run/run.h"

#include <signal.h>

#include "ads_analytics/ads_service.h"
#include "bike/car_control.h"
#include "bike/health.h"
#include "bike/moto_death.h"
#include "bike/nitro.h"
#include "camera/camera_script.h"
#include "classic/boosters/booster_manager.h"
#include "classic/gates/knockouter.h"
#include "classic/gates/run_clock.h"
#include "classic/hud/level_progress_bar.h"
#include "classic/hud/lives.h"
#include "classic/levels/job_manager.h"
#include "classic/levels/race_manager.h"
#include "classic/loading/game_loader.h"
#include "classic/missions/mission_manager.h"
#include "classic/pickups/coin_counter.h"
#include "classic/pickups/crystals.h"
#include "classic/pickups/overtake_counter.h"
#include "classic/purse/archive.h"
#include "classic/purse/game_money.h"
#include "classic/purse/player_stats.h"
#include "classic/purse/run_reward.h"
#include "classic/results/result_window.h"
#include "classic/results/short_runs_win_window.h"
#include "classic/run/collision_events.h"
#include "classic/widgets/currency_renderer.h"
#include "data/level_description_service.h"
#include "engine/audio/audio.h"
#include "engine/sdk/ads.h"
#include "flow/whole_game.h"
#include "race/timer_service.h"
#include "support/folder.h"
#include "traffic/car_enemy.h"
#include "ui/kit/kit.h"

namespace classic {
namespace {

// A whole game that opens in the classic splash scene, with a pilot that steers and presses
// buttons. Tests reset the pilot when they want to act themselves or need a bike that nobody
// steers.
struct Ride : game::WholeGame {
  /// Starts the program. `mode` is the kind of run to start at once, such as "/Race". If it is
  /// empty, the menu opens.
  explicit Ride(const std::string& mode = "", std::filesystem::path folder = {}, int launches = 1)
      : WholeGame({.level = {},
                   .hasPilot = true,
                   .scene = "ClassicSplash" + mode,
                   .data = std::move(folder),
                   .settings = [launches](engine::SettingsStore& settings) {
                     // With 0 launches the count is left unset, so the game starts as it does for
                     // a new player.
                     if (launches > 0) settings.SetInt("LaunchCount", launches);
                   }}) {}

  classic::Run& CurrentRun() { return Get<classic::Run>(); }
  int Gems() { return Get<PlayerStats>().RegularCurrency(); }
  bool RideUntilStarted() {
    // Both must hold: the classic run is not over and the shared level machine has reached its
    // race loop. If this does not happen within the limit of 90, the result is false.
    return RunUntil(
        [this] {
          return !CurrentRun().IsOver() && levelMachine.IsIn<game::LevelStates::RaceLoop>();
        },
        90);
  }
};

/// Returns a text with the progress that the player sees on the pages of the menu.
std::string Page(Ride& ride) {
  const auto& purse = ride.Get<PlayerStats>();
  // PageAfterStart builds the same text from the saved files, and the tests compare the two as
  // strings. A value added here must be added there too, at the same place and in the same format.
  std::string text =
      fmt::format("gems {}, tickets {}, record {:.1f}, shield {}", purse.RegularCurrency(),
                  purse.GoldCurrency(), purse.EndlessRecord(),
                  ride.Get<BoosterManager>().BoosterForFree(BoosterType::Shield));
  for (const Mission& mission : ride.Get<MissionManager>().List().Missions())
    text += fmt::format(", {}", mission.Condition().Current);
  return text;
}

TEST(ClassicRun, a_new_player_gets_through_the_first_levels_and_the_live_game_stays_untouched) {
  const ::test::Folder folder;
  engine::random::Seed(1);
  std::string before;
  {
    // The live game has its own block, so that it is closed before the classic game opens the same
    // folder.
    game::WholeGame live({.level = 7, .data = folder.path});
    live.Run(1);
    live.Get<game::ISaveLoadService>().SaveProgress();
    before = live.game.settings.GetText(game::SaveLoadService::ProgressKey);
    // An empty text would make the comparison at the end pass without proving anything.
    ASSERT_FALSE(before.empty());
  }
  Ride ride("", folder.path, 0);
  auto& campaign = ride.Get<JobManager>();
  for (int won = 1; won <= 2; ++won) {
    ASSERT_TRUE(ride.RunUntil([&] { return campaign.Progress() == won; }, 240)) << ride.Buttons();
    ASSERT_TRUE(
        ride.RunUntil([&] { return ride.game.world.ActiveScene().name == "ClassicMenu"; }, 60))
        << ride.Buttons();
  }
  EXPECT_GT(ride.Gems(), 1000);
  EXPECT_GT(ride.Get<GameMoney>().Current(), 1000) << "the map shows the new gems";
  EXPECT_EQ(ride.game.settings.GetText(game::SaveLoadService::ProgressKey), before);
  EXPECT_EQ(ride.log.Errors(), "");
}

TEST(ClassicRun, is_paid_once_however_often_it_is_ended) {
  Ride ride("/Normal");
  ASSERT_TRUE(ride.RideUntilStarted());
  ride.Run(5);
  // Gems found on the way are added to the purse only when the run ends, so the difference is the
  // whole pay of the run.
  const int before = ride.Gems();
  ride.CurrentRun().End(GameResult::CarTrashed);
  const int paid = ride.Gems() - before;
  EXPECT_EQ(paid, ride.Get<RunReward>().Gems());
  // A second end, though a win, and another Pay must both change nothing: neither the gems nor, as
  // the check of Progress below shows, the campaign.
  ride.CurrentRun().End(GameResult::Win);
  ride.Get<RunReward>().Pay();
  EXPECT_EQ(ride.Gems() - before, paid);
  ride.Get<CoinCounter>().Collect();  // after the end, the bike still rolls on and collects gems
  ride.race.NearMissed(ride.race.player);
  EXPECT_EQ(ride.Get<RunReward>().Gems(), paid) << "the results must show what was paid";
  EXPECT_EQ(ride.Get<JobManager>().Progress(), 0) << "a lost level does not count";
  EXPECT_EQ(ride.log.Errors(), "");
}

/// Wins a run, and kills the program this many seconds later.
void WinAndDie(const std::filesystem::path& folder, double seconds) {
  Ride ride("/Normal", folder);
  ride.RideUntilStarted();
  ride.Run(3);
  ride.CurrentRun().End(GameResult::Win);
  ride.Run(seconds);
  // This signal cannot be caught, so no destructor or exit handler gets to save. Only what is
  // already in the files survives.
  raise(SIGKILL);
}

TEST(ClassicRun, is_not_lost_if_the_program_is_killed_at_the_finish_or_later) {
  constexpr int DailyGift = 500;
  // These moments are at the finish, on the result page, and after the next loading screen.
  for (const double seconds : {0, 3, 15}) {
    const ::test::Folder folder;
    // The ride takes place in a child process, and only that one is killed. The folder belongs to
    // the parent, which then starts a new game from the files left in it.
    EXPECT_EXIT(WinAndDie(folder.path, seconds), testing::KilledBySignal(SIGKILL), "");
    Ride next("", folder.path);
    EXPECT_EQ(next.Get<JobManager>().Progress(), 1) << seconds;
    EXPECT_GT(next.Get<GameMoney>().Current(), 1000) << seconds;
    // The purse holds the daily gift as well as the pay, while the map shows only the pay, so they
    // differ by 500.
    EXPECT_EQ(next.Gems(), DailyGift + next.Get<GameMoney>().Current()) << seconds;
  }
}

TEST(ClassicRun, pays_more_for_a_win_without_damage_but_not_after_a_fall) {
  for (const bool hasFallen : {false, true}) {
    Ride ride("/Normal");
    ASSERT_TRUE(ride.RideUntilStarted());
    auto& race = ride.Get<game::Race>();
    ride.Run(0.5);
    // Announces the fall through the race. This must cost the 1000 gems and the perfect mark of
    // the level.
    if (hasFallen) race.Crashed(race.player);
    const int before = ride.Gems();
    ride.CurrentRun().End(GameResult::Win);
    const auto& reward = ride.Get<RunReward>();
    EXPECT_EQ(reward.earned.perfect, hasFallen ? 0 : 1000);
    EXPECT_EQ(ride.Get<JobManager>().Zones().front().IsPerfect(0), !hasFallen);
    EXPECT_EQ(ride.Gems() - before, reward.Gems());
  }
}

/// Returns the number in a text such as "+1000" or "DOUBLE +2840".
int NumberIn(const std::string& text) {
  // The sign is skipped along with the words, so "DOUBLE +2840" gives 2840. A text without a digit
  // throws std::out_of_range.
  return std::stoi(text.substr(text.find_first_of("0123456789")));
}

TEST(ClassicRun, the_pages_after_a_first_win_show_what_was_measured_and_paid) {
  const ::test::Folder folder;
  // This store is a temporary object and is gone at the end of the line, before the game opens the
  // same folder.
  engine::SettingsStore(folder.path).SetInt("Progress", 13);
  Ride ride("/Normal", folder.path);
  // The booster shop is switched off, so that no purchase can change the gems that are compared
  // below.
  ride.game.settings.SetInt("BoosterShopActive", 0);
  ASSERT_TRUE(ride.RideUntilStarted());
  ride.Run(3);
  const auto& clock = ride.Get<RunClock>();
  // The clock counts down while the timer counts up, so their sum is the time limit at the start:
  // 57 seconds left after 3 ridden would give 60. The 28 added next make it 88, and that is the
  // limit the result page must show.
  const float atStart = clock.Timer + ride.Get<game::TimerService>().RawValue();
  ride.Get<RunClock>().AddTime(28);
  const int gems = ride.Gems(), onMap = ride.Get<GameMoney>().Current();
  ride.pilot.reset();
  ride.input.Release();
  ride.CurrentRun().End(GameResult::Win);

  ASSERT_TRUE(ride.RunUntil([&] { return !!ride.game.world.Find<ResultWindow>(); }, 5));
  ride.Run(0.1);
  const std::string limit = ResultWindow::GetFormatedTime(engine::RoundToInt(atStart) + 28);
  EXPECT_TRUE(ride.game.world.Find<ResultWindow>()->time->text.ends_with(" / " + limit)) << limit;
  ASSERT_TRUE(ride.Press("/NEXT")) << ride.Buttons();

  ASSERT_TRUE(ride.RunUntil([&] { return !!ride.game.world.Find<UIShortRunsWinWindow>(); }, 5));
  const auto& page = *ride.game.world.Find<UIShortRunsWinWindow>();
  // Waits until the numbers on the page have finished counting, then adds the earnings to the
  // amount on the first card. The page splits the pay between these two.
  const auto shown = [&] {
    ride.Run(3);
    return page.earnings->Shown() + NumberIn(page.cards.front()->description->text);
  };
  const int once = shown();
  EXPECT_EQ(ride.Gems() - gems, once);
  EXPECT_EQ(ride.Get<GameMoney>().Current() - onMap, once);
  EXPECT_EQ(NumberIn(page.doubleButton->label->text), once);
  EXPECT_EQ(page.perfectReward->text, "+1000");
  // The doubled pay is expected only some time after the click, so the test waits for the purse to
  // rise above the single pay before it reads the page again.
  page.doubleButton->Clicked();
  ASSERT_TRUE(ride.RunUntil([&] { return ride.Gems() > gems + once; }, 40));
  EXPECT_EQ(shown(), 2 * once);
  EXPECT_EQ(page.perfectReward->text, "+2000");
  EXPECT_EQ(ride.Gems() - gems, 2 * once);
  EXPECT_EQ(ride.Get<GameMoney>().Current() - onMap, 2 * once);
  EXPECT_EQ(ride.log.Errors(), "");
}

TEST(ClassicRun, a_bonus_level_counts_crystals_by_their_kind) {
  const ::test::Folder folder;
  engine::SettingsStore(folder.path).SetInt("Progress", 4);
  Ride ride("/Normal", folder.path);
  ASSERT_TRUE(ride.RideUntilStarted());
  ride.Run(1);
  const int gems = ride.Get<RunReward>().Gems();
  for (const auto& crystal : ride.game.world.FindAll<CrystalItem>()) {
    // Only one kind is moved in front of the bike. The counters of the other two must stay at 0,
    // which shows that the kinds are not mixed up.
    if (crystal->type != game::PickableTypeId::Crystal2) continue;
    const auto& bike = ride.Get<game::Race>().player->transform;
    crystal->transform.SetPosition(bike.Position() + engine::Forward * 5.f);
    ride.Run(0.5f);
  }
  const auto info = ride.game.world.Find<CrystalInfo>();
  EXPECT_EQ(info->infos[0]->text, "0");
  EXPECT_EQ(info->infos[1]->text, "2");
  EXPECT_EQ(info->infos[2]->text, "0");
  EXPECT_EQ(ride.Get<RunReward>().Gems(), gems) << "crystals must not count as gems";
  EXPECT_EQ(ride.log.Errors(), "");
}

TEST(ClassicRun, counts_wrecked_cars_and_the_damage_done_to_them) {
  Ride ride("/Race");
  ASSERT_TRUE(ride.RideUntilStarted());
  const auto nextCar = [&] {
    // Takes a car that still drives on its rails and has no CollisionEvents yet, because the test
    // adds its own. If there is none now, the empty reference tells RunUntil to go on waiting.
    for (const auto& car : ride.game.world.FindAll<game::CarEnemy>())
      if (car->IsOnRails() && !car->Get<CollisionEvents>()) return car;
    return engine::Ref<game::CarEnemy>();
  };
  ASSERT_TRUE(ride.RunUntil([&] { return nextCar() != nullptr; }));
  const auto& run = ride.CurrentRun();
  const int damage = run.damageDealt, wrecked = run.wreckedCars;

  const auto car = nextCar();
  auto& account = car->object.Add<CollisionEvents>();
  account.Begin(ValueType::CarsSmall);
  // These touches belong to one hit. Only the hardest, 10000, counts and gives 200; the softer
  // ones before and after it add nothing.
  for (const float impulse : {2000.f, 10000.f, 4000.f}) account.Damage(impulse);
  ride.Run(0.1);
  EXPECT_EQ(run.damageDealt - damage, 200) << "the hardest touch of a hit counts";
  EXPECT_EQ(run.wreckedCars, wrecked) << "the car drives on";

  car->KillTrafficCar(engine::Forward * 60000.f, car->body->WorldCenterOfMass());
  // The wreck brings the car's total to 800, which replaces the 200 from before and is not added
  // to it. The second, much harder touch must not count again.
  for (const float impulse : {800.f, 60000.f}) {
    account.Damage(impulse);
    ride.Run(0.1);
    EXPECT_EQ(run.damageDealt - damage, 800) << "a wreck counts with the car's whole value, once";
  }
  EXPECT_EQ(run.wreckedCars, wrecked + 1);
}

TEST(ClassicRun, counts_a_hit_crate_as_damage_done) {
  Ride ride("/Normal");
  const auto& run = ride.CurrentRun();
  // The run's object exists before the ride starts, which leaves time to put the crate on the
  // track.
  ASSERT_TRUE(ride.RunUntil([&] { return !!run.object; }, 60));
  const auto start = ride.Get<game::Race>().player->transform.Position();
  const engine::Pose ahead{start + engine::Forward * 60.f};
  ASSERT_TRUE(ride.factory.Create("Loose/crate", run.object, ahead).Result());
  ASSERT_TRUE(ride.RideUntilStarted());
  ride.pilot.reset();  // from here on nobody steers; the pilot would avoid the crate
  ASSERT_TRUE(ride.RunUntil([&] { return run.MetresFromStart() > 80; }, 10));
  EXPECT_EQ(run.damageDealt, 40);
}

TEST(ClassicRun, pays_the_player_for_near_misses) {
  Ride ride("/Race");
  ASSERT_TRUE(ride.RideUntilStarted());
  ride.Run(4);
  const auto& earned = ride.Get<RunReward>().earned;
  const int before = earned.nearMisses;
  auto& race = ride.Get<game::Race>();
  race.NearMissed(race.rivals.at(0));
  EXPECT_EQ(earned.nearMisses, before);
  race.NearMissed(race.player);
  EXPECT_EQ(earned.nearMisses, before + 5);
}

TEST(ClassicRun, is_silent_during_a_video_and_shows_no_other_ads_at_first) {
  Ride ride("/Normal");
  ride.Run(10);
  ride.pilot.reset();  // from here on nobody presses buttons; the pilot would ask for ads
  auto& ads = ride.Get<game::IAdsService>();
  const auto& panel = ride.Get<engine::Ads>();
  const auto showsOne = [&] {
    ads.ShowInterstitial("between_runs");
    return panel.Running() != nullptr;
  };
  ads.ShowRewardedVideo("somewhere", [] {});
  ride.Run(1);
  EXPECT_EQ(engine::audio::Volume(), 0);
  ride.Run(engine::Ads::RewardedLength + 1);
  EXPECT_EQ(engine::audio::Volume(), 1);
  ride.Run(engine::Ads::Rest + 1);
  // The rest after the video is over, yet no other ad may appear this early.
  EXPECT_FALSE(showsOne());
  ride.Run(110);
  // The ride's timer is moved by hand, since the ad is expected once 110 more seconds have passed
  // and this timer shows a minute.
  auto& clock = ride.Get<game::TimerService>();
  // Lets the clock of the ride run for a minute.
  for (clock.Play(); clock.RawValue() < 60;) clock.UpdateTime();
  EXPECT_TRUE(showsOne());
}

TEST(ClassicRun, the_player_can_leave_from_the_pause) {
  for (const bool isTester : {false, true}) {
    Ride ride("/Endless");
    ride.Get<game::GameService>().IsDebug = isTester;
    ASSERT_TRUE(ride.RideUntilStarted());
    ride.pilot.reset();
    ASSERT_TRUE(ride.Press("/Pause")) << ride.Buttons();
    // The object is called LOBBY, which Press looks for, while the player reads MENU on it. A
    // tester must see the same.
    ASSERT_TRUE(ride.RunUntil([&] { return !!ride.game.world.FindByName("LOBBY"); }, 3));
    EXPECT_EQ(ride.game.world.FindByName("LOBBY")->Get<game::LabelButton>()->label->text, "MENU");
    ASSERT_TRUE(ride.Press("/LOBBY")) << ride.Buttons();
    EXPECT_TRUE(
        ride.RunUntil([&] { return ride.game.world.ActiveScene().name == "ClassicMenu"; }, 10));
    EXPECT_EQ(ride.log.Errors(), "");
  }
}

TEST(ClassicRun, goes_on_if_pause_was_pressed_during_a_fall) {
  Ride ride("/Endless");
  ASSERT_TRUE(ride.RideUntilStarted());
  ride.Run(1);
  ride.pilot.reset();
  const auto death = ride.Get<game::Race>().player->Get<game::MotoDeath>();
  death->Die();
  // The key is held for a moment and then released, so that the game has a chance to notice it
  // while the bike is down.
  ride.input.Press(engine::Key::Back);
  ride.Run(0.1);
  ride.input.Release(engine::Key::Back);
  EXPECT_FALSE(ride.levelMachine.IsIn<game::LevelStates::Pause>());
  EXPECT_TRUE(ride.RunUntil([&] { return !death->IsDied(); }, 10));
  EXPECT_TRUE(ride.levelMachine.IsIn<game::LevelStates::RaceLoop>());
}

TEST(ClassicRun, restarted_from_the_pause_uses_the_new_bike) {
  for (const char* mode : {"/Race", "/Normal"}) {
    Ride ride(mode);
    ASSERT_TRUE(ride.RideUntilStarted());
    ride.Run(3);
    // Takes the pilot away, so that it does not interfere with the pause menu, but keeps a copy;
    // the same pilot rides on after the restart.
    const auto pilot = std::exchange(ride.pilot, std::nullopt);
    ride.input.Release();
    ASSERT_TRUE(ride.Press("/Pause")) << ride.Buttons();
    ASSERT_TRUE(ride.Press("/RESTART")) << ride.Buttons();
    ride.pilot.emplace(*pilot);
    // Gives the restart time to begin, so that RideUntilStarted does not answer for the old run.
    ride.Run(1);
    ASSERT_TRUE(ride.RideUntilStarted()) << mode;
    ride.Run(2);
    // The bike is looked up again after the restart. Its fall and its return show that the new run
    // listens to this bike and not to the old one.
    const auto death = ride.Get<game::Race>().player->Get<game::MotoDeath>();
    death->Die();
    ASSERT_TRUE(ride.RunUntil([&] { return !death->IsDied(); }, 10)) << mode;
    EXPECT_EQ(ride.log.Errors(), "") << mode;
  }
}

TEST(ClassicRun, a_race_lost_to_a_rival_asks_once_how_to_go_on) {
  Ride ride("/Race");
  // An ASSERT in this function ends only the function, not the whole test.
  const auto lose = [&] {
    ASSERT_TRUE(ride.RideUntilStarted());
    ride.Run(0.5);
    ride.pilot.reset();
    ride.input.Release();
    ride.Get<CoinCounter>().Collect();
    ride.CurrentRun().End(GameResult::RivalWin, 2);
  };
  lose();
  ASSERT_TRUE(ride.Press("/NEW RIVAL")) << ride.Buttons();
  ASSERT_TRUE(ride.RunUntil([&] { return !ride.CurrentRun().IsOver(); }, 30));
  ride.pilot.emplace(ride.game.services);
  lose();
  ASSERT_TRUE(ride.Press("/NEXT")) << ride.Buttons();
  ASSERT_TRUE(ride.RunUntil([&] { return !!ride.Find("RewardWindow/Page/NEXT"); }))
      << "the page with the reward";
  // The first loss offered a new rival. After the second, neither that nor a restart may be
  // offered again.
  EXPECT_FALSE(ride.Find("/RESTART") || ride.Find("/NEW RIVAL")) << ride.Buttons();
  ASSERT_TRUE(ride.Press("RewardWindow/Page/NEXT"));
  EXPECT_TRUE(
      ride.RunUntil([&] { return ride.game.world.ActiveScene().name == "ClassicMenu"; }, 10));
  EXPECT_EQ(ride.log.Errors(), "");
}

TEST(ClassicRun, ends_when_the_time_is_up_and_the_bike_has_stopped) {
  Ride ride("/Cyber");
  ASSERT_TRUE(ride.RideUntilStarted());
  ride.Run(6);
  // Without a time limit, setting the timer to 0 would prove nothing.
  ASSERT_TRUE(ride.Get<RunClock>().IsLimited());
  ride.Get<RunClock>().Timer = 0;
  ride.Run(0.5);
  EXPECT_FALSE(ride.CurrentRun().IsOver()) << "the run goes on while the bike rolls";
  ASSERT_TRUE(ride.RunUntil([&] { return ride.CurrentRun().IsOver(); }, 12));
  EXPECT_EQ(ride.CurrentRun().result, GameResult::Timeout);
}

/// Makes an event happen in the run. `what` is w for a wrecked bike, m for a repair, c for the end
/// of the time, t for added time, f for a fall, g for the finish, a for an arrest.
void MakeHappen(Ride& ride, char what) {
  const auto bike = ride.Get<game::Race>().player;
  const auto health = bike->Get<game::Health>();
  const auto& level = ride.Get<PlayedLevel>().CurrentJob;
  if (what == 'w') health->ApplyDamage(health->Max());
  if (what == 'm') health->Heal();
  if (what == 'c') ride.Get<RunClock>().Timer = 0;
  if (what == 't') ride.Get<RunClock>().AddTime(20);
  if (what == 'f') bike->Get<game::MotoDeath>()->Die();
  if (what == 'a') ride.CurrentRun().End(GameResult::Arrested);
  if (what != 'g') return;
  auto& body = *bike->Get<game::CarControl>()->body;
  // Puts the bike 15 metres before the finish, so that it crosses the line by riding and the run
  // notices it in the usual way. In a level of 1000 metres with 300 behind it, the bike is moved
  // by 685.
  const float left = level.LevelLength - ride.CurrentRun().MetresFromStart();
  body.SetPosition(body.Position() + engine::Forward * (left - 15));
}

TEST(ClassicRun, ends_soon_and_pays_once_or_goes_on_whatever_happens) {
  using enum GameResult;
  // Each letter is an event of MakeHappen, and the events come 0.3 seconds apart. An empty result
  // means that the run must go on. In "cg", the bike still rolls over the finish after the time is
  // up and wins; in "wg", the wrecked bike must not reach it any more.
  const std::pair<const char*, std::optional<GameResult>> cases[]{
      {"wc", CarTrashed}, {"cwm", Timeout},   {"ctw", CarTrashed}, {"cf", Timeout},
      {"wf", Timeout},    {"wg", CarTrashed}, {"cg", Win},         {"wmg", Win},
      {"wac", Arrested},  {"wm", {}},         {"ct", {}}};
  for (const auto& [story, end] : cases) {
    Ride ride("/Normal");
    ASSERT_TRUE(ride.RideUntilStarted());
    ride.Run(4);
    const int before = ride.Gems();
    const auto& run = ride.CurrentRun();
    for (const char* what = story; *what; ++what) {
      MakeHappen(ride, *what);
      ride.Run(0.3);
    }
    // After a fall, the player gets a repaired bike, and the run goes on. Lets the time run out, so
    // that the run ends.
    if (std::string_view(story) == "wf") MakeHappen(ride, 'c');
    EXPECT_EQ(ride.RunUntil([&] { return run.IsOver(); }, 10), end.has_value()) << story;
    EXPECT_EQ(run.result, end) << story;
    if (!end) {
      EXPECT_GT(ride.Get<game::Race>().player->Get<game::CarControl>()->speed, 20) << story;
      continue;
    }
    const auto& level = ride.Get<PlayedLevel>().CurrentJob;
    // A lost run must not show the full distance, even in "wg", where the bike was put just before
    // the finish.
    if (*end != Win)
      EXPECT_LT(run.Ridden(), level.LevelLength) << story << ": the finish was not reached";
    EXPECT_EQ(ride.Gems() - before, ride.Get<RunReward>().Gems()) << story;
    EXPECT_EQ(ride.log.Errors(), "") << story;
  }
}

TEST(ClassicRun, starts_fresh_in_every_mode_after_any_other_mode) {
  // The modes to play. Each mode comes once right after each other mode.
  std::vector<GameType> order;
  // With three modes this gives 0 1, 0 2, 1 2, and the mode 0 added at the end closes the chain: 0
  // 1 0 2 1 2 0 holds each of the six changes once.
  for (size_t i = 0; i < std::size(Modes); ++i)
    for (size_t j = i + 1; j < std::size(Modes); ++j)
      order.insert(order.end(), {Modes[i], Modes[j]});
  order.push_back(Modes[0]);
  // One program plays all the runs, because the test is about what a run leaves behind for the
  // next.
  Ride ride;
  for (const GameType mode : order) {
    ASSERT_TRUE(
        ride.RunUntil([&] { return ride.game.world.ActiveScene().name == "ClassicMenu"; }, 60))
        << ride.Buttons();
    ride.Run(0.5);
    ride.Get<GameLoader>().Play(mode);
    ASSERT_TRUE(ride.RideUntilStarted()) << engine::NameOf(mode);
    ride.Run(0.5);
    const auto& run = ride.CurrentRun();
    auto& clock = ride.Get<RunClock>();
    const auto& level = ride.Get<PlayedLevel>().CurrentJob;
    const auto bike = ride.Get<game::Race>().player;
    const std::string_view name = engine::NameOf(mode);
    EXPECT_EQ(clock.IsLimited(), level.TimeOnStart > 0) << name;
    if (clock.IsLimited()) EXPECT_NEAR(clock.Timer, level.TimeOnStart, 1) << name;
    // The gates divide the level into one stretch more than there are gates: 3 gates in 4000
    // metres would stand 1000 apart. The endless mode uses a fixed stretch of 5500.
    const float toGate = mode == GameType::Endless
                             ? 5500
                             : level.LevelLength / static_cast<float>(level.GatesCount + 1);
    EXPECT_NEAR(clock.CHECKPOINT_LENGTH, toGate, 1) << name;
    EXPECT_NEAR(clock.distance_to_goal, toGate - run.MetresFromStart(), 3) << name;
    EXPECT_NEAR(run.Ridden(), 10, 20) << name;
    EXPECT_EQ(bike->Get<game::Health>()->Value(), 1) << name;
    EXPECT_EQ(run.object->GetInChildren<LivesView>()->Left(), 3) << name;
    if (const auto bar = run.object->GetInChildren<LevelProgressBar>())
      EXPECT_LT(bar->bars.front().filler->fill, 0.05f) << name;
    // Leaves the run with little time and a damaged bike. The next run must not be affected.
    clock.Timer = std::min(clock.Timer, 3.f);
    bike->Get<game::Health>()->ApplyDamage(0.9f * bike->Get<game::Health>()->Max());
    bike->Get<game::MotoDeath>()->Die();
    ride.Run(0.5);
    ride.CurrentRun().Leave();
    ride.Get<game::GameStateMachine>().Enter<game::GameStates::LoadGarage>(game::GuestLevel);
  }
  EXPECT_EQ(ride.log.Errors(), "");
}

TEST(ClassicRun, of_the_campaign_is_lost_if_the_player_never_touches_the_screen) {
  for (const int won : {0, 4, 5}) {
    const ::test::Folder folder;
    engine::SettingsStore(folder.path).SetInt("Progress", won);
    Ride ride("/Normal", folder.path);
    ASSERT_TRUE(ride.RideUntilStarted());
    ride.pilot.reset();
    ride.input.Release();
    ASSERT_TRUE(ride.RunUntil([&] { return ride.CurrentRun().IsOver(); }, 120)) << won;
    EXPECT_NE(ride.CurrentRun().result, GameResult::Win) << won;
  }
}

/// Without touches, most runs end because the time is up, the police arrest the player, or the bike
/// is wrecked. A race does not even start.
TEST(ClassicRun, earns_nothing_if_the_player_never_touches_the_screen) {
  for (const char* mode : {"/Normal", "/Cyber", "/Heist", "/Endless", "/Race"}) {
    // Seeds again for each mode, so that a result does not depend on the modes played before it.
    engine::random::Seed(1);
    Ride ride(mode);
    ASSERT_TRUE(ride.RunUntil([&] { return !!ride.CurrentRun().object; }, 60)) << mode;
    ride.pilot.reset();
    ride.input.Release();
    const std::string before = Page(ride);
    const bool isOver = ride.RunUntil([&] { return ride.CurrentRun().IsOver(); }, 150);
    EXPECT_EQ(isOver, !ride.Get<PlayedLevel>().IsRace()) << mode;
    EXPECT_EQ(Page(ride), before) << mode;
    EXPECT_EQ(ride.Get<RunReward>().Gems(), 0) << mode << ": the result says so";
  }
}

TEST(ClassicRun, pays_more_for_each_overtake_in_a_row_up_to_the_tenth) {
  OvertakeCounter counter;
  counter.Begin(5);
  std::vector<int> paid;
  for (int i = 0; i < 14; ++i) {
    const int before = counter.TotalReward;
    counter.Add();
    paid.push_back(counter.TotalReward - before);
  }
  // The overtake number n pays n times 5 up to the tenth, which pays 50. The eleventh pays the
  // plain 5, and from the twelfth on a new row counts up from 5.
  EXPECT_EQ(paid, (std::vector{5, 10, 15, 20, 25, 30, 35, 40, 45, 50, 5, 5, 10, 15}));
}

TEST(ClassicRun, ignores_the_upgrades_of_the_live_game) {
  game::WholeGame ride({.level = {},
                        .hasPilot = true,
                        .scene = "ClassicSplash/Heist",
                        .settings = [](auto& settings) { settings.SetInt("LaunchCount", 1); },
                        .player =
                            [](game::PlayerData& player) {
                              for (game::CarData& bike : player.Moto.Bought)
                                bike.Upgrades = {.Speed = 5, .Handle = 5, .Nitro = 5};
                            }});
  ASSERT_TRUE(ride.RunUntilIn<game::LevelStates::RaceLoop>(90));
  const auto control = ride.race.player->Get<game::CarControl>();
  EXPECT_EQ(control->nitro->Strength, 0);
  EXPECT_NEAR(control->MaxSpeed, 110, 3);
}

TEST(ClassicRun, sets_up_the_camera_for_races_and_heists) {
  // Only the first entry names the type, and the list takes it from there. The endless mode is the
  // counterexample, with neither setting on.
  for (const auto& [mode, isRace, isHeist] :
       {std::tuple("/Race", true, false), {"/Heist", false, true}, {"/Endless", false, false}}) {
    Ride ride(mode);
    ASSERT_TRUE(ride.RideUntilStarted()) << mode;
    const auto& view = ride.game.world.Find<game::CameraScript>()->rigs.settings;
    EXPECT_EQ(view.isRace, isRace) << mode;
    EXPECT_EQ(view.isHeist, isHeist) << mode;
  }
}

TEST(ClassicRun, a_knockout_race_drops_the_last_rider_at_each_gate) {
  Ride ride("/RaceKnockout");
  ASSERT_TRUE(ride.RideUntilStarted());
  const auto gates = ride.game.world.Find<Knockouter>();
  const auto player = ride.race.player;
  // Moves all riders through the gate in the same frame, and the player `playerAhead` metres past
  // it.
  const auto passGate = [&](float playerAhead) {
    // The gate's place is worked out before anyone is moved, since the distance to it is measured
    // from the player.
    const float gate = player->transform.Position().z + gates->DistanceToGate();
    float ahead = 10;
    // A copy, so that adding the player does not change the race's own list of rivals.
    auto bikes = ride.race.rivals;
    bikes.push_back(player);
    for (const auto& bike : bikes) {
      auto& body = *bike->Get<game::CarControl>()->body;
      engine::Vector3 place = body.Position();
      // The rivals land 15, 20 and 25 metres past the gate, because ahead is raised before it is
      // used.
      place.z = gate + (bike == player ? playerAhead : ahead += 5);
      body.SetPosition(place);
    }
    ride.Run(0.1);
  };
  EXPECT_EQ(gates->RacersLeft(), 4);
  // At 40 metres the player leads, so the rival at 15 is last and drops out. At 5 metres, in the
  // second call, the player is the last of the remaining three, which means third place.
  passGate(40);
  EXPECT_EQ(gates->RacersLeft(), 3);
  EXPECT_FALSE(ride.CurrentRun().IsOver());
  passGate(5);
  EXPECT_EQ(ride.CurrentRun().result, GameResult::KnockThirdPlace);
  ride.Run(0.5);
  EXPECT_TRUE(ride.game.world.FindByName("KnockedOut")->GetInChildren<engine::Text>()->IsSeen());
  EXPECT_EQ(ride.Get<RaceManager>().Progress(), 0);
}

/// Returns the progress that the player would see after a restart of the program. Reads it from the
/// saved files. The text has the same format as that of Page().
std::string PageAfterStart(Ride& ride, const std::filesystem::path& data) {
  ride.game.settings.Flush();  // another thread must not replace a file that is being copied
  // Works on a copy, since opening an archive can change its files, for example by completing an
  // interrupted save.
  const ::test::Folder copy;
  std::filesystem::copy(data, copy.path, std::filesystem::copy_options::recursive);
  engine::SaveFolder saves(copy.path);
  game::legacy::DataProvider files(saves);
  engine::SettingsStore settings(saves);
  const Archive archive(files, settings);
  PlayerStatsData purse;
  MissionListData missions;
  BoostersDataManager boosters;
  EXPECT_TRUE(archive.TryLoad(purse));
  archive.TryLoad(missions);
  if (const std::string used = archive.GetText("GameBoosters"); !used.empty())
    engine::ReadJson(boosters, std::string_view(used), "boosters");
  // A shield in the saved list is no longer free, so a count of 0 means that the player still has
  // it. The comparison prints as true or false, as in Page.
  std::string text = fmt::format("gems {}, tickets {}, record {:.1f}, shield {}",
                                 purse.RegularCurrency, purse.GoldCurrency, purse.EndlessRecord,
                                 std::ranges::count(boosters.BoostersData, BoosterType::Shield,
                                                    &BoosterData::BoosterType) == 0);
  for (const MissionProgressPair& mission : missions.progress)
    text += fmt::format(", {}", mission.Current);
  return text;
}

// The order matters: the test takes everything before KilledInPause for a way that ends the run
// and pays it. For the last two nothing is killed; the test just reads the files as a sudden death
// would leave them.
enum class Exit { Won, Lost, Menu, Restart, Closed, KilledInPause, Killed };

TEST(ClassicRun, saves_all_that_its_pages_have_shown_however_it_ends) {
  for (const GameType mode : Modes) {
    const ::test::Folder folder;
    // The player has won enough levels to own several boosters.
    engine::SettingsStore(folder.path).SetInt("Progress", 10);
    Ride ride("", folder.path);
    ride.game.settings.SetInt("BoosterShopActive", 0);
    const auto isInMenu = [&] { return ride.game.world.ActiveScene().name == "ClassicMenu"; };
    ride.Get<MissionManager>().Save();
    int ends = 0, promised = 0;
    // Notes the reward at the very moment the run ends. What the purse gains must match it later.
    ride.CurrentRun().Ended.Add(&ride, [&](GameResult) {
      ++ends;
      promised = ride.Get<RunReward>().Gems();
    });
    // Closed comes last, because it tells the world to quit.
    for (const Exit exit : {Exit::Restart, Exit::Won, Exit::Lost, Exit::Menu, Exit::KilledInPause,
                            Exit::Killed, Exit::Closed}) {
      const auto name = fmt::format("{}, way {}", engine::NameOf(mode), static_cast<int>(exit));
      ASSERT_TRUE(ride.RunUntil(isInMenu, 60)) << name;
      ride.Run(0.5);
      ride.Get<GameLoader>().Play(mode);
      ASSERT_TRUE(ride.RideUntilStarted()) << name;
      // What a start would load now. A run that is killed without a pause must fall back to
      // exactly this.
      const std::string saved = PageAfterStart(ride, folder.path);
      EXPECT_EQ(saved, Page(ride)) << name;
      const int before = ride.Gems();
      ends = 0;

      ride.Run(2);
      // These steps change the shield, the gems and what missions may count, so that a forgotten
      // save shows up as a difference in the text.
      ride.Get<BoosterManager>().SetBoosterToGame(BoosterType::Shield);
      for (int i = 0; i < 5; ++i) ride.Get<CoinCounter>().Collect();
      ride.race.Overtaken(ride.race.player, {});
      const auto pilot = std::exchange(ride.pilot, std::nullopt);
      ride.input.Release();
      const auto press = [&](const char* button) {
        EXPECT_TRUE(ride.Press("/Pause") && ride.Press(button)) << name << ride.Buttons();
      };
      if (exit == Exit::Won) ride.CurrentRun().End(GameResult::Win);
      if (exit == Exit::Lost) ride.CurrentRun().End(GameResult::CarTrashed, 2);
      if (exit == Exit::Menu) press("/LOBBY");
      if (exit == Exit::Restart) press("/RESTART");
      if (exit == Exit::Closed) ride.game.world.TellQuit();
      if (exit == Exit::KilledInPause) EXPECT_TRUE(ride.Press("/Pause")) << name;
      ride.Run(0.1);

      if (exit < Exit::KilledInPause || exit == Exit::Closed) {
        EXPECT_EQ(ends, 1) << name;
        EXPECT_GE(promised, 50) << name;
        EXPECT_EQ(ride.Gems() - before, promised) << name;
        EXPECT_EQ(PageAfterStart(ride, folder.path), Page(ride)) << name;
      } else {
        EXPECT_EQ(ends, 0) << name;
        EXPECT_EQ(ride.Gems(), before) << name;
        // Neither kind of death pays the run. Pausing has saved the rest, such as the used shield,
        // so the files match the page; without a pause they still hold the state from the start.
        EXPECT_EQ(PageAfterStart(ride, folder.path), exit == Exit::Killed ? saved : Page(ride))
            << name;
      }
      EXPECT_EQ(ride.log.Errors(), "") << name;
      // The runs that count as killed have not ended yet, so each run is left here before the menu
      // is loaded again.
      ride.CurrentRun().Leave();
      ride.Get<game::GameStateMachine>().Enter<game::GameStates::LoadGarage>(game::GuestLevel);
      ride.pilot.emplace(*pilot);
    }
  }
}

TEST(BoosterShop, leads_back_to_the_menu_with_the_back_key) {
  game::WholeGame game({.level = {},
                        .scene = "ClassicSplash/Normal",
                        .settings = [](engine::SettingsStore& settings) {
                          settings.SetInt("LaunchCount", 3);
                          settings.SetInt("Progress", 8);
                        }});
  ASSERT_TRUE(game.RunUntil([&] { return !!game.Find("/Shield"); })) << game.Buttons();
  const int gems = game.Get<PlayerStats>().RegularCurrency();
  game.input.Press(engine::Key::Back);
  ASSERT_TRUE(game.RunUntil([&] { return game.game.world.ActiveScene().name == "ClassicMenu"; }));
  // Runs on in the menu, so that a late payment or error would still be noticed.
  game.Run(5);
  EXPECT_EQ(game.Get<PlayerStats>().RegularCurrency(), gems);
  EXPECT_EQ(game.log.Errors(), "");
}

TEST(BoosterShop, stays_closed_on_a_level_without_cars) {
  game::WholeGame game({.level = {},
                        .scene = "ClassicSplash/Normal",
                        .settings = [](engine::SettingsStore& settings) {
                          settings.SetInt("LaunchCount", 3);
                          settings.SetInt("Progress", 9);
                        }});
  // This game asks for no pilot, so if the shop opened, nobody would close it and the race loop
  // would not be reached in time.
  EXPECT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60)) << game.Buttons();
}

}  // namespace
}  // namespace classic
