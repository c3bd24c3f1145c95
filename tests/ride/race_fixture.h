// Bikes as a race gets them, on an endless flat road. The whole game is there, without its start.
#pragma once
#include <gtest/gtest.h>

#include "ads_analytics/analytics_data.h"
#include "app/game.h"
#include "bike/bike_factory.h"
#include "bike/car_steer.h"
#include "bike/nitro.h"
#include "bike/upgrades.h"
#include "core/factory/game_factory.h"
#include "core/persistence/i_persistence_progress_service.h"
#include "core/state_machine/game_state_machine.h"
#include "economy/race_reward_service.h"
#include "engine/device/input.h"
#include "engine/log.h"
#include "engine/physics/physics.h"
#include "flow/states.h"
#include "world/layers.h"

namespace ride {

using namespace engine;

/// In place of the state that a crash leads to.
class CrashNoted : public core::IState {
 public:
  void Enter() override { ++count; }
  inline static int count = 0;
};

/// What tricks have earned, and no wallet behind it.
class Purse : public economy::IRaceRewardService {
 public:
  int Money() const override { return money; }
  int Cups() const override { return 0; }
  int Prestige() const override { return 0; }
  void AddMoney(int amount, std::string) override { money += amount; }
  void AddCups(int) override {}
  void AddPrestige(int) override {}
  void DoubleMoney() override { money *= 2; }
  void CleanUp() override { money = 0; }
  void CollectReward() override { money = 0; }
  bool RaceFinished() const override { return false; }
  void FinishRace() override {}
  void StartRace() override {}

  int money = 0;
};

class Race : public testing::Test {
 protected:
  Race() {
    game.services.AddInstance(input);
    if (!game.services.Has<economy::IRaceRewardService>())
      game.services.AddInstance(purse).As<economy::IRaceRewardService>();
    if (!game.services.Has<traffic::IRoadTraffic>())
      game.services.Add<traffic::NoTraffic>().As<traffic::IRoadTraffic>();
    auto& progress = game.services.Get<core::IPersistenceProgressService>();
    progress.SetPlayer(std::make_unique<core::PlayerData>());
    progress.SetAnalytics(std::make_unique<ads_analytics::AnalyticsData>("test"));
    game.services.Get<core::LevelStateFactory>().Substitute<flow::LevelStates::Death, CrashNoted>();
    world::SetUpLayers(game.services.Get<Physics>().GetLayers());
    CrashNoted::count = 0;
    SceneObject& road = scene.Create("Road");
    road.layer = world::Level;
    road.Add<PlaneCollider>();
  }

  /// The player's bike. Its points: Speed, Handle and Nitro.
  Ref<bike::CarControl> Put(core::Upgrades points = {15, 11, 15}, float maxSpeed = 105) {
    auto making = game.services.Get<bike::IBikeFactory>().CreatePlayer({.position = {2, 0, 0}});
    moto = making.Result();
    bike = moto->Get<bike::CarControl>();
    bike->SetMaxSpeed(maxSpeed);
    bike->upgrades->LoadCarData(points.Speed, points.Handle, points.Nitro);
    return bike;
  }

  void Run(double seconds) {
    for (int frames = static_cast<int>(std::lround(seconds * 60)); frames > 0; --frames) {
      input.NextFrame();
      scene.Frame(false);
    }
  }
  float Speed() { return Length(bike->body->velocity); }
  float X() { return bike->body->Position().x; }

  /// Rides with the throttle held until this speed.
  void RideUpTo(float speed) {
    input.Press(Vector2{720, 600});
    for (int i = 0; i < 60 * 40 && Speed() < speed; ++i) Run(1 / 60.);
  }

  Input input;
  Purse purse;
  app::Game game{{.assets = CORVANTA_SOURCE_DIR "/assets"}};
  World& scene = game.world;
  Ref<SceneObject> moto;
  Ref<bike::CarControl> bike;
};

}  // namespace ride
