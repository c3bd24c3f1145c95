#include "classic/menu/fade_screen.h"

namespace classic {

using engine::Time;

/// Fades the dark layer out, slowly at first and then faster. Hides it as soon as it is barely
/// visible.
engine::Routine UIFadeScreen::Lighten(float startSpeed) {
  constexpr float Acceleration = 6, LeastAlpha = 0.05f;
  plate->object.SetActive(true);
  plate->alpha = 1;
  for (float fading = startSpeed; plate->alpha > LeastAlpha;
       fading += Acceleration * Time::RealDelta()) {
    co_await engine::NextFrame();
    plate->alpha -= fading * Time::RealDelta();
  }
  plate->object.SetActive(false);
}

void MainMenuBlocker::OnStart() {
  plate->object.SetActive(false);
  Get<MenuPages>()->Opened.Add(this, &MainMenuBlocker::Lock);
}

engine::Routine MainMenuBlocker::LockShortly() {
  plate->object.SetActive(true);
  co_await engine::RealSeconds(time);
  plate->object.SetActive(false);
}

}  // namespace classic
