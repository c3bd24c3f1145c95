/*
 * Gathers the touches outside the interface once per frame, after physics, into the state that the
 * getters return. Any does the filtering for both the tests and the sums.
 */
#include "bike/finger.h"

#include <algorithm>
#include <cmath>

#include "engine/device/input.h"
#include "engine/ui/interface.h"
#include "road/rhd_flipper.h"

namespace game {

using engine::Input;
using engine::Time;

namespace {
constexpr float SpeedTime = 1 / 15.f;  // the time over which Finger::Speed is measured, s
}  // namespace

/// Calls `fits` for each finger that touches no button, until one fits. Returns true if one fits.
template <class Fits>
bool Finger::Any(const Fits& fits) const {
  const auto& interface = _world.System<engine::Interface>();
  return std::ranges::any_of(_input.Touches(), [&](const Input::Touch& touch) {
    return !interface.HoldsFinger(touch.finger) && fits(touch);
  });
}

bool Finger::IsHeld(Input::Finger finger) const {
  return Any(
      [&](const Input::Touch& touch) { return touch.finger == finger && !touch.wasReleased; });
}

float Finger::DragInThisFrame() const {
  float drag = _input.LiftedDrag();
  // Returning false makes Any visit every finger instead of stopping at the first.
  Any([&](const Input::Touch& touch) { return drag += touch.drag.x, false; });
  return drag / Input::ScreenWidth * _mirror.Hand();
}

float Finger::Speed() const {
  // At 40 frames per second `frames` starts at 2.67, so the newest drags weigh 1, 1 and 0.67.
  float way = 0, frames = SpeedTime / Time::RealDelta();
  for (const float drag : _drags) way += drag * engine::Clamp01(frames--);
  return way / SpeedTime;
}

void Finger::AfterPhysics(float) {
  // Still tells about the previous frame here, so whatever gathers during a pause survives until
  // the first riding frame has shown it.
  if (_isRiding) {
    _wasHeld = _isHeld;
    _newest.reset();
    _drag = 0;
  }
  _isRiding = Time::Delta() > 0;
  _isHeld = Any([](const Input::Touch& touch) { return !touch.wasReleased; });
  Any([&](const Input::Touch& touch) {
    if (touch.wasPressed) _newest = touch.finger;
    return false;
  });
  // Drops a finger that was already lifted again before the ride went on.
  if (_newest && !IsHeld(*_newest)) _newest.reset();
  const float drag = DragInThisFrame();
  _drag += drag;
  if (!_isRiding) return;
  _drags.insert(_drags.begin(), drag);
  // Rounds up to keep the oldest frame, which Speed counts in part.
  _drags.resize(static_cast<size_t>(std::ceil(SpeedTime / Time::RealDelta())));
}

}  // namespace game
