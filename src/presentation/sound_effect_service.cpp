/*
 * Plays each clip on the first idle audio source of its object, and drops it if all are busy or
 * sound is off. The last source is set aside for the looping coin sound.
 */
#include "presentation/sound_effect_service.h"

#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"

namespace presentation {

void SoundEffectService::OnCreated() {
  _sources = object.GetAll<engine::AudioSource>();
  if (_sources.empty()) return;
  _loopSource = _sources.back();
  _sources.pop_back();
}

void SoundEffectService::Play(const engine::AudioClip& clip) {
  if (!_isSound) return;
  for (auto& source : _sources) {
    if (source->IsPlaying()) continue;
    source->clip = clip;
    source->Play();
    return;
  }
}

void SoundEffectService::LoopCoins(bool isOn) {
  if (!_loopSource) return;
  // Stopping works even while sound is off.
  if (!isOn) {
    _loopSource->Stop();
  } else if (_isSound) {
    _loopSource->loop = true;
    _loopSource->clip = coinLoop;
    _loopSource->Play();
  }
}

}  // namespace presentation
