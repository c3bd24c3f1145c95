// Begins the loaded level anew. `Race` is the first state of its race. install.cpp lists them all.
#pragma once
#include "core/game_state_machine.h"
#include "flow/level_loader.h"
#include "flow/level_restarter.h"
#include "core/load_conductor_service.h"

namespace flow::GameStates {

template <class Race>
class RestartInto final : public core::IPayloadedState<int> {
 public:
  RestartInto(LevelRestarter& restarter, core::LevelStateMachine& levelMachine,
              core::ILoadingCurtain& curtain, ILoadConductorService& conductor)
      : _restarter(restarter),
        _levelMachine(levelMachine),
        _curtain(curtain),
        _conductor(conductor) {}

  void Enter(int level) override {
    OrTryAgain(_curtain, Restart(level), [this, level] { _conductor.Load(level); }).Forget();
  }

 private:
  engine::Task<> Restart(int level) {
    co_await _restarter.Restart(level);
    _levelMachine.Enter<Race>(level);
  }

  LevelRestarter& _restarter;
  core::LevelStateMachine& _levelMachine;
  core::ILoadingCurtain& _curtain;
  ILoadConductorService& _conductor;
};

}  // namespace flow::GameStates
