/*
 * Sets full volume every frame while no ad is showing, and otherwise leaves the volume to
 * TurnOffSound and the fade.
 */
#include "sound/sound_silencer.h"

#include "engine/async/wait.h"
#include "engine/audio/audio.h"
#include "engine/scene/time.h"

namespace game::legacy {

void SoundSilencer::OnLateUpdate() {
  if (_isAdShowing) return;
  engine::audio::SetVolume(1);
  _fading.Stop();
}

void SoundSilencer::SmoothActivateSound() {
  // Stays true during the fade, or OnLateUpdate would jump to full volume and stop it. From
  // silence, the fade takes about 0.4 s.
  _isAdShowing = true;
  _fading.Stop();
  _fading = FadeIn();
}

engine::Routine SoundSilencer::FadeIn() {
  for (float volume = engine::audio::Volume(); volume < 1;) {
    volume += FadeRate * engine::Time::RealDelta();
    engine::audio::SetVolume(volume);
    co_await engine::NextFrame();
  }
  engine::audio::SetVolume(1);
  _isAdShowing = false;
}

void SoundSilencer::TurnOffSound() {
  // A running fade would raise the volume again in the next frame.
  _fading.Stop();
  engine::audio::SetVolume(0);
}

void SoundSilencer::OnAppPause(bool) {
  if (_isAdShowing && platform == engine::Platform::IPhone) TurnOffSound();
}

}  // namespace game::legacy
