// People who wait behind the rails at the gate, wherever there is ground to stand on, and cheer;
// every third jumps for joy. Without a screen nobody comes.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class Crowd : public engine::Component {
 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  std::vector<engine::Ref<engine::SceneObject>> _jumping;  // in each group, every third
};

}  // namespace game
