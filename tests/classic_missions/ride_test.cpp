// Tests that missions count what happens on the road, and that these counts are saved.
#include "app/game.h"
#include "app/pilot.h"
#include "bike/nitro.h"
#include "classic/missions/mission_manager.h"
#include "classic/missions/win_conditions.h"
#include "classic/run/run.h"
#include "classic_missions/own_missions.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/device/input.h"
#include "engine/log.h"
#include "engine/scene/scene.h"
#include "engine/ui/interface.h"
#include "race/race.h"
#include "support/folder.h"
#include "support/own_level.h"

#include <gtest/gtest.h>

namespace classic {
namespace {

// Runs the real game frame by frame on a level and missions of its own, and checks which counts
// the ride has changed. A frame passes the touches to the interface first and then moves the
// world; the pilot makes the touches in Frame, and the test makes them itself with FrameAlone. Row
// builds on this to bring the player to two overtakes in a row, so that a test can see whether the
// row survives what the finger does next.
struct Ride {
  app::Game game;
  engine::Input input;
  app::Pilot pilot;

  // The comma expression fixes the order: the level and the missions are replaced and the input is
  // registered after the game exists but before it starts. Its last operand, game.services, is
  // what the pilot receives. The input must be declared before the pilot, because members are
  // built in that order.
  explicit Ride(const std::filesystem::path& folder)
      : game({.assets = "assets", .data = folder, .scene = "ClassicSplash"}),
        pilot((game.settings.SetInt("LaunchCount", 1), RideOnOwnLevel(),
               BringOwnMissions(game.services.Get<engine::Resources>()),
               game.services.AddInstance(input), game.Start(), game.services)) {}

  /// Replaces the campaign's first level, so that changes of the shipped level break no test.
  void RideOnOwnLevel() {
    auto& levels = game.services.Get<game::StaticDataService>().Tables().levels;
    test::BecomesOwn("coast")(*levels.Find(3));
  }
  // The name must be one of the own missions, since the search result is used without a check.
  Mission& Find(std::string_view name) {
    const auto all = game.services.Get<MissionManager>().List().Missions();
    return *std::ranges::find(all, name, &Mission::Name);
  }
  void Frame() {
    pilot.Act();
    FrameAlone();
  }
  /// Runs one frame in which the pilot does not touch the screen.
  void FrameAlone() {
    input.NextFrame();
    game.world.System<engine::Interface>().TakeInput(input);
    game.world.Frame(false);
  }
};

TEST(MissionEvents, a_ride_counts_for_the_missions_that_it_fits_and_for_no_others) {
  engine::log::Capture log;
  const test::Folder place;
  engine::random::Seed(1);
  {
    Ride ride(place.path);
    int overtakes = 0;
    // The signal also reports bikes other than the player's, so those are left out of the count.
    ride.game.services.Get<game::Race>().Overtaken.Add(&overtakes, [&](auto bike, auto) {
      if (bike == ride.game.services.Get<game::Race>().player) ++overtakes;
    });
    auto& level = ride.game.services.Get<WinConditions>().Conditions();
    // The level already has one condition, so these become level[1] with 50 m and level[2] with
    // 100000 m. Leaving the oncoming lane resets a count that is short of its target and keeps one
    // that has reached it. The second target is out of reach and therefore shows the reset.
    for (const int metres : {50, 100000}) {
      ComplitionCondition& way = level.emplace_back();
      way.Kind = MissionEventKind::OvertakingDistance;
      way.Target = metres;
    }
    const auto& run = ride.game.services.Get<classic::Run>();
    for (int frame = 0; frame < 60 * 150 && !run.IsOver(); ++frame) ride.Frame();
    ASSERT_TRUE(run.IsWon());
    ASSERT_GE(overtakes, 3);
    EXPECT_TRUE(ride.Find("ThreeInARow").Condition().IsReached());
    EXPECT_GT(ride.Find("BurnNitro").Condition().Current, 0) << "overtakes bring nitro";
    EXPECT_TRUE(level[1].IsReached()) << "the player rode in the oncoming lane";
    EXPECT_LT(level[2].Current, 2000) << "the player left the oncoming lane again";
    EXPECT_FALSE(ride.Find("WinARace").Condition().IsReached()) << "the ride had no rivals";
    EXPECT_EQ(ride.Find("WinLevels").Condition().Current, 0) << "this mission is not open yet";
  }
  // The first game has ended with the block above. This one starts on the same folder, so a count
  // that is still full must have been read from disk.
  Ride again(place.path);
  EXPECT_TRUE(again.Find("ThreeInARow").Condition().IsReached());
  EXPECT_EQ(log.Errors(), "");
}

TEST(MissionEvents, nitro_that_still_burns_at_the_finish_counts) {
  const test::Folder place;
  Ride ride(place.path);
  auto& missions = ride.game.services.Get<MissionManager>();
  Mission& longNitro = ride.Find("LongNitro");
  // Closes ThreeInARow, BurnNitro and WinARace. LongNitro, sixth in the order, is then the third
  // open mission and begins to count.
  while (std::ranges::count(missions.List().ActiveMissions(), &longNitro) == 0) {
    Mission& first = *missions.List().ActiveMissions()[0];
    first.Condition().Current = first.Condition().Target;
    missions.CloseMission(first);
  }
  const auto& player = ride.game.services.Get<game::Race>().player;
  // There is no player until the race has set one up. The reference is read anew at each call, so
  // the lambda sees the player as soon as he appears.
  const auto nitro = [&] { return player ? player->Get<game::Nitro>() : nullptr; };
  for (int frame = 0; frame < 60 * 60 && !(nitro() && nitro()->IsActive()); ++frame) {
    ride.Frame();
    if (!nitro()) continue;
    nitro()->FillMax();
    nitro()->Begin();
  }
  for (int frame = 0; frame < 60 * 2; ++frame) ride.FrameAlone();
  ASSERT_TRUE(nitro()->IsActive());
  // A use of nitro is counted as one length when it is over, so nothing has been counted while it
  // burns.
  EXPECT_FALSE(longNitro.Condition().IsReached());
  auto& run = ride.game.services.Get<classic::Run>();
  run.isRidden = true;
  // Ends the run by hand with the nitro still active. The stretch ridden so far must be reported
  // now, because the nitro has not gone out by itself.
  run.End(GameResult::Win);
  EXPECT_TRUE(longNitro.Condition().IsReached());
}

/// A ride in which the player has overtaken two cars in a row and still holds the throttle.
struct Row : Ride {
  game::Race& race = game.services.Get<game::Race>();

