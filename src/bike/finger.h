// The finger on the screen that controls the bike. Touches on buttons do not count.
#pragma once

namespace engine {
class Input;
class World;
}  // namespace engine

namespace game {

class RHDFlipper;

class Finger {
 public:
  Finger(engine::Input& input, engine::World& world, RHDFlipper& mirror)
      : _input(input), _world(world), _mirror(mirror) {}

  bool IsHeld() const;
  bool WasPressed() const;  // true only in the frame in which the finger touches the screen
  bool WasReleased() const;
  /// Returns how far the finger moved sideways since the last frame, as a share of the screen's
  /// width. A positive value steers the bike to the right, even if the game is mirrored.
  float Drag() const;

 private:
  bool IsFree() const;

  engine::Input& _input;
  engine::World& _world;
  RHDFlipper& _mirror;
};

}  // namespace game
