// Lets players use windows with keyboard or gamepad. One button or text field has the focus, and a
// pulsing frame shows which. Arrow keys and the stick move the focus. Keys such as space press the
// focused button. The back key presses the button with `answersBack`.
//
// When a window opens, its main button has the focus. If there is no main button, the player must
// first press an arrow key. Otherwise a player who presses space twice could open a window and
// close it again at once.
//
// Windows need no code for this. An element counts as a window if it covers Input::KeysFinger, the
// point where keys steer the bike. When a window opens, all keys are released. Otherwise a key that
// still holds the throttle could press no button.
#pragma once

#include <optional>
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

  /// Moves the focus with the arrow keys and the stick. Call this once a frame, before touches are
  /// handled.
  void Follow(Input& input);
  /// Clicks the pause button of a ride, as the back key does. If there is none yet, waits until it
  /// appears, the player touches the screen, or a window opens that the back key can close. Does
  /// not close windows.
  void PauseRide() { _pausesRide = true; }
  void Paint(Brush& brush) const;
  /// Returns the focused element. Returns null outside of windows, and while the player uses touch
  /// or the mouse.
  Ref<Rectangle> Focused() const { return _isSeen ? _element : nullptr; }

 private:
  struct Place {
    Ref<Rectangle> element;
    Vector2 at;
  };
  std::vector<Place> Places() const;
  void StopWaiting();
  bool GoesBack(const Input& input, bool isInWindow);
  static const Place* Neighbour(const std::vector<Place>& places, const Place& from, Vector2 way);
  const Place* FindNearest(const std::vector<Place>& places) const;

  Interface& _interface;
  Ref<Rectangle> _element;
  Ref<Rectangle> _chosen;  // chosen by the player; if null, the main button is used
  Vector2 _at{0, 0};       // last position of the focused element
  // Time when the back key was pressed, s; none if it no longer waits for a button of a window.
  std::optional<double> _backAt;
  bool _pausesRide = false;  // true while waiting for the pause button of a ride
  bool _isSeen = false;
  bool _wasInWindow = false;
};

}  // namespace engine