  // Reports two overtakes by hand, so the count is 2 of 3: a row that survives shows 2 and a
  // broken one 0. The nitro is filled so that a double tap can start it.
  explicit Row(const std::filesystem::path& folder) : Ride(folder) {
    const auto& run = game.services.Get<classic::Run>();
    for (int frame = 0; frame < 60 * 60 && !run.isRidden; ++frame) Frame();
    Hold(1);
    race.player->Get<game::Nitro>()->FillMax();
    for (int i = 0; i < 2; ++i) race.Overtaken(race.player, nullptr);
  }
  // Runs whole frames, so it can last up to one frame longer than asked.
  void Pass(double seconds) {
    for (; seconds > 0; seconds -= engine::Time::RealDelta()) FrameAlone();
  }
  // The finger stays down after this returns, until LetGo.
  void Hold(double seconds) {
    input.Press(engine::Vector2{720, 1000});
    Pass(seconds);
  }
  void LetGo(double seconds) {
    input.Release();
    Pass(seconds);
  }
  // Finds the button by the end of its path. With the release it takes about 1.05 s.
  void Tap(std::string_view button) {
    for (const auto& thing : game.world.System<engine::Interface>().Touchables())
      if (thing.path.ends_with(button)) input.Press(thing.at);
    Pass(0.05);
    LetGo(1);
  }
  int Count() { return Find("ThreeInARow").Condition().Current; }
};

TEST(MissionEvents, a_double_tap_that_starts_nitro_does_not_end_a_row_of_overtakes) {
  for (const auto& [secondsApart, isDouble] : {std::pair{0.2, true}, {0.35, true}, {0.6, false}}) {
    const test::Folder place;
    Row row(place.path);
    row.LetGo(0.1);
    row.Hold(0.1);
    // The time counts from press to press: the hold of 0.1 s above is part of it, so 0.35 s means
    // 0.25 s without a finger.
    row.LetGo(secondsApart - 0.1);
    row.Hold(1);
    EXPECT_EQ(row.race.player->Get<game::Nitro>()->IsActive(), isDouble) << secondsApart;
    EXPECT_EQ(row.Count(), isDouble ? 2 : 0) << secondsApart;
  }
}

TEST(MissionEvents, a_pause_does_not_end_a_row_of_overtakes) {
  for (const bool holdsInTime : {true, false}) {
    const test::Folder place;
    Row row(place.path);
    row.LetGo(0.2);
    row.Tap("/Pause");
    row.Tap("/RESUME");
    // Without this the finger is back about 1 s after the tap on RESUME, still within the
    // countdown. With it the ride goes on while the throttle is free, and the row ends.
    if (!holdsInTime) row.LetGo(3);  // the ride goes on after a countdown
    row.Hold(4);
    EXPECT_EQ(row.Count(), holdsInTime ? 2 : 0);
  }
}

}  // namespace
}  // namespace classic
