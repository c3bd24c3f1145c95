#include "traffic/car_wheels.h"

#include <algorithm>

#include "road/level_road_service.h"

namespace game {

Axles CarWheels::GetAxles() const {
  Axles axles{-INFINITY, INFINITY};
  for (const CarRenderer::Wheel& wheel : look->Wheels()) {
    axles.front = std::max(axles.front, wheel.hub.z);
    axles.rear = std::min(axles.rear, wheel.hub.z);
  }
  return axles;
}

void CarWheels::Begin() {
  for (const auto& wheel : colliders) wheel->SetEnabled(false);
  look->wheelTurn = look->steerAngle = 0;
  look->wheelLifts.clear();
}

/// Lets the springs carry the car when it stops following the road. Its height does not change. A
/// lighter car gets softer springs.
void CarWheels::Carry(float steerAngle, float brakeTorque) {
  constexpr float Travel = 0.2f;  // m that a wheel can move up and down
  // The car's weight presses the springs by this share of `Travel`.
  constexpr float PressedShare = 0.5f;
  constexpr float Gravity = 9.81f;  // m/s²
  constexpr float Damping = 0.5f;   // at 1, the springs would not swing at all
  // Mass that each wheel carries, kg.
  const float carried = body->mass / static_cast<float>(colliders.size());
  const float spring = carried * Gravity / (PressedShare * Travel);
  for (size_t i = 0; i < colliders.size(); ++i) {
    engine::WheelCollider& wheel = *colliders[i];
    const CarRenderer::Wheel& drawn = look->Wheels()[i];
    wheel.center = drawn.hub + engine::Up * (PressedShare * Travel);
    wheel.radius = drawn.radius;
    wheel.suspensionDistance = Travel;
    wheel.suspensionSpring.spring = spring;
    wheel.suspensionSpring.damper = 2 * Damping * std::sqrt(spring * carried);
    wheel.brakeTorque = brakeTorque;
    wheel.SetEnabled(true);
  }
  Steer(steerAngle);
}

void CarWheels::Steer(float angle) {
  for (size_t i = 0; i < colliders.size(); ++i)
    colliders[i]->steerAngle = look->Wheels()[i].isSteered ? angle : 0;
  look->steerAngle = angle;
}

/// Shows the wheels, their smoke and their dust. Wheels smoke when the car brakes hard or is a
/// wreck.
void CarWheels::Show(const LevelRoadService& road, bool isOnRails) {
  constexpr float SmokeSpeed = 5;         // wheels smoke above this speed, m/s
  constexpr float HardBrakingDip = 1.2f;  // degrees; the body dips this far only in hard braking
  if (!isOnRails) {
    look->wheelLifts.resize(colliders.size());
    for (size_t i = 0; i < colliders.size(); ++i)
      look->wheelLifts[i] = colliders[i]->HubPosition().y - look->Wheels()[i].hub.y;
  }
  const engine::WheelCollider& first = *colliders.front();
  const bool isHeld =
      isOnRails ? look->dip > HardBrakingDip : first.brakeTorque > 0 && first.IsGrounded();
  const float speed = engine::Length(body->velocity);
  smoke->emits = isHeld && speed > SmokeSpeed;
  ShowDust(road, speed);
}

/// Raises dust if a rear wheel is not on the asphalt.
void CarWheels::ShowDust(const LevelRoadService& road, float speed) {
  constexpr float DustSpeed = 10;  // wheels raise dust above this speed, m/s
  dust->emits = false;
  if (speed < DustSpeed) return;
  const engine::Transform& car = body->transform;
  for (const CarRenderer::Wheel& wheel : look->Wheels()) {
    if (wheel.hub.z > 0 || road.IsPaved(car.PointToWorld(wheel.hub))) continue;
    dust->emits = true;
    dust->transform.SetLocalPosition({wheel.hub.x, 0.15f, wheel.hub.z});
  }
}

}  // namespace game
