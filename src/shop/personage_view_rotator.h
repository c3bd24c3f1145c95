// A finger turns the figure of the shop; left alone, it comes to face the player again.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/touch.h"

namespace game {

class RHDFlipper;

class PersonageViewRotator : public engine::Component, public engine::ITouched {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> personage;
  float atRest = 15;       // degrees: nobody poses straight to the front
  float rotatePower = 90;  // degrees
  float power = 300;       // units of a drag that turn him so far
  float stopPower = 300;   // degrees/s²: how soon he stops when the finger has left

  void Constructor(RHDFlipper& mirror) { _mirror = &mirror; }
  void OnPress(const engine::Touch& touch) override;
  void OnDrag(const engine::Touch& touch) override;
  void OnRelease(const engine::Touch& touch) override { _isHeld = false; }
  void OnCancel() override { _isHeld = false; }

 protected:
  void OnUpdate() override;

 private:
  RHDFlipper* _mirror = nullptr;
  float _turn = 0;   // degrees from where he faces the player
  float _speed = 0;  // degrees/s
  float _alone = 0;  // s since the finger left
  bool _isHeld = false;
};

}  // namespace game
