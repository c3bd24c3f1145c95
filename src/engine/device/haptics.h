// Plays short vibrations on a gamepad. Does nothing without a gamepad.
//
//   Haptics haptics([&](float heavy, float light, float seconds) {
//     window.Rumble(heavy, light, seconds);
//   });
//   haptics.Play(Haptic::HeavyImpact);
#pragma once
#include <functional>

namespace engine {

enum class Haptic {
  Selection,
  Success,
  Warning,
  Failure,
  LightImpact,
  MediumImpact,
  HeavyImpact,
  RigidImpact,
  SoftImpact,
  None
};

class Haptics {
 public:
  /// Makes the gamepad vibrate. `heavy` and `light` are the strengths of its two motors, 0 to 1.
  using Rumble = std::function<void(float heavy, float light, float seconds)>;

  /// True to turn all vibrations off.
  bool isQuiet = false;

  Haptics() = default;
  explicit Haptics(Rumble rumble) : _rumble(std::move(rumble)) {}

  void Play(Haptic kind);
  /// Vibrates for some seconds. The other values are 0 to 1. A sharp vibration uses the light
  /// motor.
  void Continuous(float intensity, float sharpness, float seconds);
  void Stop();

  /// Sets how strongly Play(impact) vibrates from now on, 0 to 255.
  void SetAmplitude(Haptic impact, int amplitude);

 private:
  struct Feel {
    int amplitude;
    float sharpness;
    float seconds;
  };
  Rumble _rumble;
  Feel _feels[static_cast<int>(Haptic::None)] = {
      {40, 1, 0.02f},     {120, 0.6f, 0.08f}, {120, 0.4f, 0.12f},
      {200, 0.2f, 0.18f}, {40, 0.8f, 0.03f},  {120, 0.5f, 0.05f},
      {255, 0.1f, 0.09f}, {255, 0.9f, 0.04f}, {40, 0, 0.08f}};
};

}  // namespace engine
