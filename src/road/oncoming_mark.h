// Warns a player who rides in a lane of oncoming cars. Glowing arrows on the road point at the
// bike. This component is on the player's own bike.
#pragma once
#include <array>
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
  /// Builds the arrows. Switches itself off on levels where all cars drive toward the player.
  void OnStart() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  static constexpr int ArrowsPerLane = 12;  // number of arrows that are visible at the same time
  struct Arrow {
    std::shared_ptr<engine::Material> light;
    engine::Ref<engine::SceneObject> object;
  };
  struct Lane {
    float middle = 0;  // x of the lane's middle, m
    float light = 0;   // brightness of the lane's arrows, 0 to 1
    std::array<Arrow, ArrowsPerLane> arrows;
  };

  Arrow AddArrow(const std::shared_ptr<engine::Mesh>& mesh);
  void Place(Lane& lane) const;

  Race* _race = nullptr;
  LevelDescriptionService* _levels = nullptr;
  LevelRoadService* _road = nullptr;
  std::vector<Lane> _lanes;
};

}  // namespace game
