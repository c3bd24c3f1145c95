// Where keyboard and gamepad are in a window: on the button with a light frame. Arrows and the
// stick go on to its neighbours, and whatever is "Tap" presses it. It begins on the main button;
// without one, nothing is pressed before an arrow was, so that a double tap does not close what it
// has just opened. The back key presses the button that answers to it.
//
// There is nothing to set up: a window is whatever covers the place where keys would steer.
// Whatever was held to ride is let go of as it opens, or no other finger could press there.
#pragma once
#include <vector>

#include "engine/math.h"
#include "engine/scene/ref.h"

namespace engine {

class Brush;
class Button;
class Input;
class Interface;

class ButtonFocus {
 public:
  explicit ButtonFocus(Interface& interface) : _interface(interface) {}

  /// Once a frame, before touches are taken.
  void Follow(Input& input);
  void Paint(Brush& brush) const;
  /// None while a finger or the mouse is used, and outside of windows.
  Ref<Button> Focused() const { return _isSeen ? _button : nullptr; }

 private:
  struct Place {
    Ref<Button> button;
    Vector2 at;
  };
  std::vector<Place> Places() const;
  static const Place* Neighbour(const std::vector<Place>& places, const Place& from, Vector2 way);

  Interface& _interface;
  Ref<Button> _button;
  Ref<Button> _chosen;  // by the player; else it is the main one, as soon as that has come
  bool _isSeen = false;
  bool _wasInWindow = false;
};

}  // namespace engine
