// Puts a level's things to collect on its road, anew for each race.
#pragma once
#include <memory>
#include <vector>

#include "engine/async/task.h"
#include "engine/scene/scene.h"
#include "road/road_layout.h"

namespace game {

class IGameFactory;

class PickableItemSpawners : public engine::Component {
 public:
  // Set by the template.
  std::shared_ptr<const RoadLayout> road;

  void Constructor(IGameFactory& factory) { _factory = &factory; }

  /// Between these two places along the road, m. What is left of the last race goes.
  engine::Task<> Spawn(float from, float to);

 private:
  IGameFactory* _factory = nullptr;
  std::vector<engine::Ref<engine::SceneObject>> _spawned;
};

}  // namespace game
