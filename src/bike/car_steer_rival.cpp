// How a rival gets through the traffic. The rules of lanes say where he would like to ride; where
// that ends in a car, he looks for the place across the road that stays free for longest.
#include "bike/car_steer.h"

namespace game {

using engine::Clamp;
using engine::Clamp01;
using engine::MoveTowards;
using engine::Vector3;

/// Where the rules of lanes lead him.
float CarSteer::LaneX() const {
  if (_isKeepLine) return _keptPosition;
  float x = lane_target + lane_offset + habit + _destabilizingOffset;
  const auto player = control->PlayerBike();
  if (player && _currentLane == _playerLane) {  // beside the player, not in him
    const Vector3 own = transform.Position(), other = player->transform.Position();
    x += Clamp01(1 - 0.05f * std::abs(other.z - own.z)) * engine::Sign(own.x - other.x);
  }
  return x;
}

float CarSteer::WayThrough(float wanted) {
  constexpr float Foresight = 1.4f;    // s
  constexpr float PlaceWidth = 0.25f;  // m
  constexpr float Effort = 0.03f;      // s that a metre to the side has to win
  constexpr float FromBorder = 1.15f;  // m from the middle of the outer lanes
  if (FreeTime(wanted) >= Foresight) return _wayThrough = wanted;
  float best = wanted, most = -1;
  for (float x = LaneCentre(lineCount - 1) - FromBorder; x < LaneCentre(0) + FromBorder;
       x += PlaceWidth) {
    const float worth =
        std::min(FreeTime(x), Foresight) - Effort * std::abs(x - _wayThrough) - Crowding(x);
    if (worth <= most) continue;
    most = worth;
    best = x;
  }
  return _wayThrough = best;
}

/// What a place costs that another bike has, or that lies behind it: in s, as above.
float CarSteer::Crowding(float x) const {
  constexpr float Room = 1.2f;   // m from bike to bike
  constexpr float Price = 0.7f;  // s
  const float own = transform.Position().x;
  float crowding = 0;
  for (const float other : Neighbours) {
    const float beyond = engine::Sign(own - other) * (other - x);  // m past him
    crowding += Price * Clamp(1 + beyond / Room, 0, 1);
  }
  return crowding;
}

/// How long he meets nothing on his way over to x and there, s.
float CarSteer::FreeTime(float x) const {
  constexpr float HalfWidth = 0.5f, HalfLength = 1.2f;  // m, with some air
  constexpr float Reaction = 0.1f;                      // s until the bike follows
  constexpr float Long = 10;                            // s
  const Vector3 own = transform.Position();
  const float sideways = Clamp(0.12f * control->speed, 3, 11);  // m/s
  const auto at = [&](float time) {
    return MoveTowards(own.x, x, sideways * std::max(0.f, time - Reaction));
  };
  float free = Long;
  for (const CarOnRoad& car : _traffic->CarsOnRoad()) {
    const float from = car.rear - own.z - HalfLength;
    const float to = car.rear + car.length - own.z + HalfLength;
    const float closing = std::max(control->speed - car.speed, 1.f);
    if (car.isRamp || to < 0 || from > closing * free) continue;
    const float meets = std::max(0.f, from / closing);
    const float first = at(meets), last = at(to / closing), reach = car.halfWidth + HalfWidth;
    if (std::min(first, last) - reach < car.position.x &&
        car.position.x < std::max(first, last) + reach)
      free = meets;
  }
  return free;
}

}  // namespace game
