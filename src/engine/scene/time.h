// The game's clock. Each frame advances it by 1/60 s. A slow machine skips drawing, but never game
// time.
#pragma once
#include <cstdint>

namespace engine {

class Time {
 public:
  static constexpr float FrameLength = 1 / 60.f;  // s
  static constexpr float PhysicsStep = 0.02f;     // s

  /// Returns the game time since the last frame, in seconds. In a physics step, returns the length
  /// of the step.
  static float Delta() { return _delta; }
  static float RealDelta() { return FrameLength; }
  static double Now() { return _now; }
  static double RealNow() { return _realNow; }
  static int64_t Frame() { return _frame; }
  /// Returns the speed of game time: 1 is normal, 0 is a pause.
  static float Scale() { return _scale; }
  static void SetScale(float scale) { _scale = scale < 0 ? 0 : scale; }

 private:
  friend class World;
  inline static float _delta = 0;
  inline static double _now = 0;
  inline static double _realNow = 0;
  inline static int64_t _frame = 0;
  inline static float _scale = 1;
};

}  // namespace engine
