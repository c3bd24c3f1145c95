// What came of a blow, above whom it was meant for, or at his shoulder: it rises for a moment and
// is gone.
#pragma once
#include <array>

#include "engine/render/camera.h"
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"

namespace game {

class RHDFlipper;

enum class HitAction { Hit, Dead, Miss };

class FightingHitsViewer : public engine::Component {
 public:
  // --- set by the template
  std::array<engine::Ref<engine::WorldText>, 3> pictures;  // for each HitAction

  void Constructor(const RHDFlipper& mirror) { _mirror = &mirror; }
  /// `aside`: 1 at his right shoulder, -1 at his left one.
  void Init(HitAction action, float aside = 0);
  void Deactivate();
  /// None while nothing is.
  engine::Ref<engine::WorldText> Shown() const;
  /// The middle of its upper edge.
  engine::Vector3 Top() const;

 protected:
  void OnCreated() override { Deactivate(); }
  void OnLateUpdate() override;

 private:
  float SeenFrom() const;
  void KeepBelowHorizon();
  void ComeIntoPicture();

  const RHDFlipper* _mirror = nullptr;
  engine::Ref<engine::Camera> _camera;
  float _time = 0;  // s since the blow
  float _aside = 0;
};

}  // namespace game
