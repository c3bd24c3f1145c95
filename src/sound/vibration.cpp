/*
 * Sends vibration requests to the device after checking the player's setting and the tuning
 * values, and adapts them to the platform. Single, brief and continuous vibrations go through
 * IsAllowed right before they reach the device, so a changed setting counts from the next call on.
 * Pulses are a series of brief vibrations, which on Android turn into short continuous ones.
 */
#include "sound/vibration.h"

#include <algorithm>
#include <cmath>

#include "data/firebase_parameters.h"
#include "engine/async/wait.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

using engine::Platform;

Vibration::Vibration(engine::Haptics& haptics, PersistenceProgressService& progress,
                     legacy::FirebaseParameters& tuning)
    : _haptics(haptics), _progress(progress), _tuning(tuning) {
  SetAmplitudes();
  _tuning.ValuePulled.Add(this, &Vibration::SetAmplitudes);
}

bool Vibration::IsWanted() const {
  // The order matters: the player's settings are read only once progress is loaded. Until then
  // nothing vibrates.
  return _progress.IsLoaded() && _progress.Player().Settings.IsVibration;
}
bool Vibration::IsAllowed(bool iosOnly) const {
  return IsWanted() && _tuning.VibrationEnabled && (!iosOnly || platform == Platform::IPhone);
}

void Vibration::Haptic(engine::Haptic kind, bool iosOnly) {
  if (IsAllowed(iosOnly)) _haptics.Play(kind);
}

// On Android, intensity 1 and sharpness 1 give strength 0.33 for 0.04 s. Sharpness 0 still gives
// 0.004 s, because 0.1 is the lower limit.
void Vibration::TransientHaptic(float intensity, float sharpness, bool iosOnly) {
  // Many Android phones can only vibrate longer, not harder. So a sharp vibration lasts longer
  // there.
  if (platform == Platform::Android)
    ContinuousHaptic(intensity * 0.33f, sharpness, std::max(0.1f, sharpness) * 0.04f, iosOnly);
  else if (IsAllowed(iosOnly))
    _haptics.Transient(std::clamp(intensity, 0.f, 1.f), sharpness);
}

void Vibration::ContinuousHaptic(float intensity, float sharpness, float duration, bool iosOnly) {
  if (IsAllowed(iosOnly))
    _haptics.Continuous(std::clamp(intensity, 0.f, 1.f), std::clamp(sharpness, 0.f, 1.f), duration);
}

void Vibration::StopContinuousHaptic(bool iosOnly) {
  if (IsAllowed(iosOnly)) _haptics.Stop();
}

void Vibration::AdvancedHapticPattern(bool iosOnly) {
  Haptic(platform == Platform::Android ? engine::Haptic::Failure : engine::Haptic::LightImpact,
         iosOnly);
}

engine::Routine Vibration::VibrationPulses(float intensity, int pulsesAmount, float delay,
                                           bool fadeout, bool iosOnly) {
  constexpr float OtherPhonesFactor = 0.65f;  // makes phones other than the iPhone vibrate less
  if (!IsWanted()) co_return;
  if (platform != Platform::IPhone) intensity *= OtherPhonesFactor;
  // With intensity 1, 4 pulses and fadeout on an iPhone, the step is 0.25: the strengths are 1,
  // 0.75, 0.5 and 0.25, and each pause is 0.25 s longer than the one before. With 0 pulses the
  // loop never uses the step.
  const float step = intensity / static_cast<float>(pulsesAmount);
  for (int pulse = 0; pulse < pulsesAmount; ++pulse) {
    TransientHaptic(intensity, 1, iosOnly);
    if (fadeout) {
      intensity = std::max(intensity - step, 0.01f);
      delay += step;
    }
    co_await engine::Seconds(delay);
  }
}

void Vibration::SetAmplitudes() {
  struct {
    engine::Haptic impact;
    float base;
  } constexpr amplitudes[] = {{engine::Haptic::HeavyImpact, 255},
                              {engine::Haptic::LightImpact, 40},
                              {engine::Haptic::MediumImpact, 120},
                              {engine::Haptic::RigidImpact, 255},
                              {engine::Haptic::SoftImpact, 40}};
  // With VibroIntensity 2, LightImpact gets 80, while HeavyImpact would get 510 and is limited to
  // 255.
  for (const auto& [impact, base] : amplitudes)
    _haptics.SetAmplitude(impact,
                          static_cast<int>(std::clamp(_tuning.VibroIntensity * base, 0.f, 255.f)));
}

}  // namespace game
