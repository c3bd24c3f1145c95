/*
 * Prepares a countdown in which a sun with a figure rises over a line, and hands its screen,
 * figure, sounds and motion to a Waiter. The Waiter sits on the run itself, so it stays active
 * while the countdown's own object is switched off.
 */
#include "classic/gates/waiter.h"
#include "classic/scenes/night.h"
#include "classic/scenes/scenes.h"

namespace classic {

void DrawCountdown(engine::SceneObject& run) {
  constexpr Vector2 Middle{720, 1500};
  constexpr float Radius = 410;
  auto& object = run.Child("Countdown");
  auto& screen = engine::Screen(object);
  auto& waiter = run.Add<Waiter>();
  const MoonParts sky = Moonrise(screen, Middle, Radius, engine::Hold::Share);
  auto& figure = sky.sun.Write("3", {Middle.x - Radius, Middle.y + 10, 2 * Radius, Radius - 60},
                               {.size = 420, .outline = 8});
  waiter.screen = object;
  waiter.figure = figure;
  waiter.sound = run.Add<engine::AudioSource>();
  waiter.tick = "sounds/Countdown.ogg";
  waiter.start = "sounds/Go.ogg";
  auto& motion = screen.Animate();
  motion.State("Rise")
      .From(sky.line, {.scale = 0}, 0.2f)
      .At(0.1f)
      .From(sky.sun, {.y = -Radius}, 0.35f);
  motion.State("Fall").From(figure, {.scale = 1.6f, .alpha = 0}, 0.15f);
  // The sun sinks for 0.25 s and the line shrinks from 0.2 s on, so the whole state takes 0.4 s.
  motion.State("Set")
      .To(sky.sun, {.y = -Radius}, 0.25f, engine::Ease::In)
      .At(0.2f)
      .To(sky.line, {.scale = 0}, 0.2f);
  waiter.motion = motion;
  object.SetActive(false);
}

}  // namespace classic
