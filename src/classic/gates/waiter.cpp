#include "classic/gates/waiter.h"

#include "camera/showroom_cameras.h"
#include "camera/turning_sun.h"
#include "engine/async/wait.h"

namespace classic {

engine::Task<> Waiter::BeforeStart() {
  screen->SetActive(true);
  if (const auto moon = world.Find<game::TurningSun>()) moon->size = 0;
  // Tilts the camera up, so that the moon stands above the bikes.
  if (const auto view = world.Find<game::DragRaceCameraCalculator>()) view->raised = -0.3f;
  for (int left = seconds; left > 0; --left) {
    Show(std::to_string(left), tick);
    if (left == seconds) motion.Play("Rise");  // the first number comes up with the moon
    co_await engine::Seconds(1);
  }
  Show("go_caps", start);
  HideLater();
}

void Waiter::Show(std::string_view text, const engine::AudioClip& clip) {
  figure->Say(text);
  motion.Play("Fall");
  sound->PlayOneShot(clip, 1);
}

engine::Routine Waiter::HideLater() {
  // Waits some seconds, but stops at a pause. GO must disappear then, because the countdown after
  // the pause appears at the same place.
  const auto wait = [](double seconds) {
    return engine::Until([end = engine::Time::Now() + seconds] {
      return engine::Time::Now() >= end || engine::Time::Scale() == 0;
    });
  };
  co_await wait(0.3);  // early, so that the moon is gone when the camera comes close to the rider
  motion.Play("Set");
  co_await wait(0.4);
  screen->SetActive(false);
  constexpr float MoonriseTime = 0.4f;  // how long the moon takes to rise back into the sky, s
  const auto moon = world.Find<game::TurningSun>();
  for (float risen = 0; risen < 1; risen += engine::Time::Delta() / MoonriseTime) {
    if (moon) moon->size = risen;
    co_await engine::NextFrame();
  }
  if (moon) moon->size = 1;
}

}  // namespace classic
