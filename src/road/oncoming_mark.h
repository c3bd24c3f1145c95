// Where a road runs both ways: while the player rides in a lane of oncoming cars, arrows on its
// asphalt come toward him. On his own bike.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/material.h"
#include "engine/scene/scene.h"
#include "road/lanes.h"

namespace game {

class LevelDescriptionService;
class LevelRoadService;
class Race;
struct ScriptableAccident;

class OncomingMark : public engine::Component {
 public:
  void Constructor(Race& race, LevelDescriptionService& levels, LevelRoadService& road);

 protected:
  /// Without a lane of his own beside it there is nothing to warn him of.
  void OnStart() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  struct Lane {
    float middle = 0;  // m
    std::shared_ptr<engine::Material> light;
    engine::Ref<engine::SceneObject> arrows;
  };

  void Draw(Lane& lane, const ScriptableAccident& level) const;

  Race* _race = nullptr;
  LevelDescriptionService* _levels = nullptr;
  LevelRoadService* _road = nullptr;
  std::vector<Lane> _lanes;
};

}  // namespace game
