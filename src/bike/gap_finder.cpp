#include "bike/gap_finder.h"

#include "bike/car_steer.h"
#include "traffic/road_traffic.h"

namespace game {

using engine::Clamp;
using engine::MoveTowards;
using engine::Vector3;

float GapFinder::Find(float wanted, float last, const std::function<float(float x)>& price) const {
  // A place that stays free of cars for this many seconds is good enough.
  constexpr float Foresight = 1.4f;
  constexpr float PlaceWidth = 0.25f;  // distance between two places that are tried, m
  // Each metre to the side makes a place worse by this many seconds of free road.
  constexpr float Effort = 0.03f;
  // The rider may go this many metres beyond the middle of the outermost lanes.
  constexpr float FromBorder = 1.15f;
  if (FreeTime(wanted) >= Foresight) return wanted;
  float best = wanted, most = -1;
  for (float x = CarSteer::LaneCentre(_bike.steer->lineCount - 1) - FromBorder;
       x < CarSteer::LaneCentre(0) + FromBorder; x += PlaceWidth) {
    const float worth =
        std::min(FreeTime(x), Foresight) - Effort * std::abs(x - last) - (price ? price(x) : 0);
    if (worth <= most) continue;
    most = worth;
    best = x;
  }
  return best;
}

float GapFinder::FreeTime(float x) const {
  // Size of the bike with some room to spare, m.
  constexpr float HalfWidth = 0.5f, HalfLength = 1.2f;
  constexpr float Reaction = 0.1f;  // seconds until the bike reacts
  constexpr float Long = 10;        // longest time for which cars are predicted, s
  const Vector3 own = _bike.transform.Position();
  const float sideways = Clamp(0.12f * _bike.speed, 3, 11);  // speed of the bike to the side, m/s
  const auto at = [&](float time) {
    return MoveTowards(own.x, x, sideways * std::max(0.f, time - Reaction));
  };
  float free = Long;
  for (const CarOnRoad& car : _traffic.CarsOnRoad()) {
    const float from = car.rear - own.z - HalfLength;
    const float to = car.rear + car.length - own.z + HalfLength;
    const float closing = std::max(_bike.speed - car.speed, 1.f);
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
