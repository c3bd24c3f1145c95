// People who wait behind the rails at the gate, wherever there is ground to stand on, and jump for
// joy. Without a screen nobody comes.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class Crowd : public engine::Component {
 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  struct Group {
    engine::Ref<engine::SceneObject> people;
    float ground;  // m
  };
  std::vector<Group> _groups;
};

}  // namespace game
