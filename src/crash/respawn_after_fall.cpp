#include "crash/respawn_after_fall.h"

#include "bike/moto_death.h"
#include "bike/skier.h"
#include "crash/moto_revive.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "race/race.h"

namespace game {

using engine::Time;

void RespawnAfterFall::Constructor(ILevelDescriptionService& levels, Race& race,
                                   ILevelRoadService& road) {
  _levels = &levels;
  _race = &race;
  _road = &road;
}

void RespawnAfterFall::OnStart() {
  _bridge = _levels->ForLevel(_race->level).RangeElevatedSection;
  if (_bridge.y == 0 || !_road->HasRoad()) SetEnabled(false);
}

void RespawnAfterFall::OnUpdate() {
  constexpr float FallSpeed = -0.3f;     // m/s
  constexpr float LongestBelow = 0.75f;  // s on the ground down there
  const float z = body->Position().z;
  if (z < _bridge.x || z > _bridge.y) return;
  if (revive->playerDeath->IsDied()) return;  // an empty bike may lie down there
  _timeBelow = IsBelowRoad() ? _timeBelow + Time::Delta() : 0;
  if (_timeBelow > 0 && (body->velocity.y < FallSpeed || _timeBelow > LongestBelow)) {
    _timeBelow = 0;
    PutBack();
  }
}

/// The way back is no way ridden.
void RespawnAfterFall::PutBack() {
  const engine::Vector3 fell = body->Position();
  _isFalling = true;
  revive->Revive().Forget();
  _isFalling = false;
  if (IsBelowRoad()) {  // he has not ridden there: his line has no place for him
    const float height = _road->ClosestPointOnRoad({fell.x, fell.y, _bridge.x}).y;
    body->SetPose({{fell.x, height, _bridge.x}, engine::NoRotation});
  }
  revive->odometer->Reduce(std::max(0.f, fell.z - body->Position().z));
}

bool RespawnAfterFall::IsBelowRoad() const {
  constexpr float Depth = 1;  // m
  return body->Position().y < _road->ClosestPointOnRoad(body->Position()).y - Depth;
}

}  // namespace game
