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
  float atRest = 15;  // angle of the shop's figure while nobody turns it, degrees
  // A drag of `power` units turns the figure by `rotatePower` degrees.
  float rotatePower = 90, power = 300;
  float stopPower = 300;  // how quickly the figure stops turning after the finger lifts, degrees/s²
  float fastest = 450;    // highest speed after the finger lifts, degrees/s

  void Constructor(RHDFlipper& mirror) { _mirror = &mirror; }
  void OnPress(const engine::Touch& touch) override;
  void OnDrag(const engine::Touch& touch) override;
  void OnRelease(const engine::Touch& touch) override { _isHeld = false; }
  void OnCancel() override { _isHeld = false; }

 protected:
  void OnUpdate() override;

 private:
  RHDFlipper* _mirror = nullptr;
  float _turn = 0;            // angle by which the player has turned the figure, degrees
  float _speed = 0;           // speed at which the figure turns, degrees/s
  float _dragged = 0;         // angle of the drags since the last frame, degrees
  float _timeSinceTouch = 0;  // time since the finger was lifted, s
  bool _isHeld = false;
};

}  // namespace game
