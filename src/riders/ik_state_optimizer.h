// Rivals far away sit on their bikes as they last did: nobody sees their limbs.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class GameFactory;
class PersonageIKVisualizer;

class IKStateOptimizer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PersonageIKVisualizer> visualizer;
  float distanceLimit = 60;   // m ahead of the player
  float distanceOffset = 15;  // m behind him

  void Constructor(GameFactory& factory) { _factory = &factory; }

  /// Not for the player's own rider.
  void Initialize(bool isActive) { _isActive = isActive; }

 protected:
  void OnUpdate() override;

 private:
  GameFactory* _factory = nullptr;
  bool _isActive = false;
};

}  // namespace game
