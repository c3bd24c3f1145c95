// Two states that load a level. LoadInto then starts the race, and LoadLobby opens the lobby.
//
// `Self` is the name with which other code enters the state, such as GameStates::LoadDrag. `Race`
// is the first state of the race, such as LevelStates::DragRace. flow/install.cpp lists all pairs.
#pragma once
#include "core/game_state_machine.h"
#include "flow/level_loader.h"

namespace game::GameStates {

template <class Self, class Race>
class LoadInto final : public IPayloadedState<int> {
 public:
  LoadInto(LevelLoader& loader, GameStateMachine& machine, ILoadingCurtain& curtain)
      : _loader(loader), _machine(machine), _curtain(curtain) {}

  void Enter(int level) override {
    const auto begin = [level](LevelStateMachine& race) { race.Enter<Race>(level); };
    LoadOrOfferRetry(_curtain, _loader.LoadRace(level, begin), [this, level] {
      _machine.Enter<Self>(level);
    }).Forget();
  }

 private:
  LevelLoader& _loader;
  GameStateMachine& _machine;
  ILoadingCurtain& _curtain;
};

/// Loads a level and opens its lobby.
template <class Self>
class LoadLobby final : public IPayloadedState<int> {
 public:
  LoadLobby(LevelLoader& loader, GameStateMachine& machine, ILoadingCurtain& curtain)
      : _loader(loader), _machine(machine), _curtain(curtain) {}

  void Enter(int level) override {
    LoadOrOfferRetry(_curtain, _loader.LoadLobby(level), [this, level] {
      _machine.Enter<Self>(level);
    }).Forget();
  }

 private:
  LevelLoader& _loader;
  GameStateMachine& _machine;
  ILoadingCurtain& _curtain;
};

}  // namespace game::GameStates
