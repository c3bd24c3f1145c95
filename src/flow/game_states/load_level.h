// Loads a level and begins its race. `Self` is the state as others enter it, `Race` the first state
// of the race. install.cpp lists them all.
#pragma once
#include "core/game_state_machine.h"
#include "flow/level_loader.h"

namespace flow::GameStates {

template <class Self, class Race>
class LoadInto final : public core::IPayloadedState<int> {
 public:
  LoadInto(LevelLoader& loader, core::GameStateMachine& machine, core::ILoadingCurtain& curtain)
      : _loader(loader), _machine(machine), _curtain(curtain) {}

  void Enter(int level) override {
    const auto begin = [level](core::LevelStateMachine& race) { race.Enter<Race>(level); };
    OrTryAgain(_curtain, _loader.LoadRace(level, begin), [this, level] {
      _machine.Enter<Self>(level);
    }).Forget();
  }

 private:
  LevelLoader& _loader;
  core::GameStateMachine& _machine;
  core::ILoadingCurtain& _curtain;
};

/// Loads a level and opens the lobby there.
template <class Self>
class LoadLobby final : public core::IPayloadedState<int> {
 public:
  LoadLobby(LevelLoader& loader, core::GameStateMachine& machine, core::ILoadingCurtain& curtain)
      : _loader(loader), _machine(machine), _curtain(curtain) {}

  void Enter(int level) override {
    OrTryAgain(_curtain, _loader.LoadLobby(level), [this, level] {
      _machine.Enter<Self>(level);
    }).Forget();
  }

 private:
  LevelLoader& _loader;
  core::GameStateMachine& _machine;
  core::ILoadingCurtain& _curtain;
};

}  // namespace flow::GameStates
