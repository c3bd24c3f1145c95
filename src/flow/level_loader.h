// Loads the scene of a level and builds its world: road, walls, the spawner of traffic. Then the
// level's own states take over, beginning with what every visit to a level needs (Garage).
#pragma once
#include <functional>

#include "engine/async/task.h"

namespace ads_analytics {
class ISendAnalyticService;
}
namespace core {
class GameStateMachine;
class IGameFactory;
class ILevelDescriptionService;
class ILoadingCurtain;
class IPersistenceProgressService;
class ISceneLoader;
class LevelStateMachine;
class PreloadList;
}  // namespace core
namespace engine {
class World;
}
namespace world {
class ILevelRoadService;
class IRedWallService;
}  // namespace world

namespace flow {

class LevelLoader {
 public:
  LevelLoader(core::GameStateMachine& gameMachine, core::LevelStateMachine& levelMachine,
              core::IGameFactory& factory, core::ISceneLoader& sceneLoader,
              core::ILoadingCurtain& curtain, core::ILevelDescriptionService& levels,
              core::IPersistenceProgressService& progress, core::PreloadList& preloading,
              ads_analytics::ISendAnalyticService& analytics, world::ILevelRoadService& road,
              world::IRedWallService& walls, engine::World& world)
      : _gameMachine(gameMachine),
        _levelMachine(levelMachine),
        _factory(factory),
        _sceneLoader(sceneLoader),
        _curtain(curtain),
        _levels(levels),
        _progress(progress),
        _preloading(preloading),
        _analytics(analytics),
        _road(road),
        _walls(walls),
        _world(world) {}

  /// `race` enters the first state of the level's race.
  engine::Task<> LoadRace(int level, std::function<void(core::LevelStateMachine&)> race);
  engine::Task<> LoadLobby(int level);

 private:
  engine::Task<> Load(int level);
  void ShowCurtain();
  engine::Task<> BuildWorld(int level);
  void CountLoading();

  core::GameStateMachine& _gameMachine;
  core::LevelStateMachine& _levelMachine;
  core::IGameFactory& _factory;
  core::ISceneLoader& _sceneLoader;
  core::ILoadingCurtain& _curtain;
  core::ILevelDescriptionService& _levels;
  core::IPersistenceProgressService& _progress;
  core::PreloadList& _preloading;
  ads_analytics::ISendAnalyticService& _analytics;
  world::ILevelRoadService& _road;
  world::IRedWallService& _walls;
  engine::World& _world;
};

/// Waits for a loading. If it fails, that is logged, and the curtain offers to try `again`: nobody
/// is left behind a curtain that never rises.
engine::Task<> OrTryAgain(core::ILoadingCurtain& curtain, engine::Task<> loading,
                          std::function<void()> again);

}  // namespace flow
