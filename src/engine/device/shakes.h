// Decides which vibration a gamepad plays, because it can play only one at a time. A weaker
// vibration waits until a stronger one is over. Very short vibrations are made longer, so that the
// player can feel them.
//
//   shakes.Ask({heavy, light, seconds});
//   if (auto shake = shakes.Next(now)) …;      // every frame; passes it to the motors
#pragma once
#include <optional>

namespace engine {

/// A vibration. `heavy` and `light` are the strengths of the gamepad's two motors, 0 to 1.
struct Shake {
  float heavy = 0, light = 0, seconds = 0;

  float Strength() const { return heavy > light ? heavy : light; }
};

class Shakes {
 public:
  static constexpr float Shortest = 0.05f;  // s; motors need some time to start

  /// Requests a vibration. Strength 0 stops the current vibration. If several vibrations wait, only
  /// the newest is played.
  void Ask(Shake shake) { _asked = shake; }
  /// Returns the next vibration for the motors, or none if nothing has to change. `now` is in
  /// seconds.
  std::optional<Shake> Next(double now);

 private:
  std::optional<Shake> _asked;
  float _strength = 0;  // strength of the current vibration
  double _until = 0;
};

}  // namespace engine
