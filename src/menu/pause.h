// A pause: the race stands still and silent, and a window says where to go from here. Whatever
// state comes next ends it. The pauses differ only in their window.
#pragma once
#include <vector>

#include "core/state_machine.h"
#include "data/type_ids.h"
#include "engine/scene/ref.h"

namespace engine {
class AudioSource;
class SceneObject;
class World;
}  // namespace engine
namespace ui {
class IWindowService;
}

namespace flow {

class IGameService;

namespace LevelStates {

class AnyPause : public core::IState {
 public:
  void Enter() override;
  void Exit() override;

 protected:
  AnyPause(core::WindowTypeId window, ui::IWindowService& windows, IGameService& game,
           engine::World& world)
      : _windowType(window), _windows(windows), _game(game), _world(world) {}

 private:
  void Silence();
  engine::Task<> OpenWindow();

  core::WindowTypeId _windowType;
  ui::IWindowService& _windows;
  IGameService& _game;
  engine::World& _world;
  std::vector<engine::Ref<engine::AudioSource>> _silenced;
  engine::Ref<engine::SceneObject> _pauseMenu;
  float _startupTimeScale = 1;
  int _pause = 0;  // a window that comes late knows by it that it is not wanted any more
};

template <core::WindowTypeId Window>
class PauseWith : public AnyPause {
 public:
  PauseWith(ui::IWindowService& windows, IGameService& game, engine::World& world)
      : AnyPause(Window, windows, game, world) {}
};

class Pause final : public PauseWith<core::WindowTypeId::Pause> {
  using PauseWith::PauseWith;
};
class PauseWithoutGarage final : public PauseWith<core::WindowTypeId::PauseWithoutGarage> {
  using PauseWith::PauseWith;
};
class PauseNoInternet final : public PauseWith<core::WindowTypeId::PauseNoInternet> {
  using PauseWith::PauseWith;
};
class PauseNoInternetWithoutGarage final
    : public PauseWith<core::WindowTypeId::PauseNoInternetWithoutGarage> {
  using PauseWith::PauseWith;
};
class PauseDebug final : public PauseWith<core::WindowTypeId::DebugPause> {
  using PauseWith::PauseWith;
};

}  // namespace LevelStates
}  // namespace flow
