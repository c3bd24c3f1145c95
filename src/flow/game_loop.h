// The state of the game from the moment when a level has loaded until the player leaves the level.
// The states of the level do the work: see LevelStateMachine. Leaving this state also leaves the
// level's current state.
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
