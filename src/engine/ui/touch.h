// Touches on elements of the user interface. Any component on a rectangle with `touch` can receive
// them:
//
//   class OrbitRotator : public Component, public ITouched { void OnDrag(const Touch& touch) … };
#pragma once
#include "engine/math.h"

namespace engine {

struct Touch {
  Vector2 position{0, 0};  // current position on the screen
  Vector2 start{0, 0};     // position where the finger first touched the screen
  Vector2 drag{0, 0};      // movement since the last frame
  bool isInside = true;    // true while the finger is over the element that it first touched
};

/// Receives touches. The element on which a touch began also gets its drags and its release, even
/// if the finger has left the element.
class ITouched {
 public:
  virtual ~ITouched() = default;
  virtual void OnPress(const Touch& touch) {}
  virtual void OnDrag(const Touch& touch) {}
  virtual void OnRelease(const Touch& touch) {}
  /// Called when a touch ends without a release. Either a parent has taken over the touch, or the
  /// element was switched off.
  virtual void OnCancel() {}
  /// Called when a finger starts to drag on this element or on one inside it. `way` is the movement
  /// so far. Return true to receive the drag.
  virtual bool WantsDrag(Vector2 way) { return false; }
  /// Called when the mouse wheel turns above this element or an element inside it. Return true if
  /// the wheel had an effect.
  virtual bool OnWheel(float notches) { return false; }
};

/// Receives typed text.
class ITyped {
 public:
  virtual ~ITyped() = default;
  virtual void OnTyped(std::string_view text) = 0;
  virtual void OnTypingEnded() = 0;
};

}  // namespace engine
