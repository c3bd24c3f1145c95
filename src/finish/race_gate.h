// As a race starts, the gate is put up at its end.
#pragma once
#include "engine/container/container.h"

namespace engine {
class World;
}

namespace game {

class IGameFactory;
class ILevelDescriptionService;
class ILevelRoadService;
class Race;

class RaceGate final : public engine::IInitializable {
 public:
  RaceGate(Race& race, IGameFactory& factory, ILevelDescriptionService& levels,
           ILevelRoadService& road, engine::World& world)
      : _race(race), _factory(factory), _levels(levels), _road(road), _world(world) {}

  void Initialize() override;

 private:
  void PutUp(bool);

  Race& _race;
  IGameFactory& _factory;
  ILevelDescriptionService& _levels;
  ILevelRoadService& _road;
  engine::World& _world;
};

}  // namespace game
