// Prepares a level behind the loading screen. Either loads its scene and builds its road, walls and
// traffic spawner, or clears the scene that is already loaded, which is quicker. Then enters
// Garage, the level's first state, and after it the race.
#pragma once
#include "core/state_machine.h"
#include "engine/async/task.h"

namespace engine {
class World;
}

namespace game {

class GameFactory;
class GameStateMachine;
class ILoadingCurtain;
class IWindowService;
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
              RHDFlipper& mirror, Race& race, IWindowService& windows, engine::World& world,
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
        _windows(windows),
        _world(world),
        _staticData(staticData) {}

  /// Loads the level's scene, then enters `race`, the first state of the race. If loading fails,
  /// shows a button that enters the state `again`.
  void LoadRace(int level, StateName race, StateName again) {
    Try(level, Load(level, race), again);
  }
  /// The same in the loaded scene. Removes all objects of the last race.
  void RestartRace(int level, StateName race, StateName again) {
    Try(level, Restart(level, race), again);
  }
  /// Loads the level's scene and opens its lobby.
  void LoadLobby(int level);
  /// Opens the lobby in the loaded scene. If the level has another scene, loads that.
  void ReopenLobby(int level);

  /// Waits until a part of the level is ready. If that fails, logs the error and shows a button
  /// that enters the state `again`. So players can always leave the loading screen.
  void Try(int level, engine::Task<> loading, StateName again);

 private:
  engine::Task<> Load(int level, StateName race);
  engine::Task<> Restart(int level, StateName race);
  engine::Task<> Lobby(int level);
  engine::Task<> LobbyHere(int level);
  engine::Task<> Await(int level, engine::Task<> loading, StateName again);
  engine::Task<> LoadScene(int level);
  engine::Task<> ClearScene(int level);
  engine::Task<> EnterGarage(int level, bool opensLobby);
  void ShowCurtain();
  engine::Task<> BuildWorld(int level);
  void CountLoading();
  void CountLobby();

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
  IWindowService& _windows;
  engine::World& _world;
  const StaticDataService& _staticData;
};

}  // namespace game
