// Begins a level anew in the scene that is loaded: everything that the last race left behind goes,
// and the curtain hides it. Quicker than loading, and the player stays where he was.
#pragma once
#include "engine/async/task.h"

namespace core {
class GameStateMachine;
class IGameFactory;
class ILoadingCurtain;
class IPersistenceProgressService;
class LevelStateMachine;
}  // namespace core
namespace engine {
class World;
}
namespace ui {
class IWindowService;
}

namespace flow {

class LevelRestarter {
 public:
  LevelRestarter(core::GameStateMachine& gameMachine, core::LevelStateMachine& levelMachine,
                 core::IGameFactory& factory, core::ILoadingCurtain& curtain,
                 core::IPersistenceProgressService& progress, ui::IWindowService& windows,
                 engine::World& world)
      : _gameMachine(gameMachine),
        _levelMachine(levelMachine),
        _factory(factory),
        _curtain(curtain),
        _progress(progress),
        _windows(windows),
        _world(world) {}

  /// Done when the first state of the race may follow.
  engine::Task<> Restart(int level);

 private:
  engine::Task<> ResetWorld();

  core::GameStateMachine& _gameMachine;
  core::LevelStateMachine& _levelMachine;
  core::IGameFactory& _factory;
  core::ILoadingCurtain& _curtain;
  core::IPersistenceProgressService& _progress;
  ui::IWindowService& _windows;
  engine::World& _world;
};

}  // namespace flow
