/*
 * Freezes the race on Enter and restores on Exit what it changed, even if the pause window is
 * still loading then.
 */
#include "menu/pause.h"

#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"
#include "garage/garage_service.h"
#include "race/game_service.h"
#include "ui/window_base.h"
#include "ui/window_service.h"

namespace game::LevelStates {

void AnyPause::Enter() {
  ++_pause;
  _startupTimeScale = engine::Time::Scale();
  _game.CanManageTimeScale = false;
  engine::Time::SetScale(0);
  Silence();
  OpenWindow().Forget();
}

/// Mutes the sounds of the race, such as wind, tyres and horns. Music and button sounds continue.
void AnyPause::Silence() {
  // Remembers only sources that were not muted yet, so Exit leaves those muted by others as they
  // were.
  for (engine::SceneObject* root : _world.ActiveScene().Roots())
    for (const auto& source : root->GetAllInChildren<engine::AudioSource>())
      if (!std::exchange(source->isMuted, true)) _silenced.push_back(source);
}

engine::Task<> AnyPause::OpenWindow() {
  // Exit raises the counter, so a window that arrives after 1 has become 2 is destroyed instead of
  // kept.
  const int pause = _pause;
  const auto window =
      co_await _windows.OpenWindow(_garage.IsGarageKnown() ? _windowType : _withoutGarage);
  if (pause == _pause)
    _pauseMenu = window;
  else if (window)
    window->Destroy();
}

void AnyPause::Exit() {
  ++_pause;
  engine::Time::SetScale(_startupTimeScale);
  if (_pauseMenu) _pauseMenu->Get<WindowBase>()->CloseWindow();
  _game.CanManageTimeScale = true;
  // A source may have been destroyed during the pause, so each reference is checked.
  for (const auto& source : std::exchange(_silenced, {}))
    if (source) source->isMuted = false;
}

}  // namespace game::LevelStates
