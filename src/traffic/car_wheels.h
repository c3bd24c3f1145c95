// The wheels of a car. While it is on its rails they only turn; off them they carry it, steered and
// braked as its driver has left them. They smoke when they lock, and throw up dust beside the
// asphalt.
#pragma once
#include "engine/physics/physics.h"
#include "engine/render/particle_system.h"
#include "traffic/car_renderer.h"
#include "traffic/road_follower.h"

namespace game {

class CarWheels {
 public:
  // Set by the template.
  engine::Ref<engine::RigidBody> body;
  engine::Ref<CarRenderer> look;
  std::vector<engine::Ref<engine::WheelCollider>> colliders;  // as the look has them
  engine::Ref<engine::ParticleSystem> smoke;
  engine::Ref<engine::ParticleSystem> dust;

  Axles GetAxles() const;
  /// As new, and straight.
  void Begin();
  /// From now on the car stands on them.
  void Carry(float steerAngle, float brakeTorque);
  /// Each physics step: it has gone on by so many m.
  void Roll(float way) { look->wheelTurn += way; }
  /// Each frame.
  void Show(const LevelRoadService& road, bool isOnRails);

 private:
  void ShowDust(const LevelRoadService& road, float speed);
};

}  // namespace game
