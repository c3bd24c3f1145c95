// Paper lanterns that rest beside the road and rise into the sky one after the other as the player
// comes near.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class GameFactory;

class RisingLanterns : public engine::Component {
 public:
  // Set by the template.
  std::vector<engine::Ref<engine::SceneObject>> lanterns;

  void Constructor(GameFactory& factory) { _factory = &factory; }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  GameFactory* _factory = nullptr;
  std::vector<float> _speeds;  // m/s
};

}  // namespace game
