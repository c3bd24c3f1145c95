/*
 * Celebrates the finish: when the gate reports it, confetti and a sound start at once, and a
 * routine then fires rockets in salvos. The shots and the finish sound share the same speakers.
 */
#include "presentation/finish_gate_fireworks.h"

#include "engine/render/graphics.h"
#include "flow/finish.h"
#include "presentation/settings_service.h"

namespace presentation {

using engine::random::Range;

void FinishGateFireworks::Constructor(ISettingsService& settings) {
  // Read here and kept. Play does not ask the settings again.
  _canPlaySound = settings.IsVolume();
}

void FinishGateFireworks::OnEnabled() {
  finishGate->IsFinished.Add(this, &FinishGateFireworks::StartFireworks);
}
void FinishGateFireworks::OnDisabled() {
  if (finishGate) finishGate->IsFinished.Remove(this, &FinishGateFireworks::StartFireworks);
}

void FinishGateFireworks::StartFireworks() {
  // Stops a show that is still running, so that two do not overlap.
  _firing.Stop();
  _firing = Fire();
  confetti->Play();
  Play(finishSound, 1);
}

engine::Routine FinishGateFireworks::Fire() {
  co_await engine::Seconds(waitForStartTimer);
  for (int salvo = 0; salvo < zalpCount; ++salvo) {
    for (const auto& rocket : firework) {
      Shoot(*rocket);
      co_await engine::Seconds(shotsTimeDelay);
    }
    // Comes on top of the delay after the salvo's last rocket.
    co_await engine::Seconds(timeDelayToNext);
  }
}

void FinishGateFireworks::Shoot(engine::ParticleSystem& rocket) {
  rocket.transform.SetLocalPosition(
      {Range(-spread, spread), Range(height[0], height[1]), Range(-spread, spread)});
  rocket.Play();
  constexpr float Reach = 25, Quietest = 0.25f;  // m
  const auto camera = world.Find<engine::Camera>();
  // Distance counts along z only. A shot 10 m away plays at 1 - 10 / 25 = 0.6, and from 18.75 m on
  // it stays at 0.25. Without a camera it has full volume.
  const float distance =
      camera ? std::abs(camera->transform.Position().z - rocket.transform.Position().z) : 0;
  Play(shotSounds[static_cast<size_t>(Range(0, static_cast<int>(shotSounds.size())))],
       engine::Clamp(1 - distance / Reach, Quietest, 1));
}

/// On the first speaker that is free. If all are busy, the shot is only seen.
void FinishGateFireworks::Play(const engine::AudioClip& clip, float volume) {
  if (!_canPlaySound) return;
  for (const auto& source : audioSources) {
    if (source->IsPlaying()) continue;
    source->clip = clip;
    source->volume = volume;
    source->Play();
    return;
  }
}

}  // namespace presentation
