// Runs against the clock can have patients on board. Tests how the windows after such a run show
// them and the reward for rescuing them.
#include <gtest/gtest.h>

#include "app/game.h"
#include "bike/health.h"
#include "classic/rescue/patients.h"
#include "classic/results/result_window.h"
#include "classic/results/reward_window.h"
#include "classic/scenes/results.h"
#include "engine/device/input.h"
#include "engine/log.h"
#include "flow/whole_game.h"
#include "ui/kit/icons.h"

namespace classic {
namespace {

// A game in its splash scene, in which the tests create single windows without riding. The log is
// declared first, so it also captures what the game reports while it starts, and TearDown fails a
// test that left an error there.
struct Rescue : testing::Test {
  engine::log::Capture log;
  engine::Input input;
  app::Game game{{.assets = "assets", .scene = "ClassicSplash"}};

  void SetUp() override { game.services.AddInstance(input); }
  void TearDown() override { EXPECT_EQ(log.Errors(), ""); }
  void Run(float seconds) {
    // Runs frames until their real durations add up to the wanted time, so the last frame may go
    // slightly past it.
    for (; seconds > 0; seconds -= engine::Time::RealDelta()) game.world.Frame(false);
  }
};

TEST_F(Rescue, patients_who_live_are_rescued_if_the_run_was_won) {
  for (const bool isWon : {true, false}) {
    auto& window = *game.world.Create("Result", DrawResultWindow).Get<ResultWindow>();
    window.Initialize({.isFinish = isWon, .patients = {Patient(60), Patient(0)}});
    Run(4);
    const auto& shown = window.patients->patientsRenderers;
    EXPECT_EQ(shown[0]->health->text, "60%");
    // The living patient gets the check mark only in the won run; the dead one gets it in neither.
    EXPECT_EQ(shown[0]->icon->sprite == game::Icon::Check, isWon);
    EXPECT_FALSE(shown[1]->icon->sprite == game::Icon::Check);
    window.object.Destroy();
  }
}

TEST(RescueRide, hurts_the_patients_with_each_blow_also_after_a_repair) {
  constexpr int FirstWithPatients = 8;
  game::WholeGame game({.hasPilot = true,
                        .scene = "ClassicSplash/Normal",
                        .settings = [](engine::SettingsStore& settings) {
                          settings.SetInt("LaunchCount", 3);
                          settings.SetInt("Progress", FirstWithPatients);
                        }});
  ASSERT_TRUE(game.RunUntilIn<game::LevelStates::RaceLoop>(60));
  const auto health = game.race.player->Get<game::Health>();
  const auto patients = game.game.world.Find<InGamePatientListRenderer>()->patientsRenderers;
  int before = 100;
  for (int blow = 0; blow < 2; ++blow) {
    // Each blow takes a fifth of the bike's full health, and the repair afterwards must not heal
    // the patient, so the second text has to be lower than the first.
    health->ApplyDamage(0.2f * health->Max());
    const int left = std::stoi(patients.front()->health->text);
    EXPECT_LT(left, before);
    before = left;
    health->Heal();
  }
}

TEST_F(Rescue, two_rescues_show_the_distance_reward_rising) {
  for (const int rescued : {1, 2}) {
    auto& window = *game.world.Create("Reward", DrawRewardWindow).Get<RewardWindow>();
    window.Initialize({.rescued = rescued, .earned = {.distance = 500, .rescue = 200}});
    // A reference, so the later checks read the text as it is then.
    const std::string& distance = window.cells.front()->valueForIcon->text;
    Run(1);
    // One rescue shows the sum of 500 and 200 at once. With two, the text still shows 500 here and
    // has counted up to 700 by the second look.
    EXPECT_EQ(distance, rescued > 1 ? "500" : "700");
    Run(4);
    EXPECT_EQ(distance, "700");
    EXPECT_FALSE(window.aliveSign->object.IsActive());
    window.object.Destroy();
  }
}

}  // namespace
}  // namespace classic
