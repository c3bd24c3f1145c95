// What a finger does to an element of the interface. Any component on a rectangle with `touch` may
// listen:
//
//   class OrbitRotator : public Component, public ITouched { void OnDrag(const Touch& touch) … };
#pragma once
#include "engine/math.h"

namespace engine {

struct Touch {
  Vector2 position{0, 0};  // on the virtual screen
  Vector2 start{0, 0};     // where the finger went down
  Vector2 drag{0, 0};      // since the last frame
  bool isInside = true;    // still over what it pressed
};

/// Who takes the press gets the drags and the release, wherever they happen.
class ITouched {
 public:
  virtual ~ITouched() = default;
  virtual void OnPress(const Touch& touch) {}
  virtual void OnDrag(const Touch& touch) {}
  virtual void OnRelease(const Touch& touch) {}
  /// Something around it took the finger over, or it was switched off: no release will come.
  virtual void OnCancel() {}
  /// A finger that pressed something inside goes so far: answer true to take it over.
  virtual bool WantsDrag(Vector2 way) { return false; }
  /// The wheel was turned above it or something inside: answer true if that was for you.
  virtual bool OnWheel(float notches) { return false; }
};

/// Takes what is typed while it has the keyboard.
class ITyped {
 public:
  virtual ~ITyped() = default;
  virtual void OnTyped(std::string_view text) = 0;
  virtual void OnTypingEnded() = 0;
};

}  // namespace engine
