#include "traffic/car_crawler.h"

#include "engine/device/input.h"
#include "road/rhd_flipper.h"
#include "traffic/car_enemy.h"

namespace game {

using engine::Key;

void CarCrawler::OnEnabled() {
  // Air drag of the car that a tester drives, 1/s. With the usual drag of traffic cars, it would be
  // slow.
  constexpr float Drag = 0.1f;
  _car = Get<CarEnemy>();
  _car->SteerAway(0, 0);
  _car->body->drag = Drag;
  _centerOfMass = _car->body->CenterOfMass();
  // Puts the centre of mass low. Otherwise the car would turn over when it accelerates.
  _car->body->SetCenterOfMass({0, 0.1f, 0.2f});
}

void CarCrawler::OnUpdate() {
  const auto held = [this](Key key) { return _input->IsHeld(key) ? 1.f : 0.f; };
  const float accelerate = held(Key::Brake) > 0 ? -1 : held(Key::Tap);
  const float steering = (held(Key::Right) > 0 ? 1 : -held(Key::Left)) * _mirror->Hand();
  const auto follow = [](float& value, float wanted, float rate) {
    value = engine::Lerp(value, wanted, engine::Clamp01(rate * engine::Time::Delta()));
  };
  follow(_car->look->steerAngle, steering * steeringAngle, 5);
  for (size_t i = 0; i < _car->wheels.colliders.size(); ++i) {
    engine::WheelCollider& wheel = *_car->wheels.colliders[i];
    follow(wheel.motorTorque, accelerate * enginePower, 2);
    follow(wheel.brakeTorque, accelerate == 0 ? brakePower : 0, 100);
    if (_car->look->Wheels()[i].isSteered) wheel.steerAngle = _car->look->steerAngle;
  }
}

/// Restores the car's usual values when the tester stops driving it, because the car will be used
/// again.
void CarCrawler::OnDisabled() {
  _car->body->SetCenterOfMass(_centerOfMass);
  for (const auto& wheel : _car->wheels.colliders) {
    wheel->motorTorque = 0;
    wheel->brakeTorque = brakePower;
  }
  Destroy();
}

}  // namespace game
