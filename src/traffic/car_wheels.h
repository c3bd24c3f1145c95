// The wheels of a traffic car. While the car follows the road like a train on rails, the wheels
// only turn. After a hit they carry the car, with fixed steering and brakes.
#pragma once
#include "engine/physics/physics.h"
#include "engine/render/particle_system.h"
#include "traffic/car_renderer.h"
#include "traffic/road_follower.h"

namespace game {

class CarWheels {
 public:
  // Set by the template that builds this object.
  engine::Ref<engine::RigidBody> body;
  engine::Ref<CarRenderer> look;
  // The colliders of the wheels, in the same order as the wheels of `look`.
  std::vector<engine::Ref<engine::WheelCollider>> colliders;
  engine::Ref<engine::ParticleSystem> smoke;
  engine::Ref<engine::ParticleSystem> dust;

  Axles GetAxles() const;
  /// Resets the wheels for a new drive.
  void Begin();
  /// Lets the wheels carry the car when it stops following the road, for example after a hit.
  void Carry(float steerAngle, float brakeTorque);
  void Steer(float angle);
  /// Turns the wheels. Called each physics step with the distance driven, m.
  void Roll(float distance) { look->wheelTurn += distance; }
  /// Shows the wheels, their smoke and their dust. Called each frame.
  void Show(const LevelRoadService& road, bool isOnRails);

 private:
  void ShowDust(const LevelRoadService& road, float speed);
};

}  // namespace game
