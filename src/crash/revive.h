// Back on the road after a crash, on a cleared stretch, and on with the race.
#pragma once
#include "core/state_machine.h"

namespace game {

class IGameFactory;
class IGameService;
class ITrafficFactory;
class LevelStateMachine;

namespace LevelStates {

class Revive final : public IState {
 public:
  Revive(IGameService& game, IGameFactory& factory, LevelStateMachine& machine,
         ITrafficFactory& traffic)
      : _game(game), _factory(factory), _machine(machine), _traffic(traffic) {}

  void Enter() override;

 private:
  IGameService& _game;
  IGameFactory& _factory;
  LevelStateMachine& _machine;
  ITrafficFactory& _traffic;
};

}  // namespace LevelStates
}  // namespace game
