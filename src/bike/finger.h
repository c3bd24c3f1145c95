// The fingers on the screen that control the bike. Fingers on buttons do not count.
//
// What has changed is always compared with the last frame in which game time passed. So a finger
// that was lifted or put down during a pause is noticed when the ride goes on.
#pragma once
#include <optional>
#include <vector>

#include "engine/device/input.h"
#include "engine/scene/world.h"

namespace game {

class RHDFlipper;

class Finger : public engine::FrameSystem {
 public:
  Finger(engine::Input& input, engine::World& world, RHDFlipper& mirror)
      : _input(input), _world(world), _mirror(mirror) {
    world.AddSystem(*this);
  }

  bool IsHeld() const { return _isHeld; }
  /// True in the frame in which the first finger touches the screen.
  bool WasPressed() const { return _isHeld && !_wasHeld; }
  /// True in the frame in which the last finger lifts.
  bool WasReleased() const { return !_isHeld && _wasHeld; }
  /// Returns the finger that was put on the screen in this frame, or none. Other fingers may
  /// already be on the screen.
  std::optional<engine::Input::Finger> Newest() const { return _newest; }
  bool IsHeld(engine::Input::Finger finger) const;
  /// Returns how far all fingers together moved sideways since the last frame, as a share of the
  /// screen's width. A positive value steers the bike to the right, even if the game is mirrored.
  float Drag() const { return _drag; }
  /// Returns how fast all fingers together moved sideways in the last 1/15 s, in widths of the
  /// screen per second. A single frame tells too little, because many screens report a steady
  /// movement in jerks. Movements during a pause do not count.
  float Speed() const;

  void AfterPhysics(float) override;

 private:
  template <class Fits>
  bool Any(const Fits& fits) const;
  float DragInThisFrame() const;

  engine::Input& _input;
  engine::World& _world;
  RHDFlipper& _mirror;

  bool _isHeld = false, _wasHeld = false;
  std::optional<engine::Input::Finger> _newest;
  float _drag = 0;
  std::vector<float> _drags;  // movement in each of the last frames, the newest first
  bool _isRiding = false;     // true if game time passed in the last frame
};

}  // namespace game
