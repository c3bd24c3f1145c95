// Adds people who cheer behind the rails at the finish. Leaves out places where the ground is
// higher or lower than the road. Adds nobody if the game runs without a screen.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class Crowd : public engine::Component {
 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  std::vector<engine::Ref<engine::SceneObject>> _jumping;  // the jumping people of each group
};

}  // namespace game
