// Some things to collect are rarer than others of their kind: a shine round them says so, in the
// colour of their grade. They are worth no more for it.
#pragma once
#include "engine/enum_names.h"
#include "engine/scene/scene.h"
#include "road/signal_glow.h"

namespace game {
class Race;
}

namespace classic {

NAMED_ENUM(PickupGrade, None, Normal, Rare);

/// On the player's bike: how often he meets them.
class GamePickups final : public engine::Component {
 public:
  bool pickups_allowed = false;
  float probability_normal = 0.3f, probability_rare = 0.1f;
  engine::Color pickup_normal_color = engine::Color::Hex(0x6FE0FF);
  engine::Color pickup_rare_color = engine::Color::Hex(0xFFC247);

  /// By chance.
  PickupGrade BonusProbability(float multiplier) const;
};

/// On the thing itself.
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
