// Saves processing time: does not move the arms and legs of rivals who are far away.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class PersonageIKVisualizer;
class Race;

class IKStateOptimizer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PersonageIKVisualizer> visualizer;
  // Rivals more than this many metres ahead of the player do not move their arms and legs.
  float distanceLimit = 60;
  float distanceOffset = 15;  // nor do rivals more than this many metres behind the player

  void Constructor(Race& race) { _race = &race; }

  /// Switches this component on for rivals, and off for the player, whose arms and legs always
  /// move.
  void Initialize(bool isActive) { _isActive = isActive; }

 protected:
  void OnUpdate() override;

 private:
  Race* _race = nullptr;
  bool _isActive = false;
};

}  // namespace game
