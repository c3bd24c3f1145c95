// The state in which the player continues after a crash. It clears the road ahead, revives the bike
// and continues the race.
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
