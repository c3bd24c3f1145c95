// A level is loaded and its own states have the word; see LevelStateMachine. Leaving it leaves
// whatever state the level was in.
#pragma once
#include "core/game_state_machine.h"
#include "core/states.h"

namespace game::GameStates {

class GameLoop final : public IState {
 public:
  explicit GameLoop(LevelStateMachine& levelMachine) : _levelMachine(levelMachine) {}

  void Enter() override {}
  void Exit() override { _levelMachine.Enter<LevelStates::Idle>(); }

 private:
  LevelStateMachine& _levelMachine;
};

}  // namespace game::GameStates
