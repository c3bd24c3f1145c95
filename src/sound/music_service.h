// Plays the music. The lobby and the race have different tracks. When one track fades in, the other
// fades out. Each track continues where it stopped, so that players hear all of a long track over
// several races.
//
//   _music.PlayTrack(MusicTrack::Race);
//
// The music is quieter while the game is paused. If the music is switched off, the service
// remembers which track to play when it is switched on again. During an ad, all sound is silent.
#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace engine {
class Ads;
class AudioSource;
}  // namespace engine

namespace game {

namespace MusicTrack {
inline constexpr int Lobby = 0;
inline constexpr int Race = 1;
}  // namespace MusicTrack

class MusicService final : public engine::Component {
 public:
  // Set by the template.
  std::vector<engine::Ref<engine::AudioSource>> tracks;  // one for each MusicTrack

  void Constructor(engine::Ads& ads) { _ads = &ads; }

  /// Returns the track that was requested last.
  engine::AudioSource& Track() const { return *tracks[static_cast<size_t>(_current)]; }
  void Play();
  void Pause();
  void PlayTrack(int track);
  void Mute();
  void Unmute();
  /// Players no longer hear the sounds around this object. Called before a race, where they hear
  /// the sounds around their bike instead.
  void RemoveListener();
  /// Lets players hear the sounds around this object. Called in the lobby.
  void AddListener();

 protected:
  void OnLateUpdate() override;

 private:
  void Fade();
  void HushUnderAd();

  engine::Ads* _ads = nullptr;
  bool _isMusic = false;
  int _current = MusicTrack::Lobby;
  float _wait = 0;         // time until the current track starts, s
  bool _isHushed = false;  // true while an ad silences all sound
};

}  // namespace game
