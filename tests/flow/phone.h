// Plays the whole game with fingers. They come in the same way as from a real screen: as events of
// the window, 120 times a second, each with its own time.
//
//   Phone phone({.level = 3}, 20);                  // shows 20 pictures a second
//   phone.Touch(0, 0.9f, Tap({400, 700}));          // one thumb holds …
//   phone.Touch(0.5f, 0.2f, Swipe({900, 700}, {200, 0}));  // … and the other swipes
//   phone.Play(1);
#pragma once
#include <SDL2/SDL.h>

#include <random>

#include "engine/device/window.h"
#include "whole_game.h"

namespace game {

inline std::mt19937 chance;
inline float Between(float low, float high) {
  return std::uniform_real_distribution<float>(low, high)(chance);
}

/// Where a finger is, `share` of the way between touching the screen (0) and lifting (1).
using Way = std::function<engine::Vector2(float share)>;

/// A tap rolls a little over the glass.
inline Way Tap(engine::Vector2 at) {
  const float angle = Between(0, 2 * engine::Pi), length = Between(0, 16);
  const engine::Vector2 slip{std::cos(angle) * length, std::sin(angle) * length};
  return [=](float share) { return at + slip * share; };
}
/// A swipe is a part of a circle round the thumb's joint, so it starts and ends aslant.
inline Way Swipe(engine::Vector2 from, engine::Vector2 way) {
  const engine::Vector2 aside = engine::Vector2{-way.y, way.x} * Between(-0.35f, 0.35f);
  return [=](float share) { return from + way * share + aside * (4 * share * (1 - share)); };
}

class Phone : public WholeGame {
 public:
  Phone(const Setup& setup, int pictures)
      : WholeGame(setup),
        _frames(
            engine::RoundToInt(static_cast<float>(setup.frameRate) / static_cast<float>(pictures))),
        _window({.mode = engine::WindowMode::Headless}) {}

  /// Puts a finger on the screen, `from` seconds from now, and lifts it `seconds` later.
  void Touch(float from, float seconds, Way way) {
    const double at = _now + _phase + from;
    _touches.push_back({++_fingers, at, at + seconds, std::move(way)});
  }
  /// Plays on until all fingers are lifted, and `seconds` longer.
  void Play(double seconds) {
    double end = _now;
    for (const auto& touch : _touches) end = std::max(end, touch.to);
    for (end += seconds; _now < end;) ShowPicture();
    _phase = Between(0, static_cast<float>(_frames) * engine::Time::RealDelta());
  }
  void ShowPicture() {
    constexpr double ReportsApart = 1 / 120.;
    const double shown = _now + _frames * engine::Time::RealDelta();
    for (double at = _now + ReportsApart / 2; at < shown; at += ReportsApart) Report(at, shown);
    _now = shown;
    for (int left = _frames; left > 0; --left) {
      _window.ReadEvents(input, left);
      Frame();
      if (eachFrame) eachFrame();
    }
  }
  /// Presses or releases a key of the keyboard.
  void Use(SDL_Scancode key, bool isDown) {
    SDL_Event event{};
    event.type = isDown ? SDL_KEYDOWN : SDL_KEYUP;
    event.key.keysym.scancode = key;
    SDL_PushEvent(&event);
  }

  std::function<void()> eachFrame;

 private:
  struct Finger {
    SDL_FingerID id;
    double from, to;
    Way way;
    bool isDown = false;
  };

  /// Tells the window where the fingers are. `shown` is the time at which the game reads this.
  void Report(double at, double shown) {
    for (Finger& finger : _touches) {
      if (at < finger.from) continue;
      const auto share = static_cast<float>((at - finger.from) / (finger.to - finger.from));
      const engine::Vector2 place = finger.way(std::min(share, 1.f)) / _window.VirtualSize();
      SDL_Event event{};
      event.type = !finger.isDown ? SDL_FINGERDOWN : share < 1 ? SDL_FINGERMOTION : SDL_FINGERUP;
      event.tfinger.timestamp = SDL_GetTicks() - static_cast<Uint32>((shown - at) * 1000);
      event.tfinger.fingerId = finger.id;
      event.tfinger.x = place.x;
      event.tfinger.y = 1 - place.y;
      SDL_PeepEvents(&event, 1, SDL_ADDEVENT, 0, 0);  // unlike SDL_PushEvent, keeps the time
      finger.isDown = event.type != SDL_FINGERUP;
      if (!finger.isDown) finger.id = 0;
    }
    std::erase_if(_touches, [](const Finger& finger) { return finger.id == 0; });
  }

  int _frames;  // frames of the game for each picture
  engine::Window _window;
  double _now = 0;
  double _phase = 0;  // time from a picture to the next touch, s
  std::vector<Finger> _touches;
  SDL_FingerID _fingers = 0;
};

}  // namespace game
