// What came of a blow, above whom it was meant for: it rises for a moment and is gone.
#pragma once
#include <array>

#include "engine/render/camera.h"
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"

namespace game {

enum class HitAction { Hit, Dead, Miss };

class FightingHitsViewer : public engine::Component {
 public:
  // --- set by the template
  std::array<engine::Ref<engine::WorldText>, 3> pictures;  // for each HitAction

  void Init(HitAction action);
  void Deactivate();

 protected:
  void OnCreated() override { Deactivate(); }
  void OnUpdate() override;

 private:
  float SeenFrom() const;

  engine::Ref<engine::Camera> _camera;
  float _time = 0;  // s since the blow
};

}  // namespace game
