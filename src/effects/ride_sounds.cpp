#include "effects/ride_sounds.h"

#include "bike/car_steer.h"
#include "bike/moto_death.h"
#include "bike/overtake_register.h"
#include "data/firebase_parameters.h"
#include "effects/car_sound.h"
#include "effects/wheel_visual.h"
#include "traffic/road_traffic.h"

namespace game {

using engine::Time;

void RideSounds::Constructor(legacy::FirebaseParameters& parameters, IRoadTraffic& traffic) {
  _parameters = &parameters;
  _traffic = &traffic;
}

/// Once the car he closed in on lies behind, there is nothing left to brake for.
void RideSounds::OnStart() {
  overtakes->Overtake.Add(this, &RideSounds::DisableBrakeSound);
}

void RideSounds::OnPhysicsStep() {
  if (!control->IsPlayer()) return SetEnabled(false);
  sound->Gravel(std::ranges::any_of(wheels, [](const auto& wheel) { return wheel->IsOnGravel(); }));
  if (death->IsDied()) return DisableBrakeSound();
  BrakeCreak();
  const bool isOpen = control->accelerate;
  if (std::exchange(_wasOpen, isOpen) && !isOpen && control->wheelGrounded)
    sound->Idle(control->speed);
}

void RideSounds::BrakeCreak() {
  const float traffic = _traffic->TrafficSpeed();
  const bool isClose =
      _traffic->IsOwnSide(control->transform.Position().x) &&
      steer->safe_distance * _parameters->RightSafeDistanceCoefficient > steer->WayAhead();
  if (control->accelerate || (!isClose && control->speed <= traffic)) return DisableBrakeSound();
  if (!isClose || control->speed <= traffic || _isCreaking) return;
  _isCreaking = true;
  sound->PlayNormalBrake(control->speed, traffic / control->speed);
}

void RideSounds::DisableBrakeSound() {
  if (!_isCreaking) return;
  _isCreaking = false;
  sound->EnablePlayNormalBrake();
}

void RideSounds::OnUpdate() {
  if (Time::Delta() > 0 && !death->IsDied()) PassingCars();
}

/// A car that was ahead a frame ago and is beside us now has just gone by.
void RideSounds::PassingCars() {
  constexpr float Sight = 8;  // m ahead and behind; nobody comes farther in a frame
  const engine::Vector3 bike = control->transform.Position();
  _cars.clear();
  for (const CarOnRoad& car : _traffic->CarsOnRoad()) {
    const Seen seen{car.position.x - bike.x, car.position.z - bike.z};
    if (std::abs(seen.ahead) < Sight && std::abs(seen.x) < passesWithin) _cars.push_back(seen);
  }
  for (const Seen& car : _cars) {
    if (car.ahead > 0) continue;
    const auto before = std::ranges::find_if(_lastCars, [&](const Seen& last) {
      return last.ahead > 0 && std::abs(last.x - car.x) < 0.5f;
    });
    if (before != _lastCars.end())
      Pass(std::abs(car.x), (before->ahead - car.ahead) / Time::Delta());
  }
  std::swap(_cars, _lastCars);
}

void RideSounds::Pass(float aside, float speed) {
  constexpr float Near = 2.6f;  // m: a near miss has a sound of its own
  const bool isOncoming = speed > control->speed + 5;
  if (!isOncoming || aside < Near) return;
  const float share = engine::Clamp01(speed / 130);
  passing->pitch = engine::Lerp(0.85f, 1.15f, share);
  passing->PlayOneShot("sounds/Overtaking.ogg", share * Near / aside);
}

}  // namespace game
