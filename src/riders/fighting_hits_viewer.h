// Shows a word with the result of a punch or kick. The word rises above the rider who was attacked,
// or appears beside the player's helmet. It disappears when the player crashes.
#pragma once
#include <array>

#include "engine/animation/animation_system.h"
#include "engine/render/camera.h"
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"

namespace game {

class Race;
class RHDFlipper;

enum class HitAction { Hit, Dead, Miss };

class FightingHitsViewer : public engine::PoseSolver {
 public:
  // --- set by the template
  std::array<engine::Ref<engine::WorldText>, 3> pictures;  // a word for each HitAction

  void Constructor(Race& race, const RHDFlipper& mirror) {
    _race = &race;
    _mirror = &mirror;
  }
  /// Shows the word for the result of a blow. `aside` is the word's place: 1 is on the right of the
  /// helmet, -1 on its left, and 0 above it. If there is no room on one side, the word appears on
  /// the other.
  void Init(HitAction action, float aside = 0);
  void Deactivate();
  /// Returns the word that shows the result of a blow now, or none.
  engine::Ref<engine::WorldText> Shown() const;
  /// Returns the middle of the upper edge of the word that shows the result of a blow.
  engine::Vector3 Top() const;

 protected:
  void OnCreated() override;
  void PlaceWords() override;

 private:
  static constexpr float ShownTime = 0.65f;  // how long the word is shown, s

  float Place();
  engine::Vector2 HalfPicture(float away) const;
  bool IsRiderSeen() const;
  float DistanceShare() const;
  engine::Vector2 Size() const;
  float ComeIntoPicture();

  Race* _race = nullptr;
  const RHDFlipper* _mirror = nullptr;
  engine::Ref<engine::Camera> _camera;
  float _time = 0;  // time since the blow, s
  float _seen = 1;  // falls to 0 while the rider is out of the picture
  float _aside = 0;
};

}  // namespace game
