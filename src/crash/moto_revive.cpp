#include "crash/moto_revive.h"

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "bike/odometer.h"
#include "bike/steer_target_setter.h"
#include "crash/moto_respawn.h"
#include "crash/safe_return.h"
#include "riders/personage_on_game_moto_spawner.h"

namespace game {

using engine::Vector3;

engine::Task<> MotoRevive::Revive() {
  MoveToRoad();
  death->SetEnabled(true);
  death->Revive();
  if (safeReturn) safeReturn->Begin();
  co_await spawner->CreatePersonage();
  control->Revive();
  Revived();
}

void MotoRevive::MoveToRoad() {
  // After a crash, the bike starts again at least this many metres from the edge of the road.
  constexpr float LeastEdgeDistance = 0.25f;
  if (death->IsDied()) RollbackOdometer();
  body->SetRotation(engine::NoRotation);
  Vector3 place = respawn->TrySpawn().value_or(engine::Zero);
  if (safeReturn) {
    place = safeReturn->MakeSafePlaceNear(body->Position());
    body->Teleport({place, engine::NoRotation});
  }
  steerTarget->Set(engine::Clamp(place.x, steerTarget->clamp.x + LeastEdgeDistance,
                                 steerTarget->clamp.y - LeastEdgeDistance));
  body->velocity = body->angularVelocity = engine::Zero;
}

/// Corrects the odometer: the metres that the bike slid without its rider do not count.
void MotoRevive::RollbackOdometer() {
  const float slid = body->Position().z - death->DeathPosition().z;
  if (slid > 0) odometer->Reduce(slid);
}

}  // namespace game
