// Vibrates the phone if the settings allow it. For an event with its own sound use FeedbackService.
#pragma once

namespace game {

class Vibration;

class VibrationService {
 public:
  explicit VibrationService(Vibration& vibration) : _vibration(vibration) {}

  void Light();
  void Heavy();
  void Medium();
  /// Vibrates briefly. `power` is the strength: 1 for a coin, 4 for the strongest vibration.
  void TransientHaptic(float power);
  /// Vibrates for some seconds, for example during a blow. `strength` is from 0 to 1.
  void ContinuousHaptic(float strength, float seconds);
  void TurnOn() { _isVibration = true; }
  void TurnOff() { _isVibration = false; }

 private:
  Vibration& _vibration;
  bool _isVibration = false;
};

}  // namespace game
