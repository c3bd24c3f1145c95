#include "effects/car.h"

#include "bike/health.h"
#include "effects/car_sound.h"
#include "race/game_service.h"

namespace game {

void Car::OnStart() {
  Get<Health>()->Damaged.Add(this, &Car::OnDamaged);
}

void Car::OnDamaged(float health) {
  if (health > 0 || _isBurnt || !_game->PlayerAlive) return;
  _isBurnt = true;
  sound->PlayExplosion();
  if (material) material->tint = explosedColor;
}

}  // namespace game
