#include "bike/gap_finder.h"

#include "bike/car_steer.h"
#include "traffic/road_traffic.h"

namespace game {

using engine::Clamp;
using engine::MoveTowards;
using engine::Vector3;

float GapFinder::Find(float wanted, float last, const std::function<float(float x)>& price) const {
  // A place that stays free of cars for this many seconds is good enough.
  constexpr float EnoughFreeTime = 1.4f;
  constexpr float PlaceSpacing = 0.25f;  // distance between two places that are tried, m
  // A place 1 m farther to the side must stay free for this many seconds longer.
  constexpr float CostPerMetre = 0.03f;
  // The rider may go this many metres beyond the middle of the outermost lanes.
  constexpr float RoomBeyondLane = 1.15f;
  if (FreeTime(wanted) >= EnoughFreeTime) return wanted;
  float best = wanted, bestWorth = -1;
  for (float x = CarSteer::LaneCentre(_bike.steer->lineCount - 1) - RoomBeyondLane;
       x < CarSteer::LaneCentre(0) + RoomBeyondLane; x += PlaceSpacing) {
    const float worth = std::min(FreeTime(x), EnoughFreeTime) - CostPerMetre * std::abs(x - last) -
                        (price ? price(x) : 0);
    if (worth <= bestWorth) continue;
    bestWorth = worth;
    best = x;
  }
  return best;
}

float GapFinder::FreeTime(float x) const {
  // Size of the bike with some room to spare, m.
  constexpr float HalfWidth = 0.5f, HalfLength = 1.2f;
  constexpr float ReactionTime = 0.1f;     // s
  constexpr float LongestPrediction = 10;  // predicts where cars will be for this many seconds
  const Vector3 own = _bike.transform.Position();
  const float sideways = Clamp(0.12f * _bike.speed, 3, 11);  // speed of the bike to the side, m/s
  const auto xAt = [&](float time) {
    return MoveTowards(own.x, x, sideways * std::max(0.f, time - ReactionTime));
  };
  float freeTime = LongestPrediction;
  for (const CarOnRoad& car : _traffic.cars) {
    const float distanceToRear = car.rear - own.z - HalfLength;
    const float distanceToFront = car.rear + car.length - own.z + HalfLength;
    const float closingSpeed = std::max(_bike.speed - car.speed, 1.f);
    if (car.isRamp || distanceToFront < 0 || distanceToRear > closingSpeed * freeTime) continue;
    const float secondsToCar = std::max(0.f, distanceToRear / closingSpeed);
    const float firstX = xAt(secondsToCar), lastX = xAt(distanceToFront / closingSpeed);
    const float touchingDistance = car.halfWidth + HalfWidth;
    if (std::min(firstX, lastX) - touchingDistance < car.position.x &&
        car.position.x < std::max(firstX, lastX) + touchingDistance)
      freeTime = secondsToCar;
  }
  return freeTime;
}

}  // namespace game
