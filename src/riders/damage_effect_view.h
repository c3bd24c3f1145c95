// Shows stars that circle above a rider who was hit and has lost control. They fly up from the
// place that was hit. A hard hit adds bigger stars.
//
//   rider->DamageEffect->SetPower(game::balance::DamagePower::Hard);
//   rider->DamageEffect->Show(-1);        // hit from the left
//   rider->DamageEffect->Stop();          // they shrink away
#pragma once
#include "data/balance_static_data.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"

namespace game {

class DamageEffectView : public engine::Component {
 public:
  using DamagePower = balance::DamagePower;

  // --- set by the template
  engine::Animation<"Stop"> animator;
  engine::Ref<engine::SceneObject> bigDamageStars;
  float height = 0.5f;  // height of the stars above the rider's neck, m

  void SetPower(DamagePower power) { _power = power; }
  /// Shows the stars. `side` says where the blow came from: -1 is left, 1 is right.
  void Show(float side = 0);
  void Stop();
  /// Hides the stars. Called by the animation when the stars have shrunk away.
  void Deactivate();
  bool IsActive() const { return _isShown; }
  bool IsHard() const { return _power == DamagePower::Hard; }

 protected:
  void OnLateUpdate() override;

 private:
  DamagePower _power = DamagePower::Light;
  bool _isShown = false;
  float _side = 0;
  float _time = 0;  // time since the hit, s
};

}  // namespace game
