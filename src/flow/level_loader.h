// Loads the scene of a level and builds its road, walls and traffic spawner. Then enters Garage,
// the level's first state.
#pragma once
#include <functional>

#include "core/state_machine.h"
#include "engine/async/task.h"

namespace engine {
class World;
}

namespace game {

class GameFactory;
class GameStateMachine;
class ILoadingCurtain;
class LevelDescriptionService;
class LevelRoadService;
class LevelStateMachine;
class PersistenceProgressService;
class PreloadList;
class RHDFlipper;
class Race;
class RedWallService;
class SceneLoader;
class SendAnalyticService;
class StaticDataService;

class LevelLoader {
 public:
  LevelLoader(GameStateMachine& gameMachine, LevelStateMachine& levelMachine, GameFactory& factory,
              SceneLoader& sceneLoader, ILoadingCurtain& curtain, LevelDescriptionService& levels,
              PersistenceProgressService& progress, PreloadList& preloading,
              SendAnalyticService& analytics, LevelRoadService& road, RedWallService& walls,
              RHDFlipper& mirror, Race& race, engine::World& world,
              const StaticDataService& staticData)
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
        _mirror(mirror),
        _race(race),
        _world(world),
        _staticData(staticData) {}

  /// Load a level, then start its race or open its lobby. If loading fails, shows a button that
  /// enters the state `again`. `race`: first state of the race.
  void OpenRace(int level, StateName race, StateName again);
  void OpenLobby(int level, StateName again);

 private:
  engine::Task<> LoadRace(int level, StateName race);
  engine::Task<> LoadLobby(int level);
  void Open(int level, engine::Task<> loading, StateName again);
  engine::Task<> Load(int level);
  void ShowCurtain();
  engine::Task<> BuildWorld(int level);
  void CountLoading();

  GameStateMachine& _gameMachine;
  LevelStateMachine& _levelMachine;
  GameFactory& _factory;
  SceneLoader& _sceneLoader;
  ILoadingCurtain& _curtain;
  LevelDescriptionService& _levels;
  PersistenceProgressService& _progress;
  PreloadList& _preloading;
  SendAnalyticService& _analytics;
  LevelRoadService& _road;
  RedWallService& _walls;
  RHDFlipper& _mirror;
  Race& _race;
  engine::World& _world;
  const StaticDataService& _staticData;
};

/// Waits until a level is loaded. If loading fails, logs the error and shows a button that calls
/// `again`. So players can always leave the loading screen.
engine::Task<> LoadOrOfferRetry(ILoadingCurtain& curtain, engine::Task<> loading,
                                std::function<void()> again);

}  // namespace game
