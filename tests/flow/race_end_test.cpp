#include "whole_game.h"

#include "../support/folder.h"
#include "bike/moto_death.h"
#include "economy/price_service.h"
#include "economy/race_reward_service.h"
#include "engine/physics/physics.h"
#include "engine/sdk/ads.h"
#include "flow/finish.h"
#include "flow/game_service.h"
#include "ui/game_hud.h"

namespace flow {
namespace {

using namespace LevelStates;

/// A race that runs; the player stands on the road until somebody moves him.
struct Race : WholeGame {
  explicit Race(Setup setup = {}) : WholeGame(std::move(setup)) {
    if (!RunUntilIn<RaceLoop>(60)) ADD_FAILURE() << "no race: " << levelMachine.ActiveStateName();
    Run(1);
  }

  engine::SceneObject& Bike() { return *factory.Player; }
  void PutAt(engine::SceneObject& bike, float beforeGate) {
    auto& body = *bike.Get<engine::RigidBody>();
    auto place = body.Position();
    place.z = factory.Finish->transform.Position().z - beforeGate;
    body.SetPosition(place);
  }
  void Crash() { Bike().Get<bike::MotoDeath>()->Die(); }
};

// --- crashes

TEST(Crash, two_revives_are_free_then_one_costs_a_video_then_the_race_is_lost) {
  Race race;
  for (int i = 0; i < 2; ++i) {
    race.Crash();
    ASSERT_TRUE(race.levelMachine.IsIn<Death>());
    ASSERT_TRUE(race.RunUntilIn<RaceLoop>(5));
    race.Run(2);
    ASSERT_FALSE(race.Bike().Get<bike::MotoDeath>()->IsDied());
    ASSERT_TRUE(race.Find("GameHud/Pause")) << race.Buttons();
  }
  race.Crash();
  ASSERT_TRUE(race.Press("REVIVE")) << race.Buttons();
  ASSERT_TRUE(race.RunUntilIn<RaceLoop>(10)) << race.Buttons();
  race.Run(2);
  race.Crash();
  ASSERT_TRUE(race.Press("RESTART")) << race.Buttons();
  ASSERT_TRUE(race.RunUntilIn<RaceLoop>());
  EXPECT_EQ(race.Bike().Get<bike::MotoDeath>()->DeathCount(), 0);
  EXPECT_EQ(race.log.Errors(), "");
}

}  // namespace
}  // namespace flow
