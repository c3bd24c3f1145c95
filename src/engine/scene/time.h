// The game's clock. Each frame advances it by the same time: 1/60 s, or less on a screen that shows
// more pictures a second. A slow machine skips drawing, but never game time.
//
// So nothing may count frames: multiply by Delta() or RealDelta() whatever moves a little in each
// frame. A share that was chosen for 60 frames a second is multiplied by 60 * RealDelta().
#pragma once
#include <cstdint>

namespace engine {

class Time {
 public:
  static constexpr float PhysicsStep = 0.02f;  // s

  /// Returns the game time since the last frame, in seconds. In a physics step, returns the length
  /// of the step.
  static float Delta() { return _delta; }
  /// Returns the length of a frame in real time, in seconds. It is the same in slow motion and in a
  /// pause.
  static float RealDelta() { return static_cast<float>(1 / _frameRate); }
  /// Returns how many frames the game calculates a second.
  static double FrameRate() { return _frameRate; }
  /// Changes the frame rate from the next frame on. Each new World sets it to 60.
  static void SetFrameRate(double framesASecond) { _frameRate = framesASecond; }
  static double Now() { return _now; }
  static double RealNow() { return _realNow; }
  static int64_t Frame() { return _frame; }
  /// Returns the speed of game time: 1 is normal, 0 is a pause.
  static float Scale() { return _scale; }
  static void SetScale(float scale) { _scale = scale < 0 ? 0 : scale; }

 private:
  friend class World;
  inline static double _frameRate = 60;
  inline static float _delta = 0;
  inline static double _now = 0;
  inline static double _realNow = 0;
  inline static int64_t _frame = 0;
  inline static float _scale = 1;
};

}  // namespace engine
