// Sends all vibrations to the device, if the player's settings and the balance data allow them.
// Does nothing until the settings are loaded.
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

  engine::Platform platform = engine::ThisPlatform;  // some vibrations differ by platform

  // If `iosOnly` is true, phones without fine vibration do not vibrate.
  void Haptic(engine::Haptic kind, bool iosOnly = false);
  void Selection(bool iosOnly = false) { Haptic(engine::Haptic::Selection, iosOnly); }
  void Failure(bool iosOnly = false) { Haptic(engine::Haptic::Failure, iosOnly); }
  void LightImpact(bool iosOnly = false) { Haptic(engine::Haptic::LightImpact, iosOnly); }
  void MediumImpact(bool iosOnly = false) { Haptic(engine::Haptic::MediumImpact, iosOnly); }
  void HeavyImpact(bool iosOnly = false) { Haptic(engine::Haptic::HeavyImpact, iosOnly); }

  /// Vibrates once, briefly. `intensity` is limited to 0 to 1.
  void TransientHaptic(float intensity, float sharpness, bool iosOnly = false);
  void ContinuousHaptic(float intensity, float sharpness, float duration, bool iosOnly = false);
  void StopContinuousHaptic(bool iosOnly = false);
  /// Vibrates for special events. The pattern is always the same.
  void AdvancedHapticPattern(bool iosOnly = false);
  /// Vibrates `pulsesAmount` times, with `delay` seconds between the pulses. With `fadeout` the
  /// pulses get weaker and the pauses longer.
  engine::Routine VibrationPulses(float intensity, int pulsesAmount, float delay, bool fadeout,
                                  bool iosOnly = false);

  /// Reads the strength from the tuning table. Called again whenever the table changes.
  void SetAmplitudes();

 private:
  bool IsWanted() const;
  bool IsAllowed(bool iosOnly) const;

  engine::Haptics& _haptics;
  PersistenceProgressService& _progress;
  legacy::FirebaseParameters& _tuning;
};

}  // namespace game
