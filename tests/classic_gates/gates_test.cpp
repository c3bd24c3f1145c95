// Tests the needle of the start duel, the longest distance that is saved for each level, and the
// gates that repair the bike.
#include "bike/health.h"
#include "bike/odometer.h"
#include "classic/endless/endless_gate.h"
#include "classic/endless/endless_objects.h"
#include "classic/gates/game_score_mileage.h"
#include "classic/gates/race_startup_minigame.h"
#include "classic/levels/job_manager.h"
#include "classic/run/run.h"
#include "flow/whole_game.h"

namespace classic {
namespace {

constexpr float Frame = 1 / 60.f;

// Returns where the needle stands after the throttle was held from rest. It adds up single frames
// as the game does, so 0.3 seconds are about 18 steps.
float Held(float mass, float seconds) {
  float rpm = 0;
  for (; seconds > 0; seconds -= Frame)
    rpm = RaceStartupMinigame::MoveNeedle(rpm, true, RaceStartupMinigame::NeedleSpeed(mass), Frame);
  return rpm;
}

TEST(StartNeedle, moves_more_slowly_on_a_heavy_bike_and_stays_on_the_dial) {
  EXPECT_GT(Held(800, 0.3f), Held(1250, 0.3f));
  EXPECT_GT(Held(1250, 0.3f), Held(2000, 0.3f));
  EXPECT_GT(Held(2000, 0.3f), Held(3000, 0.3f));
  EXPECT_GT(Held(3000, 0.3f), 0);
  // Both ends of the dial hold. A minute of throttle must not go past 1, and a needle that falls
  // from 0.001 must stop at 0 and not below it.
  EXPECT_LE(Held(800, 60), 1);
  EXPECT_EQ(RaceStartupMinigame::MoveNeedle(0.001f, false, 1, Frame), 0);
  EXPECT_GT(RaceStartupMinigame::NeedleSpeed(0), 0) << "a bike without mass";
}

TEST(Mileage, of_a_level_is_kept_for_its_next_ride) {
  game::WholeGame game(
      {.hasPilot = true,
       .scene = "ClassicSplash/Normal",
       .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  game.Run(6);
  const auto mileage = game.Get<classic::Run>().object->GetInChildren<GameScoreMileage>();
  const float ridden = mileage->Ridden();
  ASSERT_GT(ridden, 100);
  // The record is written when the run ends, so it is still 0 during the first ride.
  EXPECT_EQ(mileage->Best(), 0);
  game.Get<classic::Run>().End(GameResult::CarTrashed);
  EXPECT_EQ(mileage->Best(), ridden);
  // Best looks up the record of the level that is current at the time of the call. Changing the
  // number is enough to ask for another level, without a new ride.
  ++game.Get<PlayedLevel>().CurrentJob.number;
  EXPECT_EQ(mileage->Best(), 0) << "the next level has no record yet";
  // The metres lose their fraction, are filled up to six digits and are split into groups of
  // three.
  EXPECT_EQ(MileageText(12640.4f), "012 640 m");
}

TEST(Mileage, of_a_new_players_first_ride_belongs_to_no_level) {
  // No launch count is set here, so the game starts as it does for a new player.
  game::WholeGame game({.hasPilot = true, .scene = "ClassicSplash"});
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  game.Run(6);
  game.Get<classic::Run>().End(GameResult::CarTrashed);
  const auto mileage = game.Get<classic::Run>().object->GetInChildren<GameScoreMileage>();
  EXPECT_GT(mileage->Best(), 0);
  // With a manager the played level is one of the campaign's, and the distance just ridden must
  // not count as that level's record.
  game.Get<PlayedLevel>().manager = &game.Get<JobManager>();
  EXPECT_EQ(mileage->Best(), 0);
}

TEST(EndlessGates, every_fifth_one_repairs_the_bike) {
  game::WholeGame game(
      {.hasPilot = true,
       .scene = "ClassicSplash/Endless",
       .settings = [](engine::SettingsStore& settings) { settings.SetInt("LaunchCount", 3); }});
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  // Gates are counted from 0, so number 3 is the fourth and number 4 is the fifth.
  for (const auto& [gate, mends] : {std::pair{3, false}, {4, true}}) {
    const auto bike = game.race.player;
    // The fourth gate repairs nothing, so the damage adds up and the fifth gate meets a bike that
    // was hit twice.
    bike->Get<game::Health>()->ApplyDamage(0.3f * bike->Get<game::Health>()->Max());
    const float health = bike->Get<game::Health>()->Value();
    const auto made = game.factory.Create(EndlessObjectCreator::GateAddress).Result();
    // The gate is put right where the bike is, so the bike passes it within the next two frames.
    made->transform.SetPosition(bike->transform.Position());
    made->Get<EndlessGate>()->Begin(gate, 25);
    game.Frame();
    game.Frame();
    EXPECT_EQ(bike->Get<game::Health>()->Value() > health, mends) << gate;
  }
}

}  // namespace
}  // namespace classic
