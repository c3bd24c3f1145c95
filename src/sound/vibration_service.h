// Shakes for the newer rooms, with a switch that follows the settings. Recurring moments with a
// sound of their own are in IFeedbackService.
#pragma once

namespace game {

class Vibration;

class IVibrationService {
 public:
  virtual ~IVibrationService() = default;
  virtual void Light() = 0;
  virtual void Heavy() = 0;
  virtual void Medium() = 0;
  /// A knock that grows with `power`: 1 is a coin, 4 a full one.
  virtual void TransientHaptic(float power) = 0;
  /// As long as a blow lasts; strength 0 to 1.
  virtual void ContinuousHaptic(float strength, float seconds) = 0;
  virtual void TurnOn() = 0;
  virtual void TurnOff() = 0;
};

class VibrationService final : public IVibrationService {
 public:
  explicit VibrationService(Vibration& vibration) : _vibration(vibration) {}

  void Light() override;
  void Heavy() override;
  void Medium() override;
  void TransientHaptic(float power) override;
  void ContinuousHaptic(float strength, float seconds) override;
  void TurnOn() override { _isVibration = true; }
  void TurnOff() override { _isVibration = false; }

 private:
  Vibration& _vibration;
  bool _isVibration = false;
};

}  // namespace game
