// What came of a blow, above whom it was meant for, or at his shoulder: it rises for a moment and
// is gone.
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

  /// `aside`: 1 at his right shoulder, -1 at his left one.
  void Init(HitAction action, float aside = 0);
  void Deactivate();
  /// None while nothing is.
  engine::Ref<engine::WorldText> Shown() const;
  /// Where it ends, m above the bike.
  float Top() const;

 protected:
  void OnCreated() override { Deactivate(); }
  void OnLateUpdate() override;

 private:
  float SeenFrom() const;
  void ComeIntoPicture();

  engine::Ref<engine::Camera> _camera;
  float _time = 0;  // s since the blow
  float _aside = 0;
};

}  // namespace game
