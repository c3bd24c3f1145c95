// Puts coins and other items on the road when a race starts.
#pragma once
#include "engine/async/task.h"
#include "engine/container/container.h"
#include "engine/scene/ref.h"

namespace engine {
class World;
}

namespace game {

class LevelDescriptionService;
class PickableItemSpawners;
class Race;

class RacePickables final : public engine::IInitializable {
 public:
  RacePickables(Race& race, LevelDescriptionService& levels, engine::World& world)
      : _race(race), _levels(levels), _world(world) {}

  void Initialize() override;

 private:
  void LayOut(bool);
  engine::Task<> Spawn(engine::Ref<PickableItemSpawners> items);

  Race& _race;
  LevelDescriptionService& _levels;
  engine::World& _world;
};

}  // namespace game
