#include "sound/sound_effect_service.h"

#include "engine/audio/audio_source.h"
#include "engine/math.h"
#include "engine/scene/scene.h"

namespace game {

void SoundEffectService::OnCreated() {
  _sources = object.GetAll<engine::AudioSource>();
  if (_sources.empty()) return;
  _loopSource = _sources.back();
  _sources.pop_back();
}

void SoundEffectService::Play(const engine::AudioClip& clip, float pitch) {
  if (!_isSound) return;
  for (auto& source : _sources) {
    if (source->IsPlaying()) continue;
    source->clip = clip;
    source->pitch = pitch;
    source->Play();
    return;
  }
}

/// Plays the sound of a coin. If the player collects several coins quickly, each one sounds higher
/// than the last, in harmony with the music.
void SoundEffectService::GetCoin() {
  constexpr std::array Semitones{0, 3, 7, 10, 12};
  // Seconds without a coin after which the next one sounds low again.
  constexpr double RowPause = 0.5;
  const double now = engine::Time::Now();
  _coinsInRow = now - _lastCoin < RowPause ? std::min(_coinsInRow + 1, Semitones.size() - 1) : 0;
  _lastCoin = now;
  Play(coin, std::exp2(static_cast<float>(Semitones[_coinsInRow]) / 12));
}

void SoundEffectService::LoopCoins(bool isOn) {
  _counters += isOn ? 1 : -1;
  if (!_loopSource) return;
  if (_counters == 0) {
    _loopSource->Stop();
  } else if (_isSound && !_loopSource->IsPlaying()) {
    _loopSource->loop = true;
    _loopSource->clip = coinLoop;
    _loopSource->Play();
  }
}

}  // namespace game
