// On things that sound when a bike hits them: barrels, signs, crates.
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
  float cooldown = 0.2f;  // s

  const engine::AudioClip& Clip() const { return sounds.at(_selected); }
  /// 0 within the cooldown: read it once a hit.
  float Level();

 protected:
  void OnStart() override;

 private:
  size_t _selected = 0;
  double _last = -10;
};

}  // namespace game
