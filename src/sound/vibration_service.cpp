#include "sound/vibration_service.h"

#include <cmath>

#include "sound/vibration.h"

namespace game {

void VibrationService::Light() {
  if (_isVibration) _vibration.LightImpact();
}
void VibrationService::Medium() {
  if (_isVibration) _vibration.MediumImpact();
}
void VibrationService::Heavy() {
  if (_isVibration) _vibration.HeavyImpact();
}

void VibrationService::ContinuousHaptic(float strength, float seconds) {
  if (_isVibration) _vibration.ContinuousHaptic(strength, 0, seconds);
}

void VibrationService::TransientHaptic(float power) {
  if (!_isVibration) return;
  const float strength = power * 0.25f;
  _vibration.TransientHaptic(std::pow(strength, 0.75f), 0);
  if (_vibration.platform != engine::Platform::Android && power > 4)
    _vibration.TransientHaptic(strength - 1, strength);
}

}  // namespace game
