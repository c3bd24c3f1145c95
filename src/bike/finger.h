// The fingers on the screen that control the bike. Fingers on buttons do not count.
#pragma once
#include <optional>

#include "engine/device/input.h"

namespace engine {
class World;
}  // namespace engine

namespace game {

class RHDFlipper;

class Finger {
 public:
  Finger(engine::Input& input, engine::World& world, RHDFlipper& mirror)
      : _input(input), _world(world), _mirror(mirror) {}

  bool IsHeld() const;
  bool WasPressed() const;   // true in the frame in which the first finger touches the screen
  bool WasReleased() const;  // true in the frame in which the last finger lifts
  /// Returns the finger that was put on the screen in this frame, or none. Other fingers may
  /// already be on the screen.
  std::optional<engine::Input::Finger> Newest() const;
  bool IsHeld(engine::Input::Finger finger) const;
  /// Returns how far all fingers together moved sideways since the last frame, as a share of the
  /// screen's width. A positive value steers the bike to the right, even if the game is mirrored.
  float Drag() const;

 private:
  template <class Fits>
  bool Any(const Fits& fits) const;

  engine::Input& _input;
  engine::World& _world;
  RHDFlipper& _mirror;
};

}  // namespace game
