#include "sound/music_service.h"

#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"
#include "engine/sdk/ads.h"

namespace game {

void MusicService::OnUpdate() {
  using engine::Time;
  constexpr float BehindWindow = 0.4f;
  constexpr float FadeRate = 2.5f;  // a second
  const float wanted = _ads->Running() ? 0 : Time::Scale() == 0 ? BehindWindow : 1;
  source->volume = engine::MoveTowards(source->volume, wanted, FadeRate * Time::RealDelta());
}

void MusicService::Play() {
  if (!_isMusic) return;
  source->clip = clips.at(static_cast<size_t>(_currentClip));
  source->Play();
}

void MusicService::Pause() {
  if (_isMusic) source->Pause();
}

void MusicService::PlayTrack(int track) {
  const auto& clip = clips.at(static_cast<size_t>(track));
  if (source->clip != clip) {
    source->Stop();
    source->clip = clip;
  }
  if (_isMusic && !source->IsPlaying()) source->Play();
}

void MusicService::Mute() {
  _isMusic = false;
  source->Pause();
}
void MusicService::Unmute() {
  _isMusic = true;
  source->Play();
}

void MusicService::Step(int by) {
  const int next = _currentClip + by;
  if (!_isMusic || next < 0 || next >= static_cast<int>(clips.size())) return;
  _currentClip = next;
  Play();
}

void MusicService::AddListener() {
  if (!Get<engine::AudioListener>()) object.Add<engine::AudioListener>();
}
void MusicService::RemoveListener() {
  if (auto listener = Get<engine::AudioListener>()) listener->Destroy();
}

}  // namespace game
