// The two state machines of the game (see state_machine.h). Both are updated once a frame, before
// the objects of the scene. When the game ends, both leave their current state.
#pragma once
#include "core/state_machine.h"

namespace game {

class GameStateFactory : public StateFactory {
 public:
  using StateFactory::StateFactory;
};
class LevelStateFactory : public StateFactory {
 public:
  using StateFactory::StateFactory;
};

/// Controls the state of the whole game: starting, loading a level, or playing a level.
class GameStateMachine final : public StateMachine,
                               public engine::ITickable,
                               public engine::IDisposable {
 public:
  explicit GameStateMachine(GameStateFactory& factory) : StateMachine(factory) {}
  void Tick() override { Update(); }
  void Dispose() override { Leave(); }
};

/// Controls the state of the level: lobby, duel, race, crash or end.
class LevelStateMachine final : public StateMachine,
                                public engine::ITickable,
                                public engine::IDisposable {
 public:
  explicit LevelStateMachine(LevelStateFactory& factory) : StateMachine(factory) {}
  void Tick() override { Update(); }
  void Dispose() override { Leave(); }
};

}  // namespace game
