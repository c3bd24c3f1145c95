/*
 * Sorts each collision by the length of its impulse and raises at most one of two events; cars
 * that are ramps and drive forward raise neither.
 */
#include "bike/impact_absorber.h"

#include "bike/car_control.h"
#include "bike/upgrades.h"
#include "traffic/car_enemy.h"

namespace game {

void ImpactAbsorber::OnStart() {
  collisionObserver->ColliderEnter.Add(this, &ImpactAbsorber::OnReceiveImpact);
}

bool ImpactAbsorber::CanKill(const engine::Collision& collision) const {
  return (receiveFrom & engine::LayerBit(collision.object.layer)) &&
         !collision.object.Get<CarControl>();
}

void ImpactAbsorber::OnReceiveImpact(const engine::Collision& collision) {
  if (const auto car = collision.object.GetInParents<CarEnemy>())
    if (car->IsRampCar() && car->MoveDirection() == Direction::Forward) return;
  const float impulse = engine::Length(collision.impulse);
  // The softened impulse decides about death, the raw one about sound. A hard hit that CanKill
  // rejects still goes out as Received.
  if (upgrades->Soften(impulse) > deathImpulseThreshold && CanKill(collision))
    ReceivedCritical(collision.impulse);
  else if (impulse > soundImpulseThreshold)
    Received(collision.impulse);
}

}  // namespace game
