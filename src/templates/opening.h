// Animates a window that opens. Many windows show a picture of a sunrise: its horizon grows first,
// then its sun rises. After that, the rows of the window appear from top to bottom. A closing
// window fades out as a whole.
//
//   Opening opening(window, view);
//   opening.Sun(game::Sunrise(window, {720, 1870}, 330), 330);
//   opening.Row(title);
//   opening.Row(button);
#pragma once
#include "ui/kit/kit.h"
#include "ui/lobby_cover.h"
#include "ui/window_base.h"

namespace templates {

class Opening {
 public:
  Opening(game::Rectangle& window, game::WindowBase& view)
      : _motion(window.Animate(engine::InRealTime)) {
    view.motion = _motion;
    _motion.State("Close").To(window, {.alpha = 0}, 0.15f);
  }

  /// Fades in what has to be there first, such as the dark plate between the window and the scene.
  void FadeIn(game::Rectangle& part) { _motion.State("Open").From(part, {.alpha = 0}, FadeTime); }
  /// Hides the lobby when a window that covers the whole screen has faded in.
  game::LobbyCover& HideLobby() {
    auto& cover = _motion.object.Add<game::LobbyCover>();
    _motion.State("Open").At(FadeTime).Call(cover, &game::LobbyCover::HideLobby);
    _motion.State("Close").At(0).Call(cover, &game::LobbyCover::ShowLobby);
    return cover;
  }
  void Sun(const game::SunParts& sunrise, float radius) {
    _motion.State("Open")
        .From(sunrise.line, {.scale = 0}, 0.2f)
        .At(0.2f)
        .From(sunrise.sun, {.y = -radius}, 0.35f);
  }
  /// Fades in the sunlight while the sun rises.
  void Sunlight(game::Rectangle& light) {
    _motion.State("Open").At(0.2f).From(light, {.alpha = 0}, 0.35f);
  }
  void Row(game::Rectangle& row) {
    _motion.State("Open").At(_next).From(row, game::Below, 0.24f);
    _next += 0.05f;
  }
  /// Calls a method of the view when all rows that were added so far have appeared.
  template <class View>
  void Then(View& view, void (View::*method)()) {
    _motion.State("Open").At(_next + 0.24f).Call(view, method);
  }

 private:
  static constexpr float FadeTime = 0.2f;  // s

  engine::Animator& _motion;
  float _next = 0.35f;  // when the next row appears, in seconds after the window opens
};

}  // namespace templates
