// Back on the road after a crash, on a cleared stretch, and on with the race.
#pragma once
#include "core/state_machine.h"

namespace game {

class IGameFactory;
class IGameService;
class IPersistenceProgressService;
class ITrafficFactory;
class LevelStateMachine;

namespace LevelStates {

class Revive final : public IState {
 public:
  Revive(IGameService& game, IGameFactory& factory, IPersistenceProgressService& progress,
         LevelStateMachine& machine, ITrafficFactory& traffic)
      : _game(game), _factory(factory), _progress(progress), _machine(machine), _traffic(traffic) {}

  void Enter() override;

 private:
  IGameService& _game;
  IGameFactory& _factory;
  IPersistenceProgressService& _progress;
  LevelStateMachine& _machine;
  ITrafficFactory& _traffic;
};

}  // namespace LevelStates
}  // namespace game
