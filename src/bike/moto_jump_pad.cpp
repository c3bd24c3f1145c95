/*
 * Decides in each update whether the car is a ramp, then switches its colliders, light and
 * isRampNow together.
 */
#include "bike/moto_jump_pad.h"

#include "bike/nitro.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "race/race.h"
#include "traffic/car_enemy.h"

namespace game {

void MotoJumpPad::Constructor(Race& race, LevelDescriptionService& levels) {
  _race = &race;
  _levels = &levels;
}

void MotoJumpPad::OnEnabled() {
  Switch(false);
}

void MotoJumpPad::OnUpdate() {
  const bool isLeft = car->CarPosition().x < 0 && car->MoveDirection() == Direction::Forward;
  if (!isLeft || car->IsKilled() || !_levels->ForLevel(_race->level).HasNitroRamps)
    return Switch(false);
  const auto nitro = _race->player ? _race->player->Get<Nitro>() : engine::Ref<Nitro>();
  if (nitro && nitro->IsActive()) _lastNitro = engine::Time::Now();
  // If nitro was last seen burning at 10 s, a delay of 0.5 keeps the ramp until just before 10.5
  // s.
  Switch(engine::Time::Now() - _lastNitro < jumpPadDisableDelay);
}

void MotoJumpPad::Switch(bool isPad) {
  // Compares the collider too, because isRampNow alone could already match while the pad does not.
  if (car->isRampNow == isPad && pad->IsEnabled() == isPad) return;
  car->isRampNow = isPad;
  pad->SetEnabled(isPad);
  body->SetEnabled(!isPad);
  light->SetActive(isPad);
}

}  // namespace game
