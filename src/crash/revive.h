// Back on the road after a crash, on a cleared stretch, and on with the race.
#pragma once
#include "core/state_machine.h"

namespace core {
class IGameFactory;
class IPersistenceProgressService;
class LevelStateMachine;
}  // namespace core
namespace traffic {
class ITrafficFactory;
}

namespace flow {

class IGameService;

namespace LevelStates {

class Revive final : public core::IState {
 public:
  Revive(IGameService& game, core::IGameFactory& factory,
         core::IPersistenceProgressService& progress, core::LevelStateMachine& machine,
         traffic::ITrafficFactory& traffic)
      : _game(game), _factory(factory), _progress(progress), _machine(machine), _traffic(traffic) {}

  void Enter() override;

 private:
  IGameService& _game;
  core::IGameFactory& _factory;
  core::IPersistenceProgressService& _progress;
  core::LevelStateMachine& _machine;
  traffic::ITrafficFactory& _traffic;
};

}  // namespace LevelStates
}  // namespace flow
