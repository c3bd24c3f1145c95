// Lets the player turn the shop's figure with a finger. After a while the figure turns back.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/touch.h"

namespace game {

class RHDFlipper;

class PersonageViewRotator : public engine::Component, public engine::ITouched {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> personage;
  float atRest = 15;       // degrees; the figure stands slightly turned
  float rotatePower = 90;  // degrees for a drag of `power`
  float power = 300;       // units of drag
  float stopPower = 300;   // degrees/s²; how quickly the figure stops after the finger lifts

  void Constructor(RHDFlipper& mirror) { _mirror = &mirror; }
  void OnPress(const engine::Touch& touch) override;
  void OnDrag(const engine::Touch& touch) override;
  void OnRelease(const engine::Touch& touch) override { _isHeld = false; }
  void OnCancel() override { _isHeld = false; }

 protected:
  void OnUpdate() override;

 private:
  RHDFlipper* _mirror = nullptr;
  float _turn = 0;   // degrees away from `atRest`
  float _speed = 0;  // degrees/s
  float _alone = 0;  // seconds since the finger was lifted
  bool _isHeld = false;
};

}  // namespace game
