#include "traffic/side_traffic.h"

#include <algorithm>

#include "road/lanes.h"
#include "road/level_road_service.h"
#include "traffic/car_enemy_spawner.h"
#include "traffic/car_enemy_triggers.h"
#include "traffic/road_traffic.h"

namespace game {

using engine::Vector3;

void SideTraffic::Constructor(const LevelRoadService& road, const RoadTrafficService& riders) {
  _road = &road;
  _riders = &riders;
}

void SideTraffic::Begin(const ScriptableAccident& level) {
  _triggers = world.Find<CarEnemyTriggers>();
  _street.slipRoad = nullptr;  // forgets the side street of the previous level
  if (!_triggers) return;
  _triggers->Orient(level);
  _triggers->Revert();
}

void SideTraffic::Revert() {
  if (_triggers) _triggers->Revert();
}

std::vector<LaneShift> SideTraffic::Shifts() const {
  return _triggers ? _triggers->Shifts() : std::vector<LaneShift>();
}

void SideTraffic::Guide(CarEnemy& car) const {
  if (_triggers) _triggers->LetLeaveRoad(car);
  if (car.route.IsJoining()) LetIn(car);
}

void SideTraffic::Fill() {
  FillParkingAreas();
  FillSlipRoads();
  FillStreet();
}

void SideTraffic::ClearWay() const {
  const BikeOnRoad& player = spawner->Player();
  if (!_triggers || !player.isThere) return;
  for (const auto& car : spawner->ActiveUnits())
    if (_triggers->ClearsAway(*car, player.position.z)) car->Leave();
}

/// Puts the first cars into parking areas before the player can see them.
void SideTraffic::FillParkingAreas() {
  constexpr float Nearest = 300, Farthest = 500;  // fills areas this far ahead of the player, m
  const BikeOnRoad& player = spawner->Player();
  if (!_triggers || !player.isThere) return;
  for (const ParkingPlace& parking :
       _triggers->TakeFirstPlaces(player.position.z + Nearest, player.position.z + Farthest))
    CreateParkedCar(parking).Forget();
}

/// Adds cars that will join the main road: two on a slip road from an overpass, or one in a side
/// street. FillStreet adds more cars to the street.
void SideTraffic::FillSlipRoads() {
  constexpr float Places[] = {105, 65};  // where the two cars start, m along the slip road
  constexpr float StartBeforeLine = 14;  // m from a car in a side street to its stop line
  const BikeOnRoad& player = spawner->Player();
  if (!_triggers || !player.isThere) return;
  const SlipRoad* slipRoad = _triggers->TakeWayIn(player.position.z);
  if (!slipRoad || !spawner->MayAppear({0, slipRoad->height, slipRoad->overpass})) return;
  if (slipRoad->line > 0) {
    _street = {slipRoad, 1, {.spawnProbability = slipRoad->spawnProbability}};
    CreateJoiningCar(slipRoad, slipRoad->line - StartBeforeLine, 0).Forget();
    return;
  }
  for (const float place : Places) CreateJoiningCar(slipRoad, place, 0).Forget();
}

/// Adds cars at the far end of the side street. Stops when the player is close enough to see new
/// cars appear.
void SideTraffic::FillStreet() {
  constexpr int MostCars = 4;          // most cars in the side street
  constexpr float StartDistance = 2;   // new cars start this far from the far end of the street, m
  constexpr float SightDistance = 80;  // a player this close to the street can see into it, m
  constexpr float Gap = 12;            // room that a new car needs in the side street, m
  const BikeOnRoad& player = spawner->Player();
  if (!_street.slipRoad) return;
  if (!_triggers || !player.isThere || _street.cars == MostCars ||
      _street.slipRoad->overpass - player.position.z < SightDistance) {
    _street.slipRoad = nullptr;
    return;
  }
  const Vector3 end = _street.slipRoad->path.PointAtDistance(StartDistance);
  const bool isFree = std::ranges::none_of(spawner->ActiveUnits(), [&](const auto& car) {
    return engine::Distance(car->CarPosition(), end) < Gap;
  });
  if (_street.timer.TrySpawn() && isFree)
    CreateJoiningCar(_street.slipRoad, StartDistance, _street.cars++).Forget();
}

engine::Task<> SideTraffic::CreateParkedCar(ParkingPlace parking) {
  const Vector3 onRoad(parking.place.x, _road->PointOnDistance(parking.place.z).y, parking.place.z);
  if (const auto car = co_await spawner->CreateSmallCar(onRoad, _triggers->DriversDirection(), 0))
    car->StandAt(parking);
}

engine::Task<> SideTraffic::CreateJoiningCar(const SlipRoad* slipRoad, float distance,
                                             int waiting) {
  const Vector3 place = slipRoad->path.PointAtDistance(distance);
  const Direction direction = _triggers->DriversDirection();
  const float speed = direction == Direction::Forward ? _riders->speed : _riders->speedOpposite;
  if (const auto car = co_await spawner->CreateSmallCar(place, direction, speed))
    car->JoinFrom(*slipRoad, distance, waiting);
}

/// Lets a waiting car join the road when no car is near in the right lane and no bike will arrive
/// soon. A bike must never meet two cars side by side, because it could not pass them.
void SideTraffic::LetIn(CarEnemy& joining) const {
  constexpr float FreeAhead = 30;  // the lane must be free this far ahead of the joining car, m
  constexpr float LeastBikeTime = 3.5f;   // no bike may arrive sooner than this, s
  constexpr float BesideDistance = 35;    // cars this close count as beside the joining car, m
  constexpr float LeastPlayerSpeed = 85;  // a slower player counts as this fast, m/s
  constexpr float RightLaneEdge = -0.5f;  // cars with a greater x are in the right lane
  const BikeOnRoad& player = spawner->Player();
  const float freeBehind = joining.route.IsTurningIn() ? 130 : 45;
  const float bikeDistance = joining.CarPosition().z - player.position.z;
  const float bikeTime = bikeDistance / std::max(player.speed, LeastPlayerSpeed);
  const bool isBikeInWay = player.isThere && bikeDistance > -FreeAhead && bikeTime < LeastBikeTime;
  const bool isFirst = std::ranges::none_of(spawner->ActiveUnits(), [&](const auto& car) {
    return joining.route.WaitsBehind(car->route);
  });
  const float lostDistance = joining.route.WayLostToJoin(std::max(0.f, bikeTime));
  joining.route.SetRoomToJoin(_triggers && !isBikeInWay && isFirst &&
                              std::ranges::none_of(spawner->ActiveUnits(), [&](const auto& car) {
                                const Vector3 place = car->CarPosition();
                                const float distance = joining.route.DistanceTo(place.z);
                                if (place.x > RightLaneEdge)
                                  return place.x < LaneWidth && distance > -freeBehind &&
                                         distance < FreeAhead;
                                return place.x > -LaneWidth &&
                                       car->MoveDirection() == joining.MoveDirection() &&
                                       std::abs(distance + lostDistance) < BesideDistance;
                              }));
}

}  // namespace game
