// The two machines of the game; see state_machine.h. Both are ticked once a frame, before anything
// in the scene moves, and leave their states when the game ends.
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

/// What the game does as a whole: starting, loading a level, being in one.
class GameStateMachine final : public StateMachine,
                               public engine::ITickable,
                               public engine::IDisposable {
 public:
  explicit GameStateMachine(GameStateFactory& factory) : StateMachine(factory) {}
  void Tick() override { Update(); }
  void Dispose() override { Leave(); }
};

/// What happens in a level: lobby, duel, race, crash, end.
class LevelStateMachine final : public StateMachine,
                                public engine::ITickable,
                                public engine::IDisposable {
 public:
  explicit LevelStateMachine(LevelStateFactory& factory) : StateMachine(factory) {}
  void Tick() override { Update(); }
  void Dispose() override { Leave(); }
};

}  // namespace game
