// Animates the windows after a run. The moon rises first, then the rows appear one by one with a
// sound. When the window closes, everything disappears at once.
//
//   Reveal reveal(window, view);
//   reveal.MoonAt(page, {720, 1990}).Draw(Icon::Gem, {560, 2010, 320, 320});
//   reveal.Row(title);
//   reveal.Then(view, &FinalWindow::ShowNextButton);
#pragma once
#include "classic/results/final_window.h"
#include "classic/scenes/night.h"

namespace classic {

class Reveal {
 public:
  Reveal(Rectangle& window, FinalWindow& view, float delay = 0.16f)
      : _view(view), _motion(window.Animate(engine::InRealTime)), _delay(delay) {
    view.motion = _motion;
    _motion.State("Close").To(window, {.alpha = 0}, 0.15f);
  }

  /// Adds the moon and returns it, so that an icon can be drawn into it.
  Moon& MoonAt(Rectangle& page, Vector2 middle) {
    constexpr float Radius = 390;
    const MoonParts sky = Moonrise(page, middle, Radius);
    _motion.State("Open")
        .From(sky.line, {.scale = 0}, 0.2f)
        .At(0.2f)
        .From(sky.sun, {.y = -Radius}, 0.35f);
    return sky.sun;
  }
  void Row(Rectangle& row) {
    _motion.State("Open").At(_next).Call(_view, &FinalWindow::Whoosh).From(row, game::Below, 0.24f);
    _next += _delay;
  }
  /// Calls a method once all rows added so far are visible.
  template <class View>
  void Then(View& view, void (View::*method)()) {
    _motion.State("Open").At(_next + 0.24f).Call(view, method);
  }

 private:
  FinalWindow& _view;
  engine::Animator& _motion;
  float _delay;
  float _next = 0.4f;  // time at which the next row appears, s after the window opens
};

}  // namespace classic
