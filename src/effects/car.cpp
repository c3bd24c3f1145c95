/*
 * Plays one bang and darkens the paint when health runs out, until healing resets both.
 */
#include "effects/car.h"

#include "bike/health.h"
#include "bike/moto_death.h"
#include "effects/car_sound.h"

namespace game {

void Car::OnStart() {
  health->Damaged.Add(this, &Car::OnDamaged);
  health->Healed.Add(this, &Car::Repair);
}

void Car::OnDamaged(float left) {
  // Further hits at zero health stay silent until Repair() clears _isBurnt.
  if (left > 0 || _isBurnt || death->IsDied()) return;
  _isBurnt = true;
  sound->PlayExplosion();
  if (material) material->tint = explosedColor;
}

void Car::Repair(float) {
  if (_isBurnt && material) material->tint = {};
  _isBurnt = false;
}

}  // namespace game
