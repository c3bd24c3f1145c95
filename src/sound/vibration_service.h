// Shakes for the newer rooms, with a switch that follows the settings. Recurring moments with a
// sound of their own are in FeedbackService.
#pragma once

namespace game {

class Vibration;

class VibrationService {
 public:
  explicit VibrationService(Vibration& vibration) : _vibration(vibration) {}

  void Light();
  void Heavy();
  void Medium();
  /// A knock that grows with `power`: 1 is a coin, 4 a full one.
  void TransientHaptic(float power);
  /// As long as a blow lasts; strength 0 to 1.
  void ContinuousHaptic(float strength, float seconds);
  void TurnOn() { _isVibration = true; }
  void TurnOff() { _isVibration = false; }

 private:
  Vibration& _vibration;
  bool _isVibration = false;
};

}  // namespace game
