// Where a road runs both ways: while the player rides in a lane of oncoming cars, arrows on its
// asphalt come toward him. On his own bike.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/material.h"
#include "engine/scene/scene.h"
#include "road/lanes.h"

namespace game {

class ILevelDescriptionService;
class ILevelRoadService;
class Race;
struct ScriptableAccident;

class OncomingMark : public engine::Component {
 public:
  void Constructor(Race& race, ILevelDescriptionService& levels, ILevelRoadService& road);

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
  ILevelDescriptionService* _levels = nullptr;
  ILevelRoadService* _road = nullptr;
  std::vector<Lane> _lanes;
};

}  // namespace game
