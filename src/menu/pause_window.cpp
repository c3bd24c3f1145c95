#include "menu/pause_window.h"

#include "sound/sound_effect_service.h"

namespace game {

void PauseWindow::Resume() {
  if (!_countingIn.IsRunning() && !IsClosing()) _countingIn = CountIn();
}

engine::Routine PauseWindow::CountIn() {
  menu->SetActive(false);
  Lighten();
  countdown->object.SetActive(true);
  for (int left = 3; left > 0; --left) {
    figure->text = std::to_string(left);
    figures.Play("Fall");
    _sounds->Click();
    co_await engine::RealSeconds(secondsEach);
  }
  figure->text = "";  // removes the countdown's number, because the race may show words there
  race->Act();
}

/// Shows the race again. Touches already reach it.
engine::Routine PauseWindow::Lighten() {
  constexpr float FadeTime = 0.15f;  // s
  dusk->touch = false;
  while (dusk->alpha > 0) {
    dusk->alpha = engine::MoveTowards(dusk->alpha, 0, engine::Time::RealDelta() / FadeTime);
    co_await engine::NextFrame();
  }
  dusk->object.SetActive(false);
}

}  // namespace game
