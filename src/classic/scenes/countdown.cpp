#include "classic/gates/waiter.h"
#include "classic/scenes/scenes.h"
#include "ui/kit/kit.h"

namespace classic {

void DrawCountdown(engine::SceneObject& run) {
  auto& object = run.Child("Countdown");
  auto& screen = engine::Screen(object);
  auto& waiter = run.Add<Waiter>();
  auto& figure =
      screen.Write("3", {220, 1500, 1000, 420}, {.size = 560, .outline = 8}, engine::Hold::Share);
  waiter.screen = object;
  waiter.figure = figure;
  waiter.sound = run.Add<engine::AudioSource>();
  waiter.tick = "sounds/Countdown.ogg";
  waiter.start = "sounds/Go.ogg";
  auto& motion = figure.Animate();
  motion.State("Fall").From(figure, {.scale = 1.6f, .alpha = 0}, 0.15f);
  motion.State("Go").To(figure, {.scale = 1.4f, .alpha = 0}, 0.25f);
  waiter.motion = motion;
  object.SetActive(false);
}

}  // namespace classic
