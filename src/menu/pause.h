// The state of a paused race. It stops time, mutes the race and opens the pause window. All of this
// ends when the game enters another state.
#pragma once

#include <vector>

#include "core/state_machine.h"
#include "data/type_ids.h"
#include "data/window_static_data.h"
#include "engine/scene/ref.h"

namespace engine {
class AudioSource;
class SceneObject;
class World;
}  // namespace engine
namespace game {

class GameService;
class GarageService;
class IWindowService;

namespace LevelStates {

class AnyPause : public IState {
 public:
  void Enter() override;
  void Exit() override;

 protected:
  AnyPause(WindowTypeId window, WindowTypeId withoutGarage, GarageService& garage,
           IWindowService& windows, GameService& game, engine::World& world)
      : _windowType(window),
        _withoutGarage(withoutGarage),
        _garage(garage),
        _windows(windows),
        _game(game),
        _world(world) {}

 private:
  void Silence();
  engine::Task<> OpenWindow();

  WindowTypeId _windowType, _withoutGarage;
  GarageService& _garage;
  IWindowService& _windows;
  GameService& _game;
  engine::World& _world;
  std::vector<engine::Ref<engine::AudioSource>> _silenced;
  engine::Ref<engine::SceneObject> _pauseMenu;
  float _startupTimeScale = 1;
  // Counts how often a pause has begun or ended. If this number changes while a window loads, the
  // window is no longer needed and is removed.
  int _pause = 0;
};

template <WindowTypeId Window, WindowTypeId WithoutGarage = Window>
class PauseWith : public AnyPause {
 public:
  PauseWith(GarageService& garage, IWindowService& windows, GameService& game, engine::World& world)
      : AnyPause(Window, WithoutGarage, garage, windows, game, world) {}
};

class Pause final : public PauseWith<WindowTypeId::Pause, WindowTypeId::PauseWithoutGarage> {
  using PauseWith::PauseWith;
};
class PauseNoInternet final
    : public PauseWith<WindowTypeId::PauseNoInternet, WindowTypeId::PauseNoInternetWithoutGarage> {
  using PauseWith::PauseWith;
};
class PauseDebug final : public PauseWith<WindowTypeId::DebugPause> {
  using PauseWith::PauseWith;
};

}  // namespace LevelStates
}  // namespace game
