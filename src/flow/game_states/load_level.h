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
  explicit LoadInto(LevelLoader& loader) : _loader(loader) {}
  void Enter(int level) override {
    _loader.OpenRace(level, engine::KeyOf<Race>(), engine::KeyOf<Self>());
  }

 private:
  LevelLoader& _loader;
};

/// Loads a level and opens its lobby.
template <class Self>
class LoadLobby final : public IPayloadedState<int> {
 public:
  explicit LoadLobby(LevelLoader& loader) : _loader(loader) {}
  void Enter(int level) override { _loader.OpenLobby(level, engine::KeyOf<Self>()); }

 private:
  LevelLoader& _loader;
};

}  // namespace game::GameStates
