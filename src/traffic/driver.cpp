#include "traffic/driver.h"

#include <algorithm>

#include "road/lanes.h"
#include "road/layers.h"
#include "traffic/car_enemy.h"
#include "traffic/car_horns.h"

namespace game {

using engine::Vector3;

void Driver::Begin() {
  _safeSpeed = _car.route.FreeSpeed();
  _isChangingLane = _hasPulledOver = _hasReacted = _hasReactedOnRival = false;
  _hasMetClosedLane = false;
}

// --- traffic ahead

/// Checks for wrecks, riders who lie on the road, and cars that brake for them.
void Driver::LookAhead() {
  if (!_car.IsOnRails()) return;
  ShowLaneChange();
  constexpr engine::LayerMask InTheWay =
      engine::LayerBit(Layer::Traffic) | engine::LayerBit(Layer::KnockedOutCars) |
      engine::LayerBit(Layer::FlyingRider) | engine::LayerBit(Layer::RestingRider);
  const CarRoute& route = _car.route;
  const float halfLength = _car.Length() / 2;
  const Vector3 forward = _car.transform.Forward();
  const float reach = route.BrakingDistance(route.FreeSpeed(), 0) + settings->keptDistance;
  const Vector3 size{_car.look->BodyBounds().Size().x, 1, reach};
  const Vector3 middle = _car.transform.Position() + forward * (halfLength + reach / 2) +
                         engine::Up * (size.y / 2 + 0.2f);
  _safeSpeed = route.FreeSpeed();
  for (const auto& thing : physics->OverlapBox(middle, size, _car.transform.Rotation(), InTheWay)) {
    const auto other = thing->object.GetInParents<engine::RigidBody>();
    if (!other || other == _car.body) continue;
    constexpr float LayByX = 4.5f;  // cars beyond this x are beside the road, m
    const engine::Bounds bounds = thing->WorldBounds();
    const bool isOutOfTheWay = bounds.Center().x > LayByX && !route.IsOnSlipRoad();
    if (thing->object.layer == Layer::Traffic && isOutOfTheWay) continue;
    const float distance =
        glm::dot(bounds.Center() - _car.CarPosition(), forward) - bounds.Size().z / 2 - halfLength;
    const float itsSpeed = std::max(0.f, glm::dot(other->velocity, forward));
    const float toStop = route.BrakingDistance(route.Speed(), itsSpeed);
    if (thing->object.layer != Layer::Traffic && distance < toStop) {
      ReactOnObstacle(bounds.Center(), 0);
      return;
    }
    SlowDownFor(distance, itsSpeed);
  }
  if (hazards)
    for (const RoadHazards::Blocked& hazard : *hazards) BrakeForHazard(hazard);
}

/// True if the hazard blocks the lane at `x`. A hazard may reach a little over the middle of the
/// road without blocking the other half.
bool Driver::IsInLane(const RoadHazards::Blocked& hazard, float x) const {
  constexpr float AllowedOverlap = 1;  // m over the middle that do not block the other half
  const auto& [min, max] = hazard.place;
  const float reach = x < -LaneWidth ? -LaneWidth - min.x : max.x + LaneWidth;
  const float half = _car.look->BodyBounds().Size().x / 2;
  return reach > AllowedOverlap && min.x <= x + half && max.x >= x - half;
}

float Driver::DistanceTo(const RoadHazards::Blocked& hazard) const {
  const bool isForward = _car.MoveDirection() == Direction::Forward;
  return _car.route.DistanceTo(isForward ? hazard.place.min.z : hazard.place.max.z) -
         _car.Length() / 2;
}

bool Driver::IsLaneClosed(float x) const {
  constexpr float CheckedLength = 100;  // drivers notice hazards up to this far ahead, m
  return hazards && std::ranges::any_of(*hazards, [&](const RoadHazards::Blocked& hazard) {
           const float distance = DistanceTo(hazard);
           const float line = _car.route.LineAt(hazard.place.Center().z, x);
           return distance > -_car.Length() && distance < CheckedLength && IsInLane(hazard, line);
         });
}

bool Driver::ComesToClosedLane() {
  const bool stillWaits = _hasMetClosedLane && _safeSpeed < _car.route.FreeSpeed();
  return _hasMetClosedLane = stillWaits || IsLaneClosed(_car.route.Line());
}

/// Brakes for a closing barrier or another hazard. A driver who can no longer stop drives on.
void Driver::BrakeForHazard(const RoadHazards::Blocked& hazard) {
  // A driver who cannot stop this many metres before the hazard drives on.
  constexpr float LeastGap = 1;
  const CarRoute& route = _car.route;
  if (!IsInLane(hazard, _car.CarPosition().x)) return;
  const bool isForward = route.MoveDirection() == Direction::Forward;
  const float distance = DistanceTo(hazard);
  const float toStop = route.BrakingDistance(route.Speed(), 0);
  if (distance < LeastGap + toStop && route.Speed() > 1) return;
  if (distance > 0) SlowDownFor(distance, std::max(0.f, isForward ? hazard.speed : -hazard.speed));
}

void Driver::SlowDownFor(float distance, float itsSpeed) {
  const float room = std::max(0.f, distance - settings->keptDistance);
  _safeSpeed = std::min(_safeSpeed, _car.route.SpeedToSlowDown(room, itsSpeed));
}

/// Makes the car avoid an obstacle. If it is straight ahead, the car steers to the edge of the
/// road. If it is elsewhere, such as police behind the car, the car only moves aside within its
/// lane.
void Driver::ReactOnObstacle(Vector3 place, float reactionSpeed) {
  constexpr float LeastCare = 0.2f;
  constexpr float RoadEdgeX = 2.9f;  // m from the middle of the road to a car that has moved aside
  constexpr float BlockedWidth = 1.8f;  // an obstacle this far to the side still blocks the car, m
  if (!_car.IsCruising()) return;
  CarRoute& route = _car.route;
  const float care = std::max(LeastCare, 1 - reactionSpeed);
  const float line = route.Line();
  if (route.DistanceTo(place.z) > 0 && std::abs(_car.CarPosition().x - place.x) < BlockedWidth) {
    const float outward = engine::Sign(line) * engine::Sign(_car.transform.Right().x);
    _car.SteerAway(outward * settings->pullOverAngle * care, settings->swerveBrake);
  } else if (route.MoveDirection() == Direction::Forward && std::abs(line) < LaneWidth) {
    route.ChangeLine(engine::Lerp(line, engine::Sign(line) * RoadEdgeX, care));
  }
}

void Driver::ShowLaneChange() {
  constexpr float IndicatorDistance = 25;  // the indicator starts this far before a lane change, m
  constexpr float LeastShift = 0.5f;       // cars that move less to the side need no indicator, m
  const float shift =
      _car.route.ShiftAhead(IndicatorDistance) * engine::Sign(_car.transform.Right().x);
  const bool isChanging = std::abs(shift) > LeastShift;
  if (isChanging && !_isChangingLane)
    _car.Lights().Blink(shift > 0 ? CarSide::Right : CarSide::Left);
  _isChangingLane = isChanging;
}

// --- bikes

float Driver::TimeToPlayer() const {
  // A player who gains speed, for example after a crash, soon rides at least this fast, m/s.
  constexpr float UsualSpeed = 85;
  constexpr float StandingSpeed = 5;  // a slower player counts as standing still, m/s
  const float distance = _car.CarPosition().z - player->position.z;
  const bool isForward = _car.MoveDirection() == Direction::Forward;
  const float speed =
      player->speed > StandingSpeed ? std::max(player->speed, UsualSpeed) : player->speed;
  const float closingSpeed = speed + (isForward ? -_car.Speed() : _car.Speed());
  return player->isThere && distance > 0 && closingSpeed > 0 ? distance / closingSpeed : INFINITY;
}

void Driver::LeaveClosedLane(bool isNew) {
  constexpr float LeastTime = 2.8f, MostTime = 6;  // limits for the time until the player comes, s
  constexpr float LeastShift = 1.2f;               // cars that move less to the side do no harm, m
  constexpr float Margin = 10;                     // extra distance before the detour, m
  CarRoute& route = _car.route;
  const float time = TimeToPlayer();
  const LaneShift* detour = route.NextDetour();
  if (time > MostTime || !detour || !_car.IsCruising()) return;
  if (std::abs(detour->x - route.Line()) < LeastShift) return;
  const float one = route.DistanceTo(detour->from), other = route.DistanceTo(detour->to);
  const float begin = std::min(one, other), end = std::max(one, other);
  const float meeting = time * route.Speed();  // m from here to the place where the player passes
  const bool isInTheWay =
      meeting > begin - detour->changeover - Margin && meeting < end + detour->changeover;
  const bool isBeside = begin < -_car.Length() / 2 && end > _car.Length() / 2;
  if (isBeside || (isNew && isInTheWay))
    route.StayOn(detour->x);
  else if (isInTheWay && time > LeastTime && begin > detour->changeover)
    route.ChangeLine(detour->x);
}

bool Driver::React() {
  const float ahead = player->position.z - _car.CarPosition().z;  // m from the car to the player
  if (!player->isThere || _car.IsKilled() || _car.IsParked()) return false;
  if (_car.MoveDirection() == Direction::Forward) {
    ReactOnOvertake(ahead);
    return false;
  }
  const bool hadReacted = _hasReacted;
  ReactOnIncoming(*player, ahead, _hasReacted);
  return _hasReacted && !hadReacted;
}

void Driver::ReactOnRival(const BikeOnRoad& rival) {
  if (_car.MoveDirection() == Direction::Forward || _car.IsKilled() || _car.IsParked()) return;
  const Vector3 place = _car.CarPosition();
  const bool isHeadOn = std::abs(rival.position.x - place.x) < settings->sameLane;
  if (isHeadOn) ReactOnIncoming(rival, rival.position.z - place.z, _hasReactedOnRival);
}

void Driver::ReactOnOvertake(float ahead) {
  constexpr float HornDistance = 9;  // the driver honks at a player less than this far ahead, m
  const Vector3 place = _car.CarPosition();
  const float aside = place.x - player->position.x;
  if (std::abs(aside) < settings->nextLane && ahead > 0 && ahead < HornDistance)
    if (!std::exchange(_hasReacted, true)) Honk(settings->honkWhenPassed, 0.33f);
  // The driver swerves if the player passes close beside the car, but not if the player jumps over
  // it.
  const bool isSqueezed = std::abs(aside) < 3 && ahead > -2 && ahead < 3;
  const Range& angle = settings->swerveAngle;
  if (isSqueezed && _car.IsOnRails() && player->position.y - place.y < 1)
    _car.SteerAway(engine::Sign(aside) * engine::random::Range(angle.Min, angle.Max),
                   settings->swerveBrake);
}

bool Driver::IsOutside(const BikeOnRoad& bike) const {
  constexpr float LeastOffset = 0.2f;  // m
  const float x = _car.CarPosition().x;
  return (bike.position.x - x) * engine::Sign(x) > LeastOffset;
}

bool Driver::IsPassedOutside() const {
  constexpr float PlayerComes = 2.5f;  // the player's path must stay free for this time, s
  return TimeToPlayer() < PlayerComes && IsOutside(*player);
}

void Driver::ReactOnIncoming(const BikeOnRoad& bike, float ahead, bool& hasReacted) {
  const Vector3 place = _car.CarPosition();
  const float aside = std::abs(place.x - bike.position.x);
  if (aside > settings->nextLane || ahead > 1) return;
  const bool isHeadOn = aside < settings->sameLane;
  if (isHeadOn && !hasReacted && ahead > -settings->flashFrom) _car.Lights().FlashHeadlights();
  const bool isNear = ahead > -settings->honkFrom && ahead < 0;
  if (isNear && !std::exchange(hasReacted, true)) Honk(settings->honkHeadOn, 1);

  const float height = engine::Clamp(bike.position.y - place.y, 1, 3);
  const float reach = std::max(
      engine::Clamp(settings->reactionDistance * reactionCoefficient, 20, 80),
      bike.speed * engine::Clamp(settings->reactionPerSpeed * reactionCoefficient, 0.2f, 1));
  // Pulls over to the edge of the road to let a bike pass. Stays in the lane if the car would have
  // to cross another lane, or would get in the way of a bike.
  const bool hasLaneOutside = place.x - leftEdge > LaneWidth && place.x < 0;
  const bool isFreeOutside = !IsOutside(bike) && !IsPassedOutside();
  if (isHeadOn && !hasLaneOutside && isFreeOutside && _car.IsOnRails() && ahead < 0 &&
      -ahead < reach * height)
    BeginForceParking(place.x > 0 ? CarSide::Left : CarSide::Right);
}

void Driver::BeginForceParking(CarSide side) {
  if (_car.IsParked()) return;
  _hasPulledOver = true;
  _car.Lights().Blink(side);
  _car.SteerAway(settings->pullOverAngle * static_cast<float>(side), settings->parkingBrake);
}

/// Steers to a point on the edge of the road ahead. The point is never far to the side. So the car
/// turns by about 11 degrees at most, and does not end up across the road. Keeps straight on while
/// the player passes on that side.
float Driver::AngleToEdge() const {
  constexpr float DistanceAhead = 5, MostAside = 1;  // from the car to the point, m
  constexpr float Eagerness = 3;     // degrees of steering for each degree that the car must turn
  constexpr float Foresight = 0.1f;  // the driver ends the turn this long before its goal, s
  const float x = _car.CarPosition().x, half = _car.HalfWidth();
  const float edge = IsPassedOutside() ? x : x < 0 ? leftEdge + half : LaneWidth - half;
  const Vector3 forward = _car.transform.Forward(), right = _car.transform.Right();
  const Vector3 point{engine::Clamp(edge - x, -MostAside, MostAside), 0,
                      DistanceAhead * engine::Sign(forward.z)};
  const float angle = std::atan2(glm::dot(point, right), glm::dot(point, forward)) -
                      Foresight * _car.body->angularVelocity.y;
  return engine::Clamp(Eagerness * angle * engine::RadiansToDegrees, -settings->pullOverAngle,
                       settings->pullOverAngle);
}

void Driver::Honk(float chance, float durationFactor) {
  if (horns && engine::looks::Value() <= chance) horns->Honk(_car, durationFactor);
}

}  // namespace game
