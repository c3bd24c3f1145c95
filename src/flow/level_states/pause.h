// A pause: the race stands still and silent, and a window says where to go from here. Whatever
// state comes next ends it. The pauses differ only in their window.
#pragma once
#include "core/state_machine/state_machine.h"
#include "core/type_ids.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
}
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
  AnyPause(core::WindowTypeId window, ui::IWindowService& windows, IGameService& game)
      : _windowType(window), _windows(windows), _game(game) {}

 private:
  engine::Task<> OpenWindow();

  core::WindowTypeId _windowType;
  ui::IWindowService& _windows;
  IGameService& _game;
  engine::Ref<engine::SceneObject> _pauseMenu;
  float _startupTimeScale = 1;
  int _pause = 0;  // a window that comes late knows by it that it is not wanted any more
};

template <core::WindowTypeId Window>
class PauseWith : public AnyPause {
 public:
  PauseWith(ui::IWindowService& windows, IGameService& game) : AnyPause(Window, windows, game) {}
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

}  // namespace LevelStates
}  // namespace flow
