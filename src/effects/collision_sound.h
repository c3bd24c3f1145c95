// Gives an object its own sound when a bike hits it. Used for barrels, signs and crates.
#pragma once
#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/scene/scene.h"

namespace game {

class CollisionSound : public engine::Component {
 public:
  // --- set by the template
  std::vector<engine::AudioClip> sounds;
  float soundLevel = 0.6f;
  float cooldown = 0.2f;  // for this many seconds after a hit, further hits make no sound

  const engine::AudioClip& Clip() const { return sounds.at(_selected); }
  /// Returns the volume for a hit, or 0 if the last hit was just before. Call this once for each
  /// hit, because each call counts as one.
  float Level();

 protected:
  void OnStart() override;

 private:
  size_t _selected = 0;
  double _last = -10;
};

}  // namespace game
