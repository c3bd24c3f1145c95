// Creates the whole game and puts the player's bike on a flat road. There is no race around it. For
// tests and benches.
#pragma once
#include "../support/own_level.h"
#include "app/game.h"
#include "bike/car_steer.h"
#include "bike/nitro.h"
#include "bike/upgrades.h"
#include "content/game_factory.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/static_data_service.h"
#include "engine/device/input.h"
#include "engine/log.h"
#include "engine/physics/physics.h"
#include "flow/bike_factory.h"
#include "money/race_reward_service.h"
#include "race/race.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "road/layers.h"
#include "save/analytics_data.h"
#include "save/persistence_progress_service.h"
#include "traffic/car_enemy_spawner.h"

namespace ride {

using namespace engine;

/// Replaces the state that the game enters after a crash. Only counts the crashes.
class CrashNoted : public game::IState {
 public:
  void Enter() override { ++count; }
  inline static int count = 0;
};

/// Counts the money that the player gets for tricks, but does not save it.
class Purse : public game::IRaceRewardService {
 public:
  int Money() const override { return money; }
  int Cups() const override { return 0; }
  int Prestige() const override { return 0; }
  void AddMoney(int amount, std::string) override { money += amount; }
  void AddCups(int) override {}
  void AddPrestige(int) override {}
  void Pay() override {}
  int PaidMoney() const override { return 0; }
  void PayMore(int amount, std::string) override { money += amount; }
  void CleanUp() override { money = 0; }

  int money = 0;
};

/// A game for tests that need a bike, but no road.
class GameStage {
 public:
  GameStage() {
    game.services.AddInstance(input);
    if (!game.services.Has<game::IRaceRewardService>())
      game.services.AddInstance(purse).As<game::IRaceRewardService>();
    auto& progress = game.services.Get<game::PersistenceProgressService>();
    progress.SetPlayer(std::make_unique<game::PlayerData>());
    progress.SetAnalytics(std::make_unique<game::AnalyticsData>("test"));
    game::SetUpLayers(game.services.Get<Physics>().GetLayers());
  }

  /// Creates the player's bike with these upgrades and this top speed.
  Ref<game::CarControl> Put(game::items::Upgrades points = {15, 11, 15}, float maxSpeed = 105,
                            game::MotoTypeId type = game::MotoTypeId::Cross) {
    PutAsItIs(type);
    bike->SetMaxSpeed(maxSpeed);
    bike->upgrades->SetPoints(points.Speed, points.Handle, points.Nitro);
    return bike;
  }
  /// Creates the player's bike as it is in the garage, with all upgrades that the player has
  /// bought.
  void PutAsItIs(game::MotoTypeId type = game::MotoTypeId::Cross) {
    auto making =
        game.services.Get<game::BikeFactory>().CreatePlayer({.type = type, .position = {2, 0, 0}});
    moto = making.Result();
    bike = moto->Get<game::CarControl>();
  }

  void Pass(double seconds) {
    for (int frames = static_cast<int>(std::lround(seconds * 60)); frames > 0; --frames) {
      input.NextFrame();
      scene.Frame(false);
    }
  }
  float Speed() { return Length(bike->body->velocity); }
  float X() { return bike->body->Position().x; }

  /// Puts the player on the bike.
  void Seat() { Seat(*moto); }
  /// Puts a rider on the bike, in the clothes of a new player.
  Ref<game::PersonageControl> Seat(SceneObject& onBike, bool isPlayer = true) {
    auto spawner = onBike.Get<game::PersonageOnGameMotoSpawner>();
    spawner
        ->CreatePersonage(
            {game::ClothTypeID::SpeedTopRedJacket, game::ClothTypeID::SpeedLegsRedJeans,
             game::ClothTypeID::SpeedBootsBlackLong},
            game::HelmetTypeId::Nothing, isPlayer)
        .Result();
    return spawner->Personage();
  }

  Input input;
  Purse purse;
  app::Game game{{}};
  World& scene = game.world;
  game::Race& race = game.services.Get<game::Race>();
  Ref<SceneObject> moto;
  Ref<game::CarControl> bike;
};

/// The game with a flat, endless road. Tests can put cars on it.
class RaceStage : public GameStage {
 public:
  RaceStage() {
    game.services.Get<game::LevelStateFactory>().Substitute<game::LevelStates::Death, CrashNoted>();
    CrashNoted::count = 0;
    scene.Create("Population");
    SceneObject& road = scene.Create("Road");
    road.layer = game::Layer::Level;
    road.Add<PlaneCollider>();
  }

  /// Puts a car on the road, `ahead` metres ahead of the player.
  Ref<game::CarEnemy> PutCar(float x, float ahead, game::Direction direction, float speed = 25) {
    auto& factory = game.services.Get<game::GameFactory>();
    if (!spawner) {
      factory.CreateEnemySpawner(scene.FindByName("Population")).Result();
      spawner = race.traffic->Get<game::CarEnemySpawner>();
      spawner->Begin(test::OwnLevel("desert_sunset_with_balloons"));
    }
    return spawner->CreateCar({x, 0, bike->body->Position().z + ahead}, direction, speed, 0)
        .Result();
  }

  /// Holds the throttle until the bike has reached this speed.
  void RideUpTo(float speed) {
    input.Press(Vector2{720, 600});
    for (int i = 0; i < 60 * 40 && Speed() < speed; ++i) Pass(1 / 60.);
  }

  Ref<game::CarEnemySpawner> spawner;
};

}  // namespace ride
