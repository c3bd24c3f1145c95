// Marks rare items on the road with a glow. Its colour shows how rare the item is. Rare items are
// not worth more.
#pragma once
#include "engine/enum_names.h"
#include "engine/scene/scene.h"
#include "road/signal_glow.h"

namespace game {
class Race;
}

namespace classic {

NAMED_ENUM(PickupGrade, None, Normal, Rare);

/// Decides which items on the road are rare. A component of the player's bike.
class GamePickups final : public engine::Component {
 public:
  bool pickups_allowed = false;
  float probability_normal = 0.3f, probability_rare = 0.1f;
  engine::Color pickup_normal_color = engine::Color::Hex(0x6FE0FF);
  engine::Color pickup_rare_color = engine::Color::Hex(0xFFC247);

  /// Decides at random how rare an item is. The chances are multiplied by `multiplier`.
  PickupGrade BonusProbability(float multiplier) const;
};

/// Makes a rare item glow. A component of the item.
class Pickup final : public engine::Component {
 public:
  // --- set by the template
  float probability_multiplier = 1;
  engine::Ref<game::SignalGlow> icon;

  void Constructor(game::Race& race) { _race = &race; }

 protected:
  void OnStart() override;

 private:
  game::Race* _race = nullptr;
};

}  // namespace classic
