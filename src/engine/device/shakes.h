// The order of shakes in a gamepad, which can do only one at a time. A weaker one waits until a
// stronger one is over, and none is too short to be felt.
//
//   shakes.Ask({heavy, light, seconds});
//   if (auto shake = shakes.Next(now)) …;      // every frame: what the motors are told
#pragma once
#include <optional>

namespace engine {

/// Slow and heavy, quick and light: 0 to 1 each.
struct Shake {
  float heavy = 0, light = 0, seconds = 0;

  float Strength() const { return heavy > light ? heavy : light; }
};

class Shakes {
 public:
  static constexpr float Shortest = 0.05f;  // s; a motor has to get going

  /// One without strength ends all at once. Of those that wait, the last one is felt.
  void Ask(Shake shake) { _asked = shake; }
  /// `now` in seconds. None: what the motors do is right.
  std::optional<Shake> Next(double now);

 private:
  std::optional<Shake> _asked;
  float _strength = 0;  // of the one that is felt
  double _until = 0;
};

}  // namespace engine
