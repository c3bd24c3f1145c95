/*
 * Counts the damage in dollars that the player does to cars. PropertyDamage listens to the
 * collisions of the player's bike and gives a car its own CollisionEvents at the first touch. That
 * account turns impulses into dollars and reports them to the run, up to the car's worth.
 */
#include "classic/run/collision_events.h"

#include <algorithm>

#include "bike/touch_observers.h"
#include "classic/run/run.h"
#include "engine/async/wait.h"
#include "race/race.h"
#include "traffic/car_enemy.h"

namespace classic {

namespace {

constexpr float DamagePerImpulse = 0.02f;  // dollars of damage per N s of a hit's impulse

int WorthOf(ValueType type) {
  constexpr int Dollars[]{0, 5, 40, 800, 1500};
  return Dollars[static_cast<size_t>(type)];
}

}  // namespace

// Enabling the car again restores its full worth, and it can count as a wreck once more.
void CollisionEvents::OnEnabled() {
  _hardest = 0;
  _isFiltering = _isCounted = false;
  Begin(_type);
}

void CollisionEvents::Begin(ValueType type) {
  _type = type;
  _health = WorthOf(type);
}

engine::Routine CollisionEvents::Damage(float impulse) {
  _hardest = std::max(_hardest, impulse);
  // Only the first hit starts the wait. Hits in the next 0.05 s can only raise _hardest, so a
  // crash with many contacts is paid once: 1010 N s give 20 dollars.
  if (std::exchange(_isFiltering, true)) co_return;
  co_await engine::Seconds(0.05);
  _isFiltering = false;
  DamageResult(static_cast<int>(std::exchange(_hardest, 0.f) * DamagePerImpulse));
}

void CollisionEvents::DamageResult(int amount) {
  const auto car = Get<game::CarEnemy>();
  const bool isWrecked = car && car->IsKilled();
  // A wreck costs all that is left: 30 dollars for a car worth 40 with 10 dollars of earlier
  // damage. Later hits then add 0.
  amount = isWrecked ? _health : std::min(amount, _health);
  _health -= amount;
  _run->DamageDealtAdd(amount);
  if (isWrecked && !std::exchange(_isCounted, true)) ++_run->wreckedCars;
}

void PropertyDamage::Begin() {
  _race->player->Get<game::CollisionObserver>()->ColliderEnter.Add(this, &PropertyDamage::Touch);
}

void PropertyDamage::Touch(const engine::Collision& collision) {
  const auto car = collision.object.Get<game::CarEnemy>();
  if (!car) return;
  auto account = car->Get<CollisionEvents>();
  if (!account) {
    account = car->object.Add<CollisionEvents>();
    const bool isBig = car->category == game::CarCategoryId::BigCar;
    account->Begin(isBig ? ValueType::CarsBig : ValueType::CarsSmall);
  }
  account->Damage(engine::Length(collision.impulse));
}

}  // namespace classic
