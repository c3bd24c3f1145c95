// A level with its real road and traffic. An empty object moves along the road in place of the
// player, and new cars appear ahead of it.
#pragma once
#include "../support/own_level.h"
#include "app/game.h"
#include "content/game_factory.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "engine/physics/physics.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"
#include "race/race.h"
#include "road/layers.h"
#include "road/level_road_service.h"
#include "road/road_scenery.h"
#include "traffic/traffic_stream.h"

namespace game {

class RoadStage {
 public:
  RoadStage() {
    SetUpLayers(game.services.Get<engine::Physics>().GetLayers());
    game.services.Get<engine::Graphics>();
  }

  const ScriptableAccident& Level(int number) {
    return game.services.Get<StaticDataService>().ForLevel(number);
  }

  int LevelCount() { return game.services.Get<StaticDataService>().LevelDescriptorsCount(); }
  /// Returns one of the tests' own levels.
  static ScriptableAccident Level(const char* own) { return test::OwnLevel(own); }

  /// Opens a level and closes the previous one.
  void Open(const ScriptableAccident& level, float playerX = 1.5f) {
    game.world.ReplaceScenes(level.SceneName);
    game.world.Frame(false);
    game.catalogue.Load(level.SceneName).Result<engine::Template>()->Create(game.world);
    road->Initialize(game.world.FindAll<RoadPath>());
    factory->CreateEnemySpawner(game.world.FindByName("MainScripts")).Result();
    spawner = race->traffic->Get<CarEnemySpawner>();
    // Removes the game's camera, which cannot work without a real bike.
    game.world.FindByName("Camera")->Destroy();
    player = game.world.Create("Player", [&](engine::SceneObject& object) {
      auto& camera = object.Child("Camera");
      camera.transform.SetLocalPosition({0, 2.1f, -4.1f});
      camera.transform.SetLocalEuler({4, 0, 0});
      camera.Add<engine::Camera>().roadBend = RoadScenery::Bend;
    });
    race->player = player;
    PutPlayer(playerX, static_cast<float>(level.StartDistance));
    auto& streams = game.services.Get<TrafficFactory>();
    for (const auto& stream : streams.Create(level)) stream->Initialize().Result();
  }

  /// Puts the player in this place, on the surface of the road.
  void PutPlayer(float x, float z) {
    const float height = road->ClosestPointOnRoad({0, player->transform.Position().y, z}).y;
    player->transform.SetPosition({x, height, z});
  }

  /// Moves the player on for one frame at this speed.
  void Ride(float speed, bool isDrawn = false) {
    const auto place = player->transform.Position();
    PutPlayer(place.x, place.z + speed * engine::Time::RealDelta());
    AskStreams();
    game.world.Frame(isDrawn);
  }

  void AskStreams() {
    // New cars appear up to this distance ahead of the player, m.
    constexpr float SpawnDistance = 300;
    const float z = player->transform.Position().z;
    for (const auto& stream : game.services.Get<TrafficFactory>().Traffic()) {
      if (stream->IsSpawning()) continue;
      const bool canSpawn = stream->CanSpawn();
      const auto last = stream->LastSpawnedCar();
      if (canSpawn && (!last || last->transform.Position().z - z < SpawnDistance))
        stream->Spawn();
      else if (!canSpawn)
        stream->AddOffset(static_cast<int>(z + SpawnDistance));
    }
  }

  app::Game game{{}};
  GameFactory* factory = &game.services.Get<GameFactory>();
  Race* race = &game.services.Get<Race>();
  LevelRoadService* road = &game.services.Get<LevelRoadService>();
  engine::Ref<CarEnemySpawner> spawner;
  engine::Ref<engine::SceneObject> player;
};

}  // namespace game
