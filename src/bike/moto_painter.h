// Gives a bike the colour of whoever rides it: the player's green, or one of the rivals' cold ones.
#pragma once
#include <memory>

#include "engine/render/material.h"
#include "engine/scene/scene.h"

namespace game {

class MotoPainter : public engine::Component {
 public:
  // --- set by the template
  std::shared_ptr<engine::Material> material;  // of all that is seen of the bike

  void InitializePlayer();
  /// `seed` is the rider's: he and his bike wear the same.
  void InitializeRival(int seed);
};

}  // namespace game
