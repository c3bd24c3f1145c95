// The name of a rival, above his head. It grows with the distance, so that it can be read, and
// fades when he is too near or too far.
#pragma once
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"
#include "save/player_data.h"

namespace engine {
class Graphics;
}

namespace game {

class RacerInfoUI : public engine::Component {
 public:
  // --- set by whoever adds it
  engine::Ref<engine::WorldText> name;
  // m from the camera: whole at the first, gone at the second.
  engine::Vector2 farDistanceToHide{60, 110};
  engine::Vector2 nearDistanceToHide{7, 5};

  void InitializeOpponent(const RacerProfile& profile) { name->text = profile.Name; }

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  engine::Ref<engine::SceneObject> _camera;
};

}  // namespace game
