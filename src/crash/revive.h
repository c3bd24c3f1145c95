// The state in which the player returns to the race after a crash. It removes the cars ahead, puts
// the player back on the bike, and lets the race go on.
#pragma once
#include "core/state_machine.h"

namespace game {

class GameService;
class LevelStateMachine;
class Race;
class TrafficFactory;

namespace LevelStates {

class Revive final : public IState {
 public:
  Revive(GameService& game, Race& race, LevelStateMachine& machine, TrafficFactory& traffic)
      : _game(game), _race(race), _machine(machine), _traffic(traffic) {}

  void Enter() override;

 private:
  GameService& _game;
  Race& _race;
  LevelStateMachine& _machine;
  TrafficFactory& _traffic;
};

}  // namespace LevelStates
}  // namespace game
