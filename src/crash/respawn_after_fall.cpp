#include "crash/respawn_after_fall.h"

#include <algorithm>
#include <array>

#include "bike/moto_death.h"
#include "bike/skier.h"
#include "bike/steer_target_setter.h"
#include "crash/moto_revive.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "hud/game_hud.h"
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
  constexpr float FallSpeed = -0.3f;     // m/s; a bike that falls faster has left the road
  constexpr float LongestBelow = 0.75f;  // seconds on the ground below the road
  const float z = body->Position().z;
  if (z < _bridge.x || z > _bridge.y) return;
  if (revive->death->IsDied()) return;  // a bike without a rider may lie below the road
  _timeBelow = IsBelowRoad() ? _timeBelow + Time::Delta() : 0;
  if ((_timeBelow > 0 && (body->velocity.y < FallSpeed || _timeBelow > LongestBelow)) ||
      MeetsEdge()) {
    _timeBelow = 0;
    PutBack();
  }
}

/// Puts the bike back before the bridge. Subtracts the distance from the odometer.
void RespawnAfterFall::PutBack() {
  const engine::Vector3 fell = body->Position();
  if (_race->hud) _race->hud->Get<GameHUD>()->CutInTheDark();
  _isFalling = true;
  revive->Revive().Forget();
  _isFalling = false;
  if (IsBelowRoad()) {  // the recorded path had no solid place for the bike
    const float height = _road->ClosestPointOnRoad({fell.x, fell.y, _bridge.x}).y;
    body->SetPose({{fell.x, height, _bridge.x}, engine::NoRotation});
  }
  revive->odometer->Reduce(std::max(0.f, fell.z - body->Position().z));
  if (!_rampLane) return;
  // Puts the bike in the lane of the ramp. In the next lane the bike would fall again.
  body->SetPosition({*_rampLane, body->Position().y, body->Position().z});
  revive->steerTarget->Set(*_rampLane);
}

/// True if a falling bike is about to hit the edge of the road. The edge would throw the bike into
/// the air.
bool RespawnAfterFall::MeetsEdge() const {
  // `Lost`: m below the road. `Soon`: s ahead. `Beside`: m to both sides.
  constexpr float Lost = 0.1f, Soon = 0.05f, Beside = 0.5f;
  const engine::Vector3 place = body->Position();
  if (_road->ClosestPointOnRoad(place).y - place.y < Lost) return false;
  const engine::Vector3 next = place + engine::Forward * (body->velocity.z * Soon);
  return std::ranges::any_of(std::array{-Beside, 0.f, Beside}, [&](float aside) {
    const engine::Vector3 above = next + engine::Up + engine::Right * aside;
    return _physics->Raycast(above, -engine::Up, 1, engine::LayerBit(Layer::Level)).has_value();
  });
}

bool RespawnAfterFall::IsBelowRoad() const {
  constexpr float Depth = 1;  // m below the road
  return body->Position().y < _road->ClosestPointOnRoad(body->Position()).y - Depth;
}

}  // namespace game
