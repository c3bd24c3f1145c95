// Paints a bike in its rider's colour: green for the player, cold colours for rivals.
#pragma once
#include <memory>

#include "engine/render/material.h"
#include "engine/scene/scene.h"

namespace game {

class MotoPainter : public engine::Component {
 public:
  // --- set by the template
  std::shared_ptr<engine::Material> material;  // shared by all painted parts of the bike

  void InitializePlayer();
  /// Paints a rival's bike. `seed` is the rival's PersonageSeed, which also decides the colour of
  /// the clothes.
  void InitializeRival(int seed);
};

}  // namespace game
