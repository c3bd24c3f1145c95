// Plays the music. The lobby and the race each ask for their own track when they begin. One fades
// out while the other fades in. Each track continues where it stopped, so a long piece is heard to
// its end over several races.
//
//   _music.PlayTrack(MusicTrack::Race);
//
// The music is quieter while the game is paused. If music is switched off, the service remembers
// the track and plays it once music is on again. During an ad all sound is silent, not only the
// music.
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
  std::vector<engine::Ref<engine::AudioSource>> tracks;  // indexed by MusicTrack

  void Constructor(engine::Ads& ads) { _ads = &ads; }

  /// Returns the track that was requested last.
  engine::AudioSource& Track() const { return *tracks[static_cast<size_t>(_current)]; }
  void Play();
  void Pause();
  void PlayTrack(int track);
  void Mute();
  void Unmute();
  // Move the point from which sound is heard. In the lobby it is here, in a race on the player's
  // bike.
  void RemoveListener();
  void AddListener();

 protected:
  void OnUpdate() override;

 private:
  void Fade();
  void HushUnderAd();

  engine::Ads* _ads = nullptr;
  bool _isMusic = false;
  int _current = MusicTrack::Lobby;
  float _wait = 0;         // s until the track starts
  bool _isHushed = false;  // silenced by an ad
};

}  // namespace game
