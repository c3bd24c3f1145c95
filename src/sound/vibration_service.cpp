/*
 * Turns simple requests into device vibrations, which pass only if this service is switched on and
 * the tuning values allow vibration. The switch starts as off, so nothing vibrates before TurnOn.
 * Both conditions are checked again for each vibration, so TurnOff also silences the rest of a
 * running series of pulses.
 */
#include "sound/vibration_service.h"

#include <algorithm>
#include <cmath>

#include "data/firebase_parameters.h"
#include "engine/async/wait.h"

namespace game {

namespace {
// Brief vibrations are this much weaker than long ones of the same strength.
constexpr float BriefFactor = 0.33f;
}  // namespace

VibrationService::VibrationService(engine::Haptics& haptics, legacy::FirebaseParameters& tuning)
    : _haptics(haptics), _tuning(tuning) {
  SetAmplitudes();
  _tuning.ValuePulled.Add(this, &VibrationService::SetAmplitudes);
}

void VibrationService::Play(engine::Haptic kind) {
  if (_isVibration && _tuning.VibrationEnabled) _haptics.Play(kind);
}

void VibrationService::Vibrate(float strength, float sharpness, float seconds) {
  if (_isVibration && _tuning.VibrationEnabled) _haptics.Continuous(strength, sharpness, seconds);
}

void VibrationService::TransientHaptic(float power) {
  // Power 4 gives the full 0.33 and power 1 about 0.12, so weak vibrations stay noticeable. Power
  // must not be negative, or pow returns NaN.
  Vibrate(BriefFactor * std::pow(power * 0.25f, 0.75f), 0, 0.004f);
}

void VibrationService::ContinuousHaptic(float strength, float seconds) {
  Vibrate(strength, 0, seconds);
}

engine::Routine VibrationService::Pulses() {
  for (int pulse = 0; pulse < 10; ++pulse) {
    Vibrate(BriefFactor * 0.325f, 1, 0.04f);
    // Counted from the start of a pulse, so 0.04 s of vibration leaves a gap of about 0.01 s.
    co_await engine::Seconds(0.05);
  }
}

void VibrationService::SetAmplitudes() {
  struct {
    engine::Haptic impact;
    float base;
  } constexpr amplitudes[] = {{engine::Haptic::HeavyImpact, 255},
                              {engine::Haptic::LightImpact, 40},
                              {engine::Haptic::MediumImpact, 120},
                              {engine::Haptic::RigidImpact, 255},
                              {engine::Haptic::SoftImpact, 40}};
  for (const auto& [impact, base] : amplitudes)
    _haptics.SetAmplitude(impact,
                          static_cast<int>(std::clamp(_tuning.VibroIntensity * base, 0.f, 255.f)));
}

}  // namespace game
