// Protects players from unwanted second taps. The first tap may open a window with another button
// under the finger, or change a price into a video. A button that has just appeared, moved or
// changed its meaning therefore ignores taps for a moment. This only happens at the place where the
// player has just tapped. A button that has not changed can be tapped again at once.
//
// Buttons need no code for this. The meaning of a button is its text without numbers. So a player
// can buy several things quickly, although the price changes each time. For keyboard and gamepad,
// the focused button is "the place where the player has just tapped", until an arrow key moves the
// focus.
#pragma once
#include <string>
#include <vector>

#include "engine/math.h"
#include "engine/scene/ref.h"

namespace engine {

class Input;
class Interface;
class Rectangle;

class SecondTaps {
 public:
  explicit SecondTaps(Interface& interface) : _interface(interface) {}

  /// Forgets old taps, and calls Look when necessary. Call this once a frame, before touches are
  /// handled.
  void Follow(const Input& input);
  /// Checks whether the button at the place of each recent tap has changed since the last call.
  void Look();
  /// Stores a tap. Call this before the tap has any effect. `isPress` is true if the tap hit a
  /// button.
  void Remember(Vector2 place, bool isPress);
  /// Forgets all taps. Call this after a drag or an arrow key, because the player has then had time
  /// to see the new buttons.
  void Forget() { _taps.clear(); }
  /// True if a tap on this button must be ignored for now.
  bool Refuses(const Rectangle& element, Vector2 place) const;

 private:
  struct Sight {
    Ref<Rectangle> element;
    Vector2 middle{0, 0};
    std::string meaning;
  };
  struct Tap {
    Vector2 place;
    bool isByKeys, isPress;    // `isPress` is true if the tap hit a button
    std::vector<Sight> about;  // all buttons at the time of the tap
    Sight now;                 // the button that is now at the place of the tap
    double at;                 // time of the tap, s
    double restsUntil;         // time until which new buttons at this place ignore taps, s
  };
  static Sight See(const Rectangle& element);
  static bool IsSame(const Sight& one, const Sight& other, float mostMoved);

  Interface& _interface;
  std::vector<Tap> _taps;  // recent taps, newest last
  bool _usesKeys = false;
  double _lookedAt = 0;  // time when Look() was last called, s
};

}  // namespace engine
