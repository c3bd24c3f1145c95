#include "effects/ride_sounds.h"

#include "bike/car_steer.h"
#include "bike/mind.h"
#include "bike/moto_death.h"
#include "bike/overtake_register.h"
#include "effects/car_sound.h"
#include "effects/wheel_visual.h"
#include "traffic/road_traffic.h"

namespace game {

/// Ends the sound of the brakes as soon as the player has overtaken the car ahead.
void RideSounds::OnStart() {
  overtakes->Overtake.Add(this, [this](auto) { DisableBrakeSound(); });
}

void RideSounds::OnPhysicsStep() {
  if (!control->IsPlayer()) return SetEnabled(false);
  sound->Gravel(std::ranges::any_of(wheels, [](const auto& wheel) { return wheel->IsOnGravel(); }));
  if (death->IsDied()) return DisableBrakeSound();
  PassingCars();
  BrakeCreak();
  const bool isOpen = control->accelerate;
  if (std::exchange(_wasOpen, isOpen) && !isOpen && control->wheelGrounded)
    sound->Idle(control->speed);
}

void RideSounds::BrakeCreak() {
  // For this many seconds after the throttle closes, the brakes are silent, because the player may
  // be double tapping for nitro.
  constexpr float DoubleTapPause = 0.15f;
  _letGo = control->accelerate ? 0 : _letGo + engine::Time::PhysicsStep;
  const float traffic = _traffic->speed;
  const bool isClose =
      _traffic->IsOwnSide(control->transform.Position().x) &&
      steer->safe_distance * control->mind->SafeDistanceFactor() > steer->DistanceToCarAhead();
  if (control->accelerate || (!isClose && control->speed <= traffic)) return DisableBrakeSound();
  if (!isClose || control->speed <= traffic || _letGo < DoubleTapPause || _isCreaking) return;
  _isCreaking = true;
  sound->PlayNormalBrake(control->speed, traffic / control->speed);
}

void RideSounds::DisableBrakeSound() {
  if (!_isCreaking) return;
  _isCreaking = false;
  sound->EnablePlayNormalBrake();
}

/// Plays a sound for each car that the player passes. The sound starts a little early, so that it
/// is loudest when the car is beside the player.
void RideSounds::PassingCars() {
  constexpr float SwellTime = 0.1f;    // seconds from the start of the sound to its loudest moment
  constexpr float SightDistance = 40;  // ignores cars more than this many metres ahead or behind
  // A passed car that gets this many metres ahead again can be passed a second time.
  constexpr float RepassDistance = 10;
  // A car makes a sound only if the player is at least this many m/s faster.
  constexpr float LeastClosingSpeed = 5;
  const engine::Vector3 bike = control->transform.Position();
  std::swap(_passed, _passedBefore);
  _passed.clear();
  for (const CarOnRoad& car : _traffic->cars) {
    const float ahead = car.position.z - bike.z, closing = control->speed - car.speed;
    if (!car.car || std::abs(ahead) > SightDistance) continue;
    const bool isOld = std::ranges::count(_passedBefore, car.car) > 0;
    if (ahead > SwellTime * std::max(closing, 0.f) + (isOld ? RepassDistance : 0)) continue;
    _passed.push_back(car.car);
    const float aside = car.position.x - bike.x;
    if (!isOld && ahead > 0 && closing > LeastClosingSpeed && std::abs(aside) < passesWithin)
      Pass(car, aside, closing);
  }
}

void RideSounds::Pass(const CarOnRoad& car, float aside, float closing) {
  // An oncoming car that passes less than this many metres away sounds like a near miss.
  constexpr float NearMissDistance = 2.6f;
  // Difference in speed at which a car is loudest, m/s.
  constexpr float LoudestOncomingSpeed = 130, LoudestSameWaySpeed = 65;
  const bool isOncoming = car.speed < 0, isNear = std::abs(aside) < NearMissDistance;
  const float share =
      engine::Clamp01(closing / (isOncoming ? LoudestOncomingSpeed : LoudestSameWaySpeed));
  engine::AudioSource& source = aside < 0 ? *passingLeft : *passingRight;
  if (!source.IsPlaying()) source.pitch = engine::Lerp(0.85f, 1.15f, share);
  if (isOncoming && isNear)
    source.PlayOneShot("sounds/NearMiss.ogg");
  else
    source.PlayOneShot("sounds/Overtaking.ogg",
                       share * std::min(1.f, NearMissDistance / std::abs(aside)));
}

}  // namespace game
