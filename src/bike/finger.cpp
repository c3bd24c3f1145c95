#include "bike/finger.h"

#include <algorithm>

#include "engine/device/input.h"
#include "engine/scene/world.h"
#include "engine/ui/interface.h"
#include "road/rhd_flipper.h"

namespace game {

using engine::Input;

/// Calls `fits` for each finger that touches no button, until one fits. Returns true if one fits.
template <class Fits>
bool Finger::Any(const Fits& fits) const {
  const auto& interface = _world.System<engine::Interface>();
  return std::ranges::any_of(_input.Touches(), [&](const Input::Touch& touch) {
    return !interface.HoldsFinger(touch.finger) && fits(touch);
  });
}

bool Finger::IsHeld() const {
  return Any([](const Input::Touch& touch) { return !touch.wasReleased; });
}
bool Finger::WasPressed() const {
  return IsHeld() && !Any([](const Input::Touch& touch) { return !touch.wasPressed; });
}
bool Finger::WasReleased() const {
  return !IsHeld() && Any([](const Input::Touch& touch) { return touch.wasReleased; });
}
std::optional<Input::Finger> Finger::Newest() const {
  std::optional<Input::Finger> newest;
  Any([&](const Input::Touch& touch) {
    if (touch.wasPressed) newest = touch.finger;
    return false;
  });
  return newest;
}
bool Finger::IsHeld(Input::Finger finger) const {
  return Any(
      [&](const Input::Touch& touch) { return touch.finger == finger && !touch.wasReleased; });
}
float Finger::Drag() const {
  float drag = _input.LiftedDrag();
  Any([&](const Input::Touch& touch) { return drag += touch.drag.x, false; });
  return drag / Input::ScreenWidth * _mirror.Hand();
}

}  // namespace game
