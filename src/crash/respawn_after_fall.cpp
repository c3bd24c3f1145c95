#include "crash/respawn_after_fall.h"

#include <algorithm>
#include <array>

#include "bike/moto_death.h"
#include "bike/odometer.h"
#include "bike/steer_target_setter.h"
#include "crash/moto_revive.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "race/race.h"
#include "road/lanes.h"
#include "road/layers.h"

namespace game {

using engine::Time;

void RespawnAfterFall::Constructor(LevelDescriptionService& levels, Race& race,
                                   LevelRoadService& road, engine::Physics& physics) {
  _physics = &physics;
  _levels = &levels;
  _race = &race;
  _road = &road;
}

void RespawnAfterFall::OnStart() {
  const auto& level = _levels->ForLevel(_race->level);
  _bridge = level.RangeElevatedSection;
  _rampLane = RampLane(level.LineCount);
  if (_bridge.y == 0 || !_road->HasRoad()) SetEnabled(false);
}

void RespawnAfterFall::OnUpdate() {
  // The bike falls this long, and this fast, before it is put back. So the player sees the fall.
  constexpr float FallTime = 0.45f;                  // s
  constexpr engine::Vector3 FallVelocity{0, -9, 6};  // m/s
  if (revive->death->IsDied()) {  // after a crash, the bike may lie below the road
    _fallingFor = 0;
  } else if (_fallingFor > 0 || Falls()) {
    body->velocity = FallVelocity;
    _fallingFor += Time::Delta();
    if (_fallingFor > FallTime) PutBack();
  }
}

/// True if the bike has just left the road.
bool RespawnAfterFall::Falls() {
  // A bike below the road falls if it sinks faster than this, m/s.
  constexpr float FallSpeed = -0.3f;
  // A bike that stays below the road for this many seconds is put back, too.
  constexpr float LongestTimeBelow = 0.75f;
  const float z = body->Position().z;
  if (z < _bridge.x || z > _bridge.y) return false;
  _timeBelow = IsBelowRoad() ? _timeBelow + Time::Delta() : 0;
  return (_timeBelow > 0 && (body->velocity.y < FallSpeed || _timeBelow > LongestTimeBelow)) ||
         MeetsEdge();
}

/// Puts a fallen bike back on the road before the bridge, and turns the odometer back.
void RespawnAfterFall::PutBack() {
  const engine::Vector3 fell = body->Position();
  _race->FellOffRoad(object);
  _timeBelow = _fallingFor = 0;
  _isReturning = true;
  revive->Revive().Forget();
  _isReturning = false;
  // If the bike is now below the road again, puts it on the start of the bridge.
  if (IsBelowRoad()) {
    const float height = _road->ClosestPointOnRoad({fell.x, fell.y, _bridge.x}).y;
    body->SetPose({{fell.x, height, _bridge.x}, engine::NoRotation});
  }
  revive->odometer->Reduce(std::max(0.f, fell.z - body->Position().z));
  if (!_rampLane) return;
  // Puts the bike into the lane with the ramp. From any other lane it would fall again.
  body->SetPosition({*_rampLane, body->Position().y, body->Position().z});
  revive->steerTarget->Set(*_rampLane);
}

/// True if a falling bike is about to hit the edge of the road, which would throw it into the air.
bool RespawnAfterFall::MeetsEdge() const {
  constexpr float FallDepth = 0.1f;       // a bike this far below the road counts as falling, m
  constexpr float SecondsAhead = 0.05f;   // checks the place that the bike reaches in this time, s
  constexpr float DistanceToSide = 0.5f;  // also checks this far to each side, m
  const engine::Vector3 place = body->Position();
  if (_road->ClosestPointOnRoad(place).y - place.y < FallDepth) return false;
  const engine::Vector3 next = place + engine::Forward * (body->velocity.z * SecondsAhead);
  return std::ranges::any_of(std::array{-DistanceToSide, 0.f, DistanceToSide}, [&](float aside) {
    const engine::Vector3 above = next + engine::Up + engine::Right * aside;
    return _physics->Raycast(above, -engine::Up, 1, engine::LayerBit(Layer::Level)).has_value();
  });
}

bool RespawnAfterFall::IsBelowRoad() const {
  constexpr float Depth = 1;  // a bike counts as below the road if it is this many metres lower
  return body->Position().y < _road->ClosestPointOnRoad(body->Position()).y - Depth;
}

}  // namespace game
