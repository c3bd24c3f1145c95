// The people who cheer behind the rails at the finish, wherever the ground is as high as the road.
// Some people jump. Without a screen there is no crowd.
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
