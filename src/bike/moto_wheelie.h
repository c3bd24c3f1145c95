// Raises the front of the bike's model while nitro burns, after an excellent start, and in the air.
// In the physics, only the bike's capsule moves up.
#pragma once
#include "bike/car_control.h"
#include "engine/scene/scene.h"

namespace game {

class Finger;
class Nitro;

class MotoWheelie : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<Nitro> nitro;
  engine::Ref<engine::CapsuleCollider> capsule;
  engine::Ref<engine::SceneObject> rotationPoint;  // part of the model that tilts
  engine::Vector3 capsuleCenterWheelie{0, 1, 0.25f};
  float wheelieAngle = 33;  // degrees; differs between bikes
  float flyingAngle = 15;   // degrees; used in the air with the throttle open
  float raiseSpeed = 3.3f;
  float dropSpeed = 10;
  void (*wheelieEffect)(engine::SceneObject&) = nullptr;  // creates particles at the rear tyre

  void Constructor(GameService& game, Finger& finger);

  void SetMotoWheelieAngle(float degrees) { wheelieAngle = degrees; }
  /// Allows a wheelie at the start. Called after an excellent duel.
  void ActivateDragWheelie() { _isDragWheelieActive = true; }
  void ShowWheelieEffect(float seconds) { Spray(seconds); }
  void ActivateBackWheelie() { _isActive = true; }
  void DisableBackWheelie() { _isActive = false; }
  bool IsRaised() const;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Tilt(float degrees, float speed);
  engine::Routine Spray(float seconds);

  GameService* _game = nullptr;
  Finger* _finger = nullptr;
  engine::Vector3 _capsuleCenter{0, 0, 0};
  bool _isActive = false;
  bool _isDragWheelieActive = false;
};

}  // namespace game
