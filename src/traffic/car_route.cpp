/*
 * Turns a car's situation into one speed for each physics step and lets a RoadFollower carry it
 * along its path. Begin must succeed first, because it clears the old state and puts the follower
 * on the road. ParkAt, TakeSlipRoad and JoinFrom then give the follower another path and store the
 * parking place or slip road from which the speed limits are derived. Drive obeys the lowest
 * limit.
 */
#include "traffic/car_route.h"

#include <algorithm>

#include "engine/scene/time.h"
#include "engine/scene/transform.h"
#include "road/lanes.h"
#include "road/slip_road.h"

namespace game {

using engine::Time;
using engine::Vector3;

namespace {
constexpr float CornerSpeed = 10;  // speed on slip roads and in side streets, m/s
}

// --- along the road

bool CarRoute::Begin(const LevelRoadService& road, Vector3 position, Direction direction,
                     float speed, Axles axles) {
  // The old state is cleared before the road is looked up, so a reused car keeps no parking place
  // or slip road even if this returns false.
  _direction = direction;
  _freeSpeed = _speed = speed;
  _isParked = _isBraking = false;
  _parkingPlace.reset();
  _slipRoad = nullptr;
  _isJoining = _hasRoomToJoin = _hasJoined = false;
  const auto rails = RoadFollower::At(road, position, direction == Direction::Backward, axles);
  _isOnRails = rails.has_value();
  if (!rails) return false;
  _rails = *rails;
  const bool isOnPlayersHalf = std::abs(position.x) < LaneWidth;
  if (isOnPlayersHalf && direction == detoured) _rails.detours = detours;
  return true;
}

bool CarRoute::Drive(float safeSpeed) {
  // A parking or slip road limit that does not apply equals the free speed. With a safe speed of
  // 22, a parking limit of 6 and a free speed of 25, the car aims at 6 m/s.
  const float allowed = std::min({safeSpeed, SpeedToPark(), SpeedOnSlipRoad()});
  _isBraking = allowed < _speed;
  const float most = _isBraking ? settings->braking : settings->acceleration;
  _speed = engine::MoveTowards(_speed, allowed, most * Time::PhysicsStep);
  const bool goesOn = _rails.Advance(_speed * Time::PhysicsStep);
  // Once the follower is off the branch, the car has joined. Forgetting the slip road lifts its
  // speed limit.
  if (_isJoining && !_rails.IsOnBranch()) {
    _isJoining = false;
    _slipRoad = nullptr;
  }
  return goesOn;
}

bool CarRoute::MoveBack(float distance) {
  // The parking place is a world z. Without this step, DistanceTo would measure to a place on the
  // old lap.
  if (_parkingPlace) *_parkingPlace -= distance;
  return !_isOnRails || _rails.MoveBack(distance);
}

float CarRoute::DistanceTo(float z) const {
  const float own = _car.Position().z;
  return _direction == Direction::Forward ? z - own : own - z;
}

float CarRoute::LineAt(float z, float x) const {
  if (detours && _direction == detoured && std::abs(x) < LaneWidth)
    for (const LaneShift& shift : *detours) x = shift.LineAt(z, x);
  return x;
}

// Compares the far ends of the detours, so one that the car is already passing still counts. The
// result points into the shared list and must not be kept when that list changes.
const LaneShift* CarRoute::NextDetour() const {
  if (!_rails.detours) return nullptr;
  const LaneShift* next = nullptr;
  const auto end = [this](const LaneShift& detour) {
    return DistanceTo(_direction == Direction::Forward ? detour.to : detour.from);
  };
  for (const LaneShift& detour : *_rails.detours)
    if (!detour.isBeside && end(detour) > 0 && (!next || end(detour) < end(*next))) next = &detour;
  return next;
}

// --- into a parking place

void CarRoute::ParkAt(const ParkingPlace& parking) {
  const Vector3 place = parking.place;
  _isParked = true;
  _parkingPlace = place.z;
  if (parking.isInLane) {
    _rails.detours = nullptr;  // the detours would lead this car past its parking place
    return;
  }
  const bool isOncoming = _direction == Direction::Backward;
  // Oncoming cars arrive from a higher z. For a place at z = 100 with 6 m of straight path, the
  // shift gets z = 94, or 106 for an oncoming car.
  const float straight = isOncoming ? -parking.straight : parking.straight;
  _rails.ownShift = LaneShift::Beyond(place.z - straight, isOncoming, place.x,
                                      parking.Beginning(Line()) - parking.straight);
  _rails.ownShift->height = place.y;
}

float CarRoute::SpeedToPark() const {
  constexpr float CrawlSpeed = 0.4f;  // a parking car stops when it is slower than this, m/s
  if (!_parkingPlace) return _freeSpeed;
  const float room = std::max(0.f, DistanceTo(*_parkingPlace));
  // Follows from v² = 2ad: 9 m of room at a braking of 2 m/s² allows 6 m/s.
  const float speed = std::sqrt(2 * settings->brakingToPark * room);
  return speed < CrawlSpeed ? 0 : speed;
}

bool CarRoute::IsOnDeck() const {
  constexpr float LeastDeckHeight = 0.3f;  // a car this far above the road is on a deck, m
  return _parkingPlace && _rails.Height() > LeastDeckHeight;
}

// --- over a slip road

void CarRoute::TakeSlipRoad(const SlipRoad& slipRoad) {
  _slipRoad = &slipRoad;
  _rails.Branch(slipRoad.path);
}

void CarRoute::JoinFrom(const SlipRoad& slipRoad, float distance, int waiting) {
  constexpr float CarLength = 8;  // m from one waiting car to the next
  _slipRoad = &slipRoad;
  _isJoining = _hasJoined = true;
  _rails.detours = detours;
  _rails.JoinFrom(slipRoad.path, distance);
  // With the line at 30 m and two cars waiting ahead, this car waits at 14 m.
  _waitsAt = slipRoad.line - CarLength * static_cast<float>(waiting);
  if (IsTurningIn()) _speed = SpeedOnSlipRoad();
}

bool CarRoute::IsTurningIn() const {
  return _isJoining && _slipRoad->line > 0;
}

bool CarRoute::WaitsBehind(const CarRoute& other) const {
  constexpr float LeavingDistance = 15;  // a car has left the street when it has driven this far, m
  // A larger `_waitsAt` is nearer to the main road, so that car goes first.
  return IsTurningIn() && other._isJoining && other._slipRoad == _slipRoad &&
         other._waitsAt > _waitsAt && other._rails.Distance() < other._waitsAt + LeavingDistance;
}

float CarRoute::WayLostToJoin(float seconds) const {
  const bool isSlow = IsTurningIn();
  // How much slower this car is than the cars on the road, m/s.
  const float slower = _freeSpeed - (isSlow ? CornerSpeed : _speed);
  const float corner = isSlow ? (_slipRoad->path.Length() - _rails.Distance()) / CornerSpeed : 0;
  const float inCorner = std::min(seconds, corner);
  const float gaining = std::min(seconds - inCorner, slower / settings->acceleration);
  // Sums the lost speed over the corner and the acceleration after it. At 15 m/s slower, 2 s in
  // the corner, 3 m/s² and 10 s in all, gaining takes 5 s and the loss is 15 * 7 - 3 * 25 / 2 =
  // 67.5 m.
  return slower * (inCorner + gaining) - settings->acceleration * gaining * gaining / 2;
}

float CarRoute::SpeedOnSlipRoad() const {
  constexpr float CornerToOverpass = 14;  // m
  constexpr float GentleBraking = 1.5f;   // how hard a car brakes before a corner, m/s²
  if (!_slipRoad) return _freeSpeed;
  if (_slipRoad->line > 0) {
    const float room = _waitsAt - _rails.Distance();
    // A car past its waiting place drives on even if the room is gone, so it does not stop halfway
    // into the road.
    if (room < 0 || _hasRoomToJoin) return CornerSpeed;
    const float speed = std::sqrt(2 * settings->brakingToPark * room);
    return speed < 1 ? 0 : std::min(speed, CornerSpeed);
  }
  const float behind = _slipRoad->Past(_car.Position().z);
  if (_isJoining) {
    constexpr float StopLine = 128;  // a joining car waits this far past the overpass, m
    if (behind < CornerToOverpass) return CornerSpeed;
    if (_hasRoomToJoin || behind > StopLine) return _freeSpeed;
    // Aims 1 m short of the stop line, because a car beyond the line counts as joining and no
    // longer waits.
    const float speed =
        std::sqrt(2 * settings->brakingToPark * std::max(0.f, StopLine - 1 - behind));
    return speed < 1 ? 0 : std::min(speed, _freeSpeed);
  }
  const float room = std::max(0.f, -behind - CornerToOverpass);
  // A leaving car slows toward the corner: with 100 m of room it may drive sqrt(100 + 300) = 20
  // m/s.
  return std::sqrt(CornerSpeed * CornerSpeed + 2 * GentleBraking * room);
}

}  // namespace game
