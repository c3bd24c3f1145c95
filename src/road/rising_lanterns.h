// Paper lanterns beside the road. They rise into the sky when the player comes near.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class Race;

class RisingLanterns : public engine::Component {
 public:
  // Set by the template that builds this object.
  std::vector<engine::Ref<engine::SceneObject>> lanterns;

  void Constructor(Race& race) { _race = &race; }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  Race* _race = nullptr;
  std::vector<float> _speeds;  // speed at which each lantern rises, m/s
};

}  // namespace game
