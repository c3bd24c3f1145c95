// Stops moving the arms and legs of rivals who are too far away to be seen well.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class PersonageIKVisualizer;
class Race;

class IKStateOptimizer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PersonageIKVisualizer> visualizer;
  float distanceLimit = 60;   // metres ahead of the player; limbs of farther rivals do not move
  float distanceOffset = 15;  // metres behind the player; limbs of farther rivals do not move

  void Constructor(Race& race) { _race = &race; }

  /// Call this with false for the player's own rider, whose limbs always move.
  void Initialize(bool isActive) { _isActive = isActive; }

 protected:
  void OnUpdate() override;

 private:
  Race* _race = nullptr;
  bool _isActive = false;
};

}  // namespace game
