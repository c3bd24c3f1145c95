// Rivals far away sit on their bikes as they last did: nobody sees their limbs.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class PersonageIKVisualizer;
class Race;

class IKStateOptimizer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PersonageIKVisualizer> visualizer;
  float distanceLimit = 60;   // m ahead of the player
  float distanceOffset = 15;  // m behind him

  void Constructor(Race& race) { _race = &race; }

  /// Not for the player's own rider.
  void Initialize(bool isActive) { _isActive = isActive; }

 protected:
  void OnUpdate() override;

 private:
  Race* _race = nullptr;
  bool _isActive = false;
};

}  // namespace game
