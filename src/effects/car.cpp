#include "effects/car.h"

#include "bike/health.h"
#include "bike/moto_death.h"
#include "effects/car_sound.h"

namespace game {

void Car::OnStart() {
  Get<Health>()->Damaged.Add(this, &Car::OnDamaged);
  Get<Health>()->Healed.Add(this, &Car::Repair);
}

void Car::OnDamaged(float health) {
  if (health > 0 || _isBurnt || Get<MotoDeath>()->IsDied()) return;
  _isBurnt = true;
  sound->PlayExplosion();
  if (material) material->tint = explosedColor;
}

void Car::Repair(float) {
  if (_isBurnt && material) material->tint = {};
  _isBurnt = false;
}

}  // namespace game
