// Where the patients of a rescue ride come from: two wrecks behind the rail at the start, their
// warning lights still on. Gone once the player has left them behind.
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
  std::vector<engine::Color> colors;  // that a car may have
  std::vector<engine::Ref<engine::GroundGlow>> lights;
  float behind = 100;  // m

  void Constructor(game::Race& race) { _race = &race; }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  game::Race* _race = nullptr;
};

/// Looks for its place.
class AccidentSite final : public engine::Component, public IRunPart {
 public:
  static constexpr const char* Address = "Classic/Accident";
  float ahead = 45, reach = 150;  // m from the start, and so much farther if there is no room
  float side = 11;                // m: off the road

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
