// Restarts a level in the loaded scene, behind the loading screen. Removes all objects of the last
// race. This is quicker than loading the level again.
#pragma once
#include "core/state_machine.h"
#include "engine/async/task.h"

namespace engine {
class World;
}

namespace game {

class GameFactory;
class GameStateMachine;
class ILoadConductorService;
class ILoadingCurtain;
class IWindowService;
class LevelStateMachine;
class PersistenceProgressService;
class Race;

class LevelRestarter {
 public:
  LevelRestarter(GameStateMachine& gameMachine, LevelStateMachine& levelMachine, Race& race,
                 GameFactory& factory, ILoadingCurtain& curtain,
                 PersistenceProgressService& progress, IWindowService& windows,
                 engine::World& world, ILoadConductorService& conductor)
      : _gameMachine(gameMachine),
        _levelMachine(levelMachine),
        _race(race),
        _factory(factory),
        _curtain(curtain),
        _progress(progress),
        _windows(windows),
        _world(world),
        _conductor(conductor) {}

  /// Removes the objects of the last race, then enters `race`, the first state of the new one. If
  /// that fails, the player can load the level anew.
  void RestartInto(StateName race, int level);
  /// Removes the objects of the last race. Enter the first state of the new race when the task has
  /// ended.
  engine::Task<> Restart(int level);

 private:
  engine::Task<> RestartAndEnter(StateName race, int level);

  GameStateMachine& _gameMachine;
  LevelStateMachine& _levelMachine;
  Race& _race;
  GameFactory& _factory;
  ILoadingCurtain& _curtain;
  PersistenceProgressService& _progress;
  IWindowService& _windows;
  engine::World& _world;
  ILoadConductorService& _conductor;
};

}  // namespace game
