/*
 * Turns trigger contacts with traffic into overtakes of cars going the bike's way and near misses
 * of oncoming ones. An overtake is decided at once when the car leaves its trigger. For a near
 * miss, TryBegin stores the car and the time, TryRegister checks that the same car leaves the exit
 * trigger soon enough, and EndManeuverWaiter reports it once the car has passed. A critical impact
 * clears the stored car.
 */
#include "bike/overtake_register.h"

#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "race/game_service.h"
#include "traffic/car_enemy.h"

namespace game {

using engine::Collider;
using engine::Time;

// --- overtaking

void OvertakeRegister::OnStart() {
  triggerObserver->TriggerExit.Add(this, &OvertakeRegister::TryRegister);
}

void OvertakeRegister::TryRegister(Collider& collider) {
  const auto car = collider.object.Get<CarEnemy>();
  if (!car || car->IsKilled() || car->MoveDirection() != Direction::Forward) return;
  if (death->IsDied() || !_game->ControllAllowed || car->ScoredBy(GetHandle())) return;
  car->MarkAsOvertaken(GetHandle());
  Overtake(engine::Ref(collider.object));
}

// --- near misses

void NearMissRegistrar::OnStart() {
  enterObserver->TriggerEnter.Add(this, &NearMissRegistrar::TryBegin);
  exitObserver->TriggerExit.Add(this, &NearMissRegistrar::TryRegister);
  dangerEffectObserver->TriggerEnter.Add(this, &NearMissRegistrar::DangerEnters);
  dangerEffectObserver->TriggerExit.Add(this, &NearMissRegistrar::DangerLeaves);
  impact->ReceivedCritical.Add(this, &NearMissRegistrar::Cancel);
}

NearMissRegistrar::Car NearMissRegistrar::Oncoming(const Collider& collider) const {
  const auto car = collider.object.Get<CarEnemy>();
  return car && !car->IsKilled() && car->MoveDirection() == Direction::Backward ? car : nullptr;
}

bool NearMissRegistrar::IsEnoughFast() const {
  return Time::Now() - _beginTime < _staticData->Balance().Gameplay.MaxNearMissingTime;
}

bool NearMissRegistrar::IsEnoughCloseByX(const CarEnemy& car) const {
  return std::abs(car.CarPosition().x - transform.Position().x) <
         _staticData->Balance().Gameplay.MaxStartXThreshold;
}

/// True if the bike will pass close to this car, and no other near miss is in progress.
bool NearMissRegistrar::CanBegin(const CarEnemy& car) const {
  // An unfinished near miss blocks other cars only for MaxNearMissingTime. If that is 1 s, a car
  // stored at 10 s can be replaced from 11 s on.
  return (!_nearMissing || !IsEnoughFast()) && IsEnoughCloseByX(car);
}

void NearMissRegistrar::TryBegin(Collider& collider) {
  const Car car = Oncoming(collider);
  if (!car || !CanBegin(*car)) return;
  _nearMissing = car;
  _beginTime = Time::Now();
}

void NearMissRegistrar::TryRegister(Collider& collider) {
  const auto car = collider.object.Get<CarEnemy>();
  // Without the first test, an object that is no car would match an empty _nearMissing.
  if (car && car == _nearMissing && IsEnoughFast()) EndManeuverWaiter(car);
}

engine::Routine NearMissRegistrar::EndManeuverWaiter(Car car) {
  constexpr float PassedDistance = 2;  // a car less than 2 m ahead of the bike counts as passed
  co_await engine::Until([this, car] {
    // Also stops waiting if the car no longer exists. A car at z 101 has passed a bike at z 99.5,
    // as 1.5 is below 2.
    return !car || car->CarPosition().z - transform.Position().z < PassedDistance;
  });
  // Checked again because the bike may have crashed, or Cancel may have run, during the wait.
  if (car && !death->IsDied() && !car->IsKilled() && _nearMissing) {
    _nearMissing = nullptr;
    NearMissed();
  }
  // Sent even if the near miss failed, so that listeners learn that the danger is over.
  NearMissProcess(car, false);
}

void NearMissRegistrar::DangerEnters(Collider& collider) {
  const Car car = Oncoming(collider);
  if (car && CanBegin(*car)) NearMissProcess(car, true);
}

/// Reports that a car is no longer dangerously close. Also does this if the car was wrecked
/// meanwhile.
void NearMissRegistrar::DangerLeaves(Collider& collider) {
  if (const auto car = collider.object.Get<CarEnemy>()) NearMissProcess(car, false);
}

void NearMissRegistrar::Cancel(engine::Vector3 impulse) {
  // Must come before the reset, or listeners would not learn which car it was.
  NearMissProcess(_nearMissing, false);
  _nearMissing = nullptr;
}

}  // namespace game
