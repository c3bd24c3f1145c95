// The music behind everything. The lobby and the race each ask for their own track when they begin.
// One fades out as the other comes, and each goes on where it was left: so a race's music is heard
// to its end, over several races.
//
//   _music.PlayTrack(MusicTrack::Race);
//
// It steps back while the game stands still. While music is switched off the wish is remembered,
// and heard once it is on again. Under an ad everything falls silent, not only the music.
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
  std::vector<engine::Ref<engine::AudioSource>> tracks;  // by MusicTrack; each holds its piece

  void Constructor(engine::Ads& ads) { _ads = &ads; }

  /// The one that was asked for last.
  engine::AudioSource& Track() const { return *tracks[static_cast<size_t>(_current)]; }
  void Play();
  void Pause();
  void PlayTrack(int track);
  void Mute();
  void Unmute();
  // Whether the scene is heard from here: in the lobby. In a race it is heard from the player's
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
  float _wait = 0;         // s until it begins
  bool _isHushed = false;  // by an ad
};

}  // namespace game
