#include "sound/music_service.h"

#include "engine/audio/audio.h"
#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"
#include "engine/sdk/ads.h"

namespace game {

void MusicService::OnLateUpdate() {
  if (_wait > 0 && (_wait -= engine::Time::RealDelta()) <= 0) Play();
  Fade();
  HushUnderAd();
}

void MusicService::Fade() {
  constexpr float VolumeBehindWindow = 0.4f;
  constexpr float FadeInRate = 2.5f;    // 1/s
  constexpr float FadeOutRate = 1.25f;  // 1/s
  const float wanted = engine::Time::Scale() == 0 ? VolumeBehindWindow : 1;
  for (const auto& track : tracks) {
    const bool isWanted = &*track == &Track() && _wait <= 0;
    const float rate = isWanted ? FadeInRate : FadeOutRate;
    track->volume =
        engine::MoveTowards(track->volume, isWanted ? wanted : 0, rate * engine::Time::RealDelta());
    if (!isWanted && track->volume == 0) track->Pause();
  }
}

/// Fades out all sound when an ad begins. Otherwise players would hear fireworks and coins while
/// they watch the ad.
void MusicService::HushUnderAd() {
  constexpr float FadeRate = 2.5f;  // how fast the sound fades, 1/s
  const bool isCovered = _ads->Running() != nullptr;
  if (!isCovered && !_isHushed) return;
  engine::audio::SetVolume(engine::MoveTowards(engine::audio::Volume(), isCovered ? 0 : 1,
                                               FadeRate * engine::Time::RealDelta()));
  _isHushed = isCovered || engine::audio::Volume() < 1;
}

/// Plays the current track. If it is still fading out, lets it become louder again.
void MusicService::Play() {
  if (_isMusic && !Track().IsPlaying()) Track().Play();
}

void MusicService::Pause() {
  Track().Pause();
}

/// Changes to another track. The track of the lobby starts a second later, so that it stays silent
/// if the player starts the next race at once.
void MusicService::PlayTrack(int track) {
  constexpr float LobbyDelay = 1;  // time until the track of the lobby starts, s
  if (track == _current) return;
  _current = track;
  _wait = track == MusicTrack::Lobby ? LobbyDelay : 0;
  if (_wait <= 0) Play();
}

void MusicService::Mute() {
  _isMusic = false;
  for (const auto& track : tracks) track->Pause();
}
void MusicService::Unmute() {
  _isMusic = true;
  Play();
}

void MusicService::AddListener() {
  if (!Get<engine::AudioListener>()) object.Add<engine::AudioListener>();
}
void MusicService::RemoveListener() {
  if (auto listener = Get<engine::AudioListener>()) listener->Destroy();
}

}  // namespace game
