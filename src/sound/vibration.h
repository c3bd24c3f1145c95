// Lets the device vibrate. Does nothing if the player's settings or the balance data switch
// vibration off.
#pragma once
#include "engine/async/routine.h"
#include "engine/device/facts.h"
#include "engine/device/haptics.h"

namespace game {

class PersistenceProgressService;

namespace legacy {
struct FirebaseParameters;
}

class Vibration {
 public:
  Vibration(engine::Haptics& haptics, PersistenceProgressService& progress,
            legacy::FirebaseParameters& tuning);

  engine::Platform platform = engine::ThisPlatform;  // decides how some vibrations feel

  // With `iosOnly`, only iPhones vibrate.
  void Haptic(engine::Haptic kind, bool iosOnly = false);
  void Selection(bool iosOnly = false) { Haptic(engine::Haptic::Selection, iosOnly); }
  void Failure(bool iosOnly = false) { Haptic(engine::Haptic::Failure, iosOnly); }
  void LightImpact(bool iosOnly = false) { Haptic(engine::Haptic::LightImpact, iosOnly); }
  void MediumImpact(bool iosOnly = false) { Haptic(engine::Haptic::MediumImpact, iosOnly); }
  void HeavyImpact(bool iosOnly = false) { Haptic(engine::Haptic::HeavyImpact, iosOnly); }

  /// Vibrates once, briefly. `intensity` is from 0 to 1.
  void TransientHaptic(float intensity, float sharpness, bool iosOnly = false);
  void ContinuousHaptic(float intensity, float sharpness, float duration, bool iosOnly = false);
  void StopContinuousHaptic(bool iosOnly = false);
  /// Plays the vibration `Failure` on Android, and `LightImpact` on other devices.
  void AdvancedHapticPattern(bool iosOnly = false);
  /// Vibrates `pulsesAmount` times, with a pause of `delay` seconds after each. With `fadeout`, the
  /// vibrations become weaker and the pauses longer.
  engine::Routine VibrationPulses(float intensity, int pulsesAmount, float delay, bool fadeout,
                                  bool iosOnly = false);

  /// Sets how strong each kind of vibration is. Called again when a tuning value changes.
  void SetAmplitudes();

 private:
  bool IsWanted() const;
  bool IsAllowed(bool iosOnly) const;

  engine::Haptics& _haptics;
  PersistenceProgressService& _progress;
  legacy::FirebaseParameters& _tuning;
};

}  // namespace game
