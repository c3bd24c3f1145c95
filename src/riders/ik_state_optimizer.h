// Stops moving the limbs of rivals who are too far away to be seen well.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class PersonageIKVisualizer;
class Race;

class IKStateOptimizer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PersonageIKVisualizer> visualizer;
  float distanceLimit = 60;   // metres ahead of the player
  float distanceOffset = 15;  // metres behind the player

  void Constructor(Race& race) { _race = &race; }

  /// Call it with false for the player's own rider.
  void Initialize(bool isActive) { _isActive = isActive; }

 protected:
  void OnUpdate() override;

 private:
  Race* _race = nullptr;
  bool _isActive = false;
};

}  // namespace game
