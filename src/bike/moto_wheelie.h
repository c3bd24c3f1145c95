// Wheelies: raises the front of the bike's model while nitro burns, after an excellent start, and
// in the air. Only the model tilts. In the physics, only the bike's collider moves up a little.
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
  engine::Ref<engine::SceneObject> rotationPoint;  // the part of the model that tilts
  engine::Vector3 capsuleCenterWheelie{0, 1, 0.25f};
  float wheelieAngle = 33;  // angle of a wheelie, degrees; each bike has its own
  float flyingAngle = 15;   // angle in the air while the throttle is open, degrees
  float raiseSpeed = 3.3f;
  float dropSpeed = 10;
  void (*wheelieEffect)(engine::SceneObject&) = nullptr;  // creates particles at the rear tyre

  void Constructor(GameService& game, Finger& finger);

  void SetMotoWheelieAngle(float degrees) { wheelieAngle = degrees; }
  /// Lets the bike do a wheelie at the start. Called if the player was excellent in the duel.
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
