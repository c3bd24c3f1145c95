// As a race starts, what can be collected on its stretch of the road is laid out.
#pragma once
#include "engine/container/container.h"

namespace engine {
class World;
}

namespace game {

class ILevelDescriptionService;
class Race;

class RacePickables final : public engine::IInitializable {
 public:
  RacePickables(Race& race, ILevelDescriptionService& levels, engine::World& world)
      : _race(race), _levels(levels), _world(world) {}

  void Initialize() override;

 private:
  void LayOut(bool);

  Race& _race;
  ILevelDescriptionService& _levels;
  engine::World& _world;
};

}  // namespace game
