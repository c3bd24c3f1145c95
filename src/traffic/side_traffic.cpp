#include "traffic/side_traffic.h"

#include <algorithm>

#include "road/lanes.h"
#include "road/level_road_service.h"
#include "traffic/car_enemy_spawner.h"
#include "traffic/car_enemy_triggers.h"
#include "traffic/road_traffic_service.h"

namespace game {

using engine::Vector3;

void SideTraffic::Constructor(const LevelRoadService& road, const RoadTrafficService& riders) {
  _road = &road;
  _riders = &riders;
}

void SideTraffic::Begin(const ScriptableAccident& level) {
  _triggers = world.Find<CarEnemyTriggers>();
  _street.way = nullptr;  // the path belonged to the last level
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
  FillBoxes();
  FillSlipRoads();
  FillStreet();
}

void SideTraffic::ClearWay() const {
  const BikeOnRoad& player = spawner->Player();
  if (!_triggers || !player.isThere) return;
  for (const auto& car : spawner->ActiveUnits())
    if (_triggers->ClearsAway(*car, player.position.z)) car->Leave();
}

/// Puts the first cars into parking boxes before the player can see them.
void SideTraffic::FillBoxes() {
  constexpr float Nearest = 300, Farthest = 500;  // metres ahead of the player
  const BikeOnRoad& player = spawner->Player();
  if (!_triggers || !player.isThere) return;
  for (const ParkingPlace& parking :
       _triggers->TakeFirstPlaces(player.position.z + Nearest, player.position.z + Farthest))
    CreateParkedCar(parking).Forget();
}

/// Puts two cars on a slip road that comes from a bridge. In a side street one car waits, and
/// others may follow.
void SideTraffic::FillSlipRoads() {
  constexpr float Places[] = {105, 65};  // metres along the slip road
  constexpr float First = 14;            // m from the first waiting car to the line
  const BikeOnRoad& player = spawner->Player();
  if (!_triggers || !player.isThere) return;
  const SlipRoad* slipRoad = _triggers->TakeWayIn(player.position.z);
  if (!slipRoad || !spawner->MayAppear({0, slipRoad->height, slipRoad->overpass})) return;
  if (slipRoad->line > 0) {
    _street = {slipRoad, 1, {.spawnProbability = slipRoad->spawnProbability}};
    CreateJoiningCar(slipRoad, slipRoad->line - First, 0).Forget();
    return;
  }
  for (const float place : Places) CreateJoiningCar(slipRoad, place, 0).Forget();
}

/// Adds cars at the far end of the side street. Stops when the player is close enough to see new
/// cars appear.
void SideTraffic::FillStreet() {
  constexpr int Room = 4;  // most cars in the side street
  // `End`: m along the street. `SeesIn`: m before the street. `Gap`: m between cars.
  constexpr float End = 2, SeesIn = 80, Gap = 12;
  const BikeOnRoad& player = spawner->Player();
  if (!_street.way) return;
  if (!_triggers || !player.isThere || _street.cars == Room ||
      _street.way->overpass - player.position.z < SeesIn) {
    _street.way = nullptr;
    return;
  }
  const Vector3 end = _street.way->path.PointAtDistance(End);
  const bool isFree = std::ranges::none_of(spawner->ActiveUnits(), [&](const auto& car) {
    return engine::Distance(car->CarPosition(), end) < Gap;
  });
  if (_street.timer.TrySpawn() && isFree)
    CreateJoiningCar(_street.way, End, _street.cars++).Forget();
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

/// Lets a car join when no car is near in the right lane and no bike will arrive soon. Also waits
/// if another car would be beside the joining car when the bike arrives, because the bike could not
/// pass both.
void SideTraffic::LetIn(CarEnemy& joining) const {
  // `Ahead`, `Beside`: m to other cars. `BikeComes`: m to a bike that arrives too soon.
  constexpr float Ahead = 30, BikeComes = 220, Beside = 35;
  constexpr float ToSeeHim = 2.5f;  // least time until a fast bike arrives, s
  // Least speed assumed for the player, m/s; a race soon gets this fast.
  constexpr float Hurry = 85;
  constexpr float RightLane = -0.5f;  // x where the right lane begins, with some room
  const BikeOnRoad& player = spawner->Player();
  const float behind = joining.route.IsTurningIn() ? 130 : 45;
  const float bike = joining.CarPosition().z - player.position.z;
  const bool isBikeInWay =
      player.isThere && bike > -Ahead && bike < std::max(BikeComes, ToSeeHim * player.speed);
  const bool isFirst = std::ranges::none_of(spawner->ActiveUnits(), [&](const auto& car) {
    return joining.route.WaitsBehind(car->route);
  });
  const float lost =
      joining.route.WayLostToJoin(std::max(0.f, bike) / std::max(player.speed, Hurry));
  joining.route.SetRoomToJoin(_triggers && !isBikeInWay && isFirst &&
                              std::ranges::none_of(spawner->ActiveUnits(), [&](const auto& car) {
                                const Vector3 place = car->CarPosition();
                                const float way = joining.route.DistanceTo(place.z);
                                if (place.x > RightLane)
                                  return place.x < LaneWidth && way > -behind && way < Ahead;
                                return place.x > -LaneWidth &&
                                       car->MoveDirection() == joining.MoveDirection() &&
                                       std::abs(way + lost) < Beside;
                              }));
}

}  // namespace game
