#include "bike/car_trailer.h"

#include "bike/car_control.h"
#include "content/game_factory.h"
#include "road/level_road_service.h"

namespace game {

using engine::Vector3;

engine::Task<> CarTrailer::HangOn(engine::Ref<engine::SceneObject> towing, GameFactory& factory) {
  const auto trailer = co_await factory.Create("Trailer");
  trailer->Get<CarTrailer>()->Begin(*towing);
}

void CarTrailer::Begin(engine::SceneObject& towing) {
  _towing = towing;
  SetAttached(true);
  SetSafePosition();
}

void CarTrailer::SetAttached(bool isAttached) {
  const auto bike = _towing ? _towing->Get<CarControl>() : nullptr;
  if (bike) bike->trailerAttached = isAttached;
}

void CarTrailer::SetSafePosition() {
  Place(_towing->transform.PointToWorld(hitch) - engine::Forward * drawbar);
}

void CarTrailer::OnLateUpdate() {
  // If the trailer is more than this many metres away, the bike was moved, for example to the start
  // of the road. The trailer then follows at once.
  constexpr float LongestHitchDistance = 8;
  if (!_towing) return object.Destroy();
  const Vector3 axle = transform.Position();
  if (engine::Distance(axle, _towing->transform.PointToWorld(hitch)) > LongestHitchDistance)
    SetSafePosition();
  else
    Place(axle);
}

void CarTrailer::Place(Vector3 axle) {
  const Vector3 towPoint = _towing->transform.PointToWorld(hitch) - engine::Up * hitchHeight;
  axle.y = _road->ClosestPointOnRoad(axle).y;
  const Vector3 direction = engine::Normalized(towPoint - axle);
  transform.SetPosition(towPoint - direction * drawbar);
  transform.SetRotation(engine::LookRotation(direction));
}

}  // namespace game
