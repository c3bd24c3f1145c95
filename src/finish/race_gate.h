// Builds the finish at the end of the level when a race starts.
#pragma once
#include "engine/container/container.h"

namespace engine {
class World;
}

namespace game {

class GameFactory;
class LevelDescriptionService;
class LevelRoadService;
class Race;

class RaceGate final : public engine::IInitializable {
 public:
  RaceGate(Race& race, GameFactory& factory, LevelDescriptionService& levels,
           LevelRoadService& road, engine::World& world)
      : _race(race), _factory(factory), _levels(levels), _road(road), _world(world) {}

  void Initialize() override;

 private:
  void PutUp(bool);

  Race& _race;
  GameFactory& _factory;
  LevelDescriptionService& _levels;
  LevelRoadService& _road;
  engine::World& _world;
};

}  // namespace game
