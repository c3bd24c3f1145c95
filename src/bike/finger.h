// The finger that rides: whatever holds the screen, as long as no button took it.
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
  bool WasPressed() const;  // in this frame
  bool WasReleased() const;
  /// To the right of the road since the last frame; the whole screen is 1.
  float Drag() const;

 private:
  bool IsFree() const;

  engine::Input& _input;
  engine::World& _world;
  RHDFlipper& _mirror;
};

}  // namespace game
