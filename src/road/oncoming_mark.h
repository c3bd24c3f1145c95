// Where a road runs both ways: while the player rides in a lane of oncoming cars, arrows on its
// asphalt come toward him and fade before they reach him. On his own bike.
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

class OncomingMark : public engine::Component {
 public:
  void Constructor(Race& race, LevelDescriptionService& levels, LevelRoadService& road);

 protected:
  /// Without a lane of his own beside it there is nothing to warn him of.
  void OnStart() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  struct Arrow {
    std::shared_ptr<engine::Material> light;
    engine::Ref<engine::SceneObject> object;
  };
  struct Lane {
    float middle = 0;  // m
    float light = 0;   // 0 to 1
    std::vector<Arrow> arrows;
  };

  Arrow AddArrow(const std::shared_ptr<engine::Mesh>& mesh);
  void Place(Lane& lane) const;

  Race* _race = nullptr;
  LevelDescriptionService* _levels = nullptr;
  LevelRoadService* _road = nullptr;
  std::vector<Lane> _lanes;
};

}  // namespace game
