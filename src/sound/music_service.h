// The music behind everything. The lobby and the race each ask for their own track when they begin;
// one that plays already goes on.
//
//   _music.PlayTrack(MusicTrack::Race);
//
// It steps back while the game stands still, and falls silent under an ad. While music is switched
// off the wish is remembered, and heard once it is on again.
#pragma once
#include <vector>

#include "engine/audio/audio_clip.h"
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
  engine::Ref<engine::AudioSource> source;
  std::vector<engine::AudioClip> clips;  // by MusicTrack

  void Constructor(engine::Ads& ads) { _ads = &ads; }

  void Play();
  void Pause();
  void PlayTrack(int track);
  void Mute();
  void Unmute();
  // At the ends of the list nothing happens.
  void PlayNext() { Step(1); }
  void PlayPrew() { Step(-1); }
  // Whether the scene is heard from here: in the lobby. In a race it is heard from the player's
  // bike.
  void RemoveListener();
  void AddListener();

 protected:
  void OnUpdate() override;

 private:
  void Step(int by);

  engine::Ads* _ads = nullptr;
  bool _isMusic = false;
  int _currentClip = 0;
};

}  // namespace game
