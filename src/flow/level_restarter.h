// Begins a level anew in the scene that is loaded: everything that the last race left behind goes,
// and the curtain hides it. Quicker than loading, and the player stays where he was.
#pragma once
#include "engine/async/task.h"

namespace engine {
class World;
}

namespace game {

class GameFactory;
class GameStateMachine;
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
                 engine::World& world)
      : _gameMachine(gameMachine),
        _levelMachine(levelMachine),
        _race(race),
        _factory(factory),
        _curtain(curtain),
        _progress(progress),
        _windows(windows),
        _world(world) {}

  /// Done when the first state of the race may follow.
  engine::Task<> Restart(int level);

 private:
  GameStateMachine& _gameMachine;
  LevelStateMachine& _levelMachine;
  Race& _race;
  GameFactory& _factory;
  ILoadingCurtain& _curtain;
  PersistenceProgressService& _progress;
  IWindowService& _windows;
  engine::World& _world;
};

}  // namespace game
