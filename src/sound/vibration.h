// All shakes of the device pass through here, and only if the player and the tuning table want
// them. A request before his settings are known does nothing.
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

  engine::Platform platform = engine::ThisPlatform;  // some shakes differ by the kind of phone

  // `iosOnly`: only on phones that are fine enough for it.
  void Haptic(engine::Haptic kind, bool iosOnly = false);
  void Selection(bool iosOnly = false) { Haptic(engine::Haptic::Selection, iosOnly); }
  void Failure(bool iosOnly = false) { Haptic(engine::Haptic::Failure, iosOnly); }
  void LightImpact(bool iosOnly = false) { Haptic(engine::Haptic::LightImpact, iosOnly); }
  void MediumImpact(bool iosOnly = false) { Haptic(engine::Haptic::MediumImpact, iosOnly); }
  void HeavyImpact(bool iosOnly = false) { Haptic(engine::Haptic::HeavyImpact, iosOnly); }

  /// One knock; its intensity is 0 to 1, more counts as 1.
  void TransientHaptic(float intensity, float sharpness, bool iosOnly = false);
  void ContinuousHaptic(float intensity, float sharpness, float duration, bool iosOnly = false);
  void StopContinuousHaptic(bool iosOnly = false);
  /// For moments of their own; the same knock for all of them.
  void AdvancedHapticPattern(bool iosOnly = false);
  /// Knocks in a row, `delay` seconds apart. With `fadeout` they grow weaker and rarer.
  engine::Routine VibrationPulses(float intensity, int pulsesAmount, float delay, bool fadeout,
                                  bool iosOnly = false);

  /// As strong as the tuning table says; by itself when that has new values.
  void SetAmplitudes();

 private:
  bool IsWanted() const;
  bool IsAllowed(bool iosOnly) const;

  engine::Haptics& _haptics;
  PersistenceProgressService& _progress;
  legacy::FirebaseParameters& _tuning;
};

}  // namespace game
