#include "classic/gates/waiter.h"

#include "camera/showroom_cameras.h"
#include "engine/async/wait.h"

namespace classic {

engine::Task<> Waiter::BeforeStart() {
  screen->SetActive(true);
  // The moon rises over them.
  if (const auto view = world.Find<game::DragRaceCameraCalculator>()) view->raised = -0.45f;
  for (int left = seconds; left > 0; --left) {
    Show(std::to_string(left), tick);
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
  co_await engine::Seconds(0.7);
  motion.Play("Go");
  co_await engine::Seconds(0.4);
  screen->SetActive(false);
}

}  // namespace classic
