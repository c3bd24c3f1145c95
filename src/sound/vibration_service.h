// Vibrates the phone if the settings allow it. For an event with its own sound use FeedbackService.
#pragma once
#include "engine/async/routine.h"
#include "engine/device/haptics.h"

namespace game {

namespace legacy {
struct FirebaseParameters;
}

class VibrationService {
 public:
  VibrationService(engine::Haptics& haptics, legacy::FirebaseParameters& tuning);

  void Selection() { Play(engine::Haptic::Selection); }
  void Light() { Play(engine::Haptic::LightImpact); }
  void Medium() { Play(engine::Haptic::MediumImpact); }
  void Heavy() { Play(engine::Haptic::HeavyImpact); }
  void Failure() { Play(engine::Haptic::Failure); }
  /// Vibrates briefly. `power` is the strength: 1 for a coin, 4 for the strongest vibration.
  void TransientHaptic(float power);
  /// Vibrates for some seconds, for example during a blow. `strength` is from 0 to 1.
  void ContinuousHaptic(float strength, float seconds);
  /// Vibrates ten times in half a second, for example while coins are counted.
  engine::Routine Pulses();
  void Stop() { _haptics.Stop(); }

  void TurnOn() { _isVibration = true; }
  void TurnOff() { _isVibration = false; }

 private:
  void Play(engine::Haptic kind);
  void Vibrate(float strength, float sharpness, float seconds);
  /// Sets how strong each kind of vibration is. Called again when a tuning value changes.
  void SetAmplitudes();

  engine::Haptics& _haptics;
  legacy::FirebaseParameters& _tuning;
  bool _isVibration = false;
};

}  // namespace game
