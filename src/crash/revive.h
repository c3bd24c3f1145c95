// Back on the road after a crash, on a cleared stretch, and on with the race.
#pragma once
#include "core/state_machine.h"

namespace game {

class GameFactory;
class GameService;
class LevelStateMachine;
class TrafficFactory;

namespace LevelStates {

class Revive final : public IState {
 public:
  Revive(GameService& game, GameFactory& factory, LevelStateMachine& machine,
         TrafficFactory& traffic)
      : _game(game), _factory(factory), _machine(machine), _traffic(traffic) {}

  void Enter() override;

 private:
  GameService& _game;
  GameFactory& _factory;
  LevelStateMachine& _machine;
  TrafficFactory& _traffic;
};

}  // namespace LevelStates
}  // namespace game
