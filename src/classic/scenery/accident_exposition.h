// The accident at the start of a rescue ride: two wrecked cars behind the rail, with their warning
// lights on. It disappears when the player is far past it.
#pragma once
#include <memory>
#include <vector>

#include "classic/run/i_run_part.h"
#include "engine/render/ground_glow.h"
#include "engine/render/material.h"
#include "engine/scene/scene.h"

namespace game {
class GameFactory;
class Race;
}  // namespace game

namespace classic {

class AccidentExposition final : public engine::Component {
 public:
  // --- set by the template
  std::vector<std::shared_ptr<engine::Material>> cars;
  std::vector<engine::Color> colors;  // each car gets a random one of these colours
  std::vector<engine::Ref<engine::GroundGlow>> lights;
  float behind = 100;  // the accident disappears when it is this far behind the player, m

  void Constructor(game::Race& race) { _race = &race; }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  game::Race* _race = nullptr;
};

/// Places the accident on a free spot beside the road.
class AccidentSite final : public engine::Component, public IRunPart {
 public:
  static constexpr const char* Address = "Classic/Accident";
  float ahead = 80;   // shortest distance from the start to the accident, m
  float reach = 150;  // the accident can be up to this much farther away, m
  float side = 11;    // distance from the middle of the road to the accident, m

  void Constructor(game::Race& race, game::GameFactory& factory) {
    _race = &race;
    _factory = &factory;
  }

  void Begin() override;

 private:
  game::Race* _race = nullptr;
  game::GameFactory* _factory = nullptr;
};

}  // namespace classic
