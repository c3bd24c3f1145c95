/*
 * Waits for the race to end and, unless it was lost, plays confetti and the finish sound while a
 * routine launches the rockets salvo by salvo. Each rocket is moved, fired and given a shot sound
 * in turn. Shots and the finish sound share one pool of audio sources, so a sound is dropped when
 * every source is busy.
 */
#include "finish/finish_gate_fireworks.h"

#include "engine/render/graphics.h"
#include "race/race.h"

namespace game {

using engine::looks;

void FinishGateFireworks::OnCreated() {
  _race->Ended.Add(this, &FinishGateFireworks::RaceEnded);
}
void FinishGateFireworks::RaceEnded() {
  if (_race->result == RaceResult::Lost) return;
  // If the race ends again, the show restarts, so that two routines never move the same rockets.
  _firing.Stop();
  _firing = Fire();
  confetti->Play();
  Play(finishSound, 1);
}

engine::Routine FinishGateFireworks::Fire() {
  co_await engine::Seconds(waitForStartTimer);
  for (int salvo = 0; salvo < zalpCount; ++salvo) {
    for (const auto& rocket : firework) {
      rocket->transform.SetLocalPosition({looks::Range(-spread, spread),
                                          looks::Range(height[0], height[1]),
                                          looks::Range(-spread, spread)});
      // Waits for the next frame, in which the rocket has moved. Otherwise the burst would be at
      // its old place.
      co_await engine::NextFrame();
      rocket->Play();
      PlayShot(*rocket);
      co_await engine::Seconds(shotsTimeDelay);
    }
    co_await engine::Seconds(timeDelayToNext);
  }
}

void FinishGateFireworks::PlayShot(engine::ParticleSystem& rocket) {
  constexpr float QuietestVolume = 0.25f;
  const auto camera = world.Find<engine::Camera>();
  const float distance =
      camera ? std::abs(camera->transform.Position().z - rocket.transform.Position().z) : 0;
  // Halfway to `hearing`, at 80 of 160 m, the volume is 0.625.
  Play(shotSounds[static_cast<size_t>(looks::Range(0, static_cast<int>(shotSounds.size())))],
       engine::Lerp(1, QuietestVolume, distance / hearing));
}

/// Plays a sound if one of the audio sources is free.
void FinishGateFireworks::Play(const engine::AudioClip& clip, float volume) {
  for (const auto& source : audioSources) {
    if (source->IsPlaying()) continue;
    source->clip = clip;
    source->volume = volume;
    source->Play();
    return;
  }
}

}  // namespace game
