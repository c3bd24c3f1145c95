// As a race starts, the gate is put up at its end, and told what holds on this level.
#pragma once
#include "engine/container/container.h"

namespace engine {
class World;
}

namespace game {

class Finish;
class IGameFactory;
class ILevelDescriptionService;
class ILevelRoadService;
class IPersistenceProgressService;
class IStaticDataService;
class Race;

class RaceGate final : public engine::IInitializable {
 public:
  RaceGate(Race& race, IGameFactory& factory, ILevelDescriptionService& levels,
           ILevelRoadService& road, IPersistenceProgressService& progress,
           IStaticDataService& staticData, engine::World& world)
      : _race(race),
        _factory(factory),
        _levels(levels),
        _road(road),
        _progress(progress),
        _staticData(staticData),
        _world(world) {}

  void Initialize() override;

 private:
  void PutUp(bool);
  void ChooseRules(Finish& gate) const;

  Race& _race;
  IGameFactory& _factory;
  ILevelDescriptionService& _levels;
  ILevelRoadService& _road;
  IPersistenceProgressService& _progress;
  IStaticDataService& _staticData;
  engine::World& _world;
};

}  // namespace game
