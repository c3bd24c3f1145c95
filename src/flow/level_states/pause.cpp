/*
 * Enter stops time and opens the window without waiting for it, and Exit restores the saved time
 * scale.
 */
#include "flow/level_states/pause.h"

#include "engine/scene/scene.h"
#include "flow/game_service.h"
#include "ui/window_base.h"
#include "ui/window_service.h"

namespace flow::LevelStates {

/// Engines fall silent by themselves when time stands still.
void AnyPause::Enter() {
  ++_pause;
  _startupTimeScale = engine::Time::Scale();
  _game.CanManageTimeScale = false;
  engine::Time::SetScale(0);
  OpenWindow().Forget();
}

engine::Task<> AnyPause::OpenWindow() {
  // Enter and Exit both raise the number. If this pause is 1 and Exit makes it 2, the late window
  // is destroyed.
  const int pause = _pause;
  const auto window = co_await _windows.OpenWindow(_windowType);
  if (pause == _pause)
    _pauseMenu = window;
  else if (window)
    window->Destroy();
}

void AnyPause::Exit() {
  ++_pause;
  engine::Time::SetScale(_startupTimeScale);
  if (_pauseMenu) _pauseMenu->Get<ui::WindowBase>()->CloseWindow();
  _game.CanManageTimeScale = true;
}

}  // namespace flow::LevelStates
