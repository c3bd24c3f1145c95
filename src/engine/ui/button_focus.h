// Where keyboard and gamepad are in a window: on the button, or the field to write in, with a frame
// that breathes. Arrows and the stick go on to its neighbours, and whatever is "Tap" presses it. It
// begins on the main button; without one, nothing is pressed before an arrow was, so that a double
// tap does not close what it has just opened. The back key presses the button that answers to it.
//
// There is nothing to set up: a window is whatever covers the place where keys would steer.
// Whatever was held to ride is let go of as it opens, or no other finger could press there.
#pragma once
#include <vector>

#include "engine/math.h"
#include "engine/scene/ref.h"

namespace engine {

class Brush;
class Input;
class Interface;
class Rectangle;

class ButtonFocus {
 public:
  explicit ButtonFocus(Interface& interface) : _interface(interface) {}

  /// Once a frame, before touches are taken.
  void Follow(Input& input);
  void Paint(Brush& brush) const;
  /// None while a finger or the mouse is used, and outside of windows.
  Ref<Rectangle> Focused() const { return _isSeen ? _element : nullptr; }

 private:
  struct Place {
    Ref<Rectangle> element;
    Vector2 at;
  };
  std::vector<Place> Places() const;
  static const Place* Neighbour(const std::vector<Place>& places, const Place& from, Vector2 way);
  const Place* FindNearest(const std::vector<Place>& places) const;

  Interface& _interface;
  Ref<Rectangle> _element;
  Ref<Rectangle> _chosen;  // by the player; else it is the main one, as soon as that has come
  Vector2 _at{0, 0};       // where that is, or was before it went
  bool _isSeen = false;
  bool _wasInWindow = false;
};

}  // namespace engine
