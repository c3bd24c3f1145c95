#include "traffic/car_enemy_spawner.h"

#include <algorithm>

#include "content/game_factory.h"
#include "data/firebase_parameters.h"
#include "data/game_static_data.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "engine/log.h"
#include "race/race.h"
#include "road/lanes.h"
#include "road/layers.h"
#include "road/level_road_service.h"
#include "road/road_things.h"
#include "road/world_loop.h"
#include "traffic/car_information.h"
#include "traffic/car_line_switcher.h"
#include "traffic/closed_lanes.h"
#include "traffic/distant_lights.h"
#include "traffic/level_activities.h"
#include "traffic/passing_cars.h"
#include "traffic/road_traffic.h"
#include "traffic/side_traffic.h"
#include "traffic/traffic_settings_applicator.h"

namespace game {

using engine::Vector3;

namespace {

constexpr float RemovedBehind = 12;   // cars this far behind the player may be removed, m
constexpr float RemovedAhead = 1200;  // cars this far ahead of the player are removed, m

/// Returns the distance before the finish at which no more cars may appear, m. After the finish
/// nobody steers the bikes, so the road must be free. Faster cars need more distance.
float DistanceBeforeFinish(float speed) {
  constexpr float AppearDistance = 380;  // cars appear up to this far ahead of the player, m
  constexpr float PlayerSpeed = 85;      // players are usually faster than this, m/s
  speed = std::min(speed, PlayerSpeed / 2);
  return speed * AppearDistance / (PlayerSpeed - speed);
}

}  // namespace

void CarEnemySpawner::Constructor(GameFactory& factory, Race& race, StaticDataService& staticData,
                                  LevelRoadService& road, RoadTrafficService& riders,
                                  RoadHazards& hazards, WorldLoop& loop,
                                  legacy::FirebaseParameters& parameters) {
  _parameters = &parameters;
  _factory = &factory;
  _race = &race;
  _staticData = &staticData;
  _road = &road;
  _riders = &riders;
  _hazards = &hazards;
  loop.Moved.Add(this, &CarEnemySpawner::MoveBack);
}

void CarEnemySpawner::Begin(const ScriptableAccident& level) {
  sideTraffic->Begin(level);
  constexpr float EmptyRoadLength = 250;  // no cars appear this far beyond the finish, m
  const float gate = level.FinishDistance();
  const float beforeGate = DistanceBeforeFinish(level.NewTrafficSettings.ForwardTrafficSpeed);
  _positionValidator.NotAllowableZones = TrafficSettingsApplicator(level).ZonesWithoutCars();
  _positionValidator.NotAllowableZones.push_back({gate - beforeGate, gate + EmptyRoadLength});
  constexpr float FlightLength = 250;  // how far a car with a ramp can throw a bike, m
  _lastRamp = gate - beforeGate - FlightLength;
  _roadsZones = {};
  if (const auto things = world.Find<RoadThings>())
    for (const NotAllowableZone& zone : things->road->ZonesWithoutCars())
      _roadsZones.NotAllowableZones.push_back({zone.At, zone.At + zone.Length, zone.Across});
  pool->Begin(level.SpecialTraffic.empty()
                  ? CarCatalogue()
                  : CarCatalogue(_staticData->ForTrafficAsset(level.SpecialTraffic)),
              [this, reaction = level.ReactionDistanceCoefficient,
               leftEdge = LeftEdge(level.LineCount)](CarEnemy& car) {
                car.driver.horns = horns;
                car.route.detours = &closedLanes->Detours();
                car.driver.player = &_player;
                car.driver.hazards = &_blocked;
                car.driver.reactionCoefficient = reaction;
                car.driver.leftEdge = leftEdge;
              });
  _detoured = level.TrafficType == TrafficType::Backward ? Direction::Backward : Direction::Forward;
  _hasInformation = _staticData->GameConfig().TrafficInfo == OptionActivityStatus::Both;
  if (distantLights) distantLights->SetTraffic(level.TrafficType, level.LineCount);
  if (passingCars) passingCars->SetTraffic(level.TrafficType, level.LineCount);
  _riders->Clear();
  _riders->writer = this;
  _riders->detours = &closedLanes->Detours();
  _speed = level.RightLineSpeed;
  _speedOpposite = level.LeftLineSpeed;
  SetSpeed(1);
  _riders->isHighway = level.Type == LevelType::Highway;
  _riders->isWrongWay = level.Type == LevelType::Opposite;
  // Where all cars come toward the player, no side is the player's own. Only on wrong-way levels of
  // the classic game, bikes still brake for the cars in the right lane.
  if (level.TrafficType != TrafficType::Backward)
    _riders->ownSideFrom = MiddleLine(level.TrafficType);
  else if (!_riders->isWrongWay)
    _riders->ownSideFrom = INFINITY;
  if (activities) activities->Begin(level);
}

void CarEnemySpawner::SetSpeed(float factor) {
  _riders->speed = _speed * factor;
  _riders->speedOpposite = _speedOpposite * factor;
}

void CarEnemySpawner::OnDestroyed() {
  for (const Car& car : _activeUnits)
    if (car) car->object.Destroy();
  // Clears the list of cars that riders see, but only if this spawner wrote it. After a restart,
  // the next spawner may already have written its own list.
  if (_riders && _riders->writer == this) _riders->Clear();
}

/// Moves all cars back when a new lap begins (see WorldLoop), and with them the zones where no new
/// car may appear. Cars then park and join the road at the same places again.
void CarEnemySpawner::MoveBack(float distance) {
  for (SpawnValidator::Zone& zone : _positionValidator.NotAllowableZones) {
    zone.from -= distance;
    zone.to -= distance;
  }
  _lastRamp -= distance;
  closedLanes->MoveBack(distance);
  for (const Car& car : _activeUnits) car->MoveBack(distance);
  if (activities) activities->MoveBack(distance);
  _player.position.z -= distance;
  sideTraffic->Revert();
}

void CarEnemySpawner::Remove(engine::FunctionRef<bool(const CarEnemy&)> test) {
  std::vector<Car> gone;
  for (const Car& car : _activeUnits)
    if (test(*car)) gone.push_back(car);
  if (gone.empty()) return;
  std::erase_if(_activeUnits, [&](const Car& car) { return std::ranges::count(gone, car) > 0; });
  for (const Car& car : gone) pool->PutBack(car);
}

// --- placing cars

bool CarEnemySpawner::IsValidPosition(Vector3 position) const {
  constexpr float RoadAhead = 20;  // m of road that must lie ahead of a new car
  if (!MayAppear(position) || IsRightBeforeHazard(position)) return false;
  if (!_road->HasRoad()) return true;
  for (const Car& car : _activeUnits)
    if (car->route.HasJoined() &&
        std::abs(car->CarPosition().z - position.z) < _parameters->CarsGapMinDist)
      return false;
  const auto& last = _road->PathCreators().back()->path;
  return position.z >= _road->Start().z &&
         position.z + RoadAhead < last.Vertex(last.VertexCount() - 1).z;
}

bool CarEnemySpawner::IsRightBeforeHazard(Vector3 place) const {
  constexpr float StoppingDistance = 50;  // m that a new car needs to stop before a hazard
  return std::ranges::any_of(_blocked, [&](const RoadHazards::Blocked& hazard) {
    const float distance = hazard.place.min.z - place.z;
    const float line = _riders->LineAt(hazard.place.min.z, place.x);
    return distance > 0 && distance < StoppingDistance && line > hazard.place.min.x &&
           line < hazard.place.max.x;
  });
}

engine::Task<CarEnemySpawner::Car> CarEnemySpawner::CreateCar(
    Vector3 position, Direction direction, float speed, int seed,
    std::vector<SwitchLineRule> switchLineRules) {
  const Car car = co_await pool->Take(seed);
  if (car->category == CarCategoryId::Ramp && position.z > _lastRamp) {
    pool->PutBack(car);
    co_return nullptr;
  }
  car->route.detoured = _detoured;
  if (!car->PutOnRoad(*_road, position, direction, speed)) {
    engine::log::Error("A car was to drive at {} m, but there is no road", position.z);
    pool->PutBack(car);
    co_return nullptr;
  }
  car->ChooseColor(seed);
  _activeUnits.push_back(car);
  car->object.SetActive(true);
  car->driver.LeaveClosedLane(true);
  car->body->Teleport(car->route.GetPose());
  car->Get<CarLineSwitcher>()->StartSwitch(std::move(switchLineRules));
  if (_hasInformation) ShowInformation(car, seed).Forget();
  co_return car;
}

engine::Task<> CarEnemySpawner::ShowInformation(Car car, int seed) {
  const int index = ++_placedCars;
  auto label = car->object.GetInChildren<CarInformation>();
  if (!label)
    label = (co_await _factory->Create("CarInfo", car->object, {}))->Get<CarInformation>();
  label->Initialize(index, seed);
}

// --- obstacles and small cars

engine::Task<> CarEnemySpawner::SpawnObstacles(std::vector<legacy::TrafficSettings> obstacles,
                                               float start, float finish) {
  constexpr float ClearedLength = 50;  // m before and past an obstacle that are cleared of cars
  std::vector<LaneShift> detours = sideTraffic->Shifts();
  if (const auto things = world.Find<RoadThings>())
    for (const auto& [from, to, line] : things->ClosedLanes())
      detours.push_back({.from = from, .to = to, .x = line});
  closedLanes->Begin(std::move(detours));
  for (const legacy::TrafficSettings& obstacle : obstacles) {
    const auto place = closedLanes->PlaceFor(obstacle, start, finish);
    if (!place) continue;
    RemoveCarAtPosition(*place + ClearedLength, *place - ClearedLength);
    co_await closedLanes->Close(obstacle, *place);
  }
}

void CarEnemySpawner::RemoveCarAtPosition(float frontEnd, float rearEnd) {
  Remove([&](const CarEnemy& car) {
    const float z = car.CarPosition().z;
    return z > rearEnd && z < frontEnd;
  });
}

engine::Task<CarEnemySpawner::Car> CarEnemySpawner::CreateSmallCar(Vector3 place,
                                                                   Direction direction,
                                                                   float speed) {
  constexpr int SeedsToTry = 30;
  const int first = static_cast<int>(place.z);
  for (int seed = first; seed < first + SeedsToTry; ++seed)
    if (pool->HasSmall(seed)) co_return co_await CreateCar(place, direction, speed, seed);
  co_return nullptr;
}

// --- driving

void CarEnemySpawner::OnPhysicsStep() {
  // Drivers know of hazards this far behind and ahead of the player, m.
  constexpr float Behind = 100, Ahead = 600;
  _blocked = _hazards->Between(_player.position.z - Behind, _player.position.z + Ahead);
  WatchRoad();
  for (const Car& car : _activeUnits) {
    sideTraffic->Guide(*car);
    car->Drive();
  }
  TellRiders();
}

/// Lets drivers check the road ahead if they are near the player or come to a closed lane. Each
/// driver checks it ten times a second.
void CarEnemySpawner::WatchRoad() {
  constexpr float Near = 150;  // drivers closer to the player than this always check the road, m
  constexpr size_t Steps = 5;  // each driver checks the road once in this many physics steps
  _watchStep = (_watchStep + 1) % Steps;
  for (size_t i = _watchStep; i < _activeUnits.size(); i += Steps) {
    CarEnemy& car = *_activeUnits[i];
    car.driver.LeaveClosedLane();
    const bool isNear = std::abs(car.CarPosition().z - _player.position.z) < Near;
    if (car.driver.ComesToClosedLane() || isNear) car.driver.LookAhead();
  }
}

/// Reports cars and obstacles to the riders. Leaves out wrecks and cars beside the road.
void CarEnemySpawner::TellRiders() {
  _riders->cars.clear();
  for (const RoadHazards::Blocked& hazard : _blocked) {
    const Vector3 size = hazard.place.Size();
    _riders->cars.push_back({.position = hazard.place.Center(),
                             .rear = hazard.place.min.z,
                             .length = size.z,
                             .halfWidth = size.x / 2,
                             .speed = hazard.speed});
  }
  for (const Car& car : _activeUnits) {
    const float x = car->CarPosition().x;
    if (car->IsKilled() || x >= LaneWidth || x < LeftEdge(LineCount::Four)) continue;
    const float sign = car->MoveDirection() == Direction::Forward ? 1.f : -1.f;
    _riders->cars.push_back({.position = car->CarPosition(),
                             .rear = car->CarBoundMinZ(),
                             .isRamp = car->IsRampCar(),
                             .length = car->Length(),
                             .halfWidth = car->HalfWidth(),
                             .speed = sign * car->Speed(),
                             .car = &*car});
  }
}

void CarEnemySpawner::SeePlayer() {
  constexpr float Fastest = 200;  // m/s; a greater speed means that the player was moved elsewhere
  const auto& player = _race->player;
  const BikeOnRoad before = std::exchange(_player, {});
  if (!player) return;
  _player = {player->transform.Position(), 0, true, player->layer != Layer::FallenBikes};
  if (!before.isThere || engine::Time::Delta() <= 0) return;
  const float speed = engine::Distance(_player.position, before.position) / engine::Time::Delta();
  _player.speed = speed < Fastest ? speed : 0;
}

void CarEnemySpawner::SeeRivals() {
  _rivals.clear();
  for (const auto& rival : _race->rivals)
    if (const auto body = rival ? rival->Get<engine::RigidBody>() : nullptr)
      _rivals.push_back({body->Position(), engine::Length(body->velocity), true});
}

void CarEnemySpawner::OnUpdate() {
  SeePlayer();
  SeeRivals();
  for (const Car& car : _activeUnits) {
    if (car->React()) PlayerIncoming();
    for (const BikeOnRoad& rival : _rivals) car->driver.ReactOnRival(rival);
  }
  sideTraffic->Fill();
  if (_player.isThere) RemoveBeyond(_player.position.z + RemovedAhead);
  sideTraffic->ClearWay();
  // Removes cars that the player has passed and no longer sees.
  Remove([&](const CarEnemy& car) {
    const bool isPassed =
        _player.isThere && car.CarPosition().z < _player.position.z - RemovedBehind;
    return car.IsGone() || (isPassed && !car.look->IsVisible());
  });
}

void CarEnemySpawner::DisableCarLineSwitch() {
  for (const Car& car : _activeUnits) car->Get<CarLineSwitcher>()->StopSwitch();
}

// --- after a revive

void CarEnemySpawner::RemoveBehindPlayer() {
  SeePlayer();
  Remove([&](const CarEnemy& car) { return car.CarPosition().z < _player.position.z; });
}

void CarEnemySpawner::RemoveNearPlayer(float distance) {
  constexpr float FreeOfParkedCars = 120;  // removes parked cars and road works this far ahead, m
  SeePlayer();
  closedLanes->Open(_player.position.z - distance, _player.position.z + FreeOfParkedCars);
  Remove([&](const CarEnemy& car) {
    const float ahead = car.CarPosition().z - _player.position.z;
    const bool standsInLane = car.IsParked() && std::abs(car.CarPosition().x) < LaneWidth;
    return std::abs(ahead) < distance || (standsInLane && ahead > 0 && ahead < FreeOfParkedCars);
  });
}

void CarEnemySpawner::ClearWayOfWinner() {
  // Cars are removed this far behind and ahead of the winner, m.
  constexpr float Behind = 4, Ahead = 120;
  SeePlayer();
  RemoveCarAtPosition(_player.position.z + Ahead, _player.position.z - Behind);
}

void CarEnemySpawner::RemoveOncoming(float seconds) {
  constexpr float PlayerSpeed = 20;  // average speed of a player who has just started again, m/s
  Remove([&](const CarEnemy& car) {
    const float ahead = car.CarPosition().z - _player.position.z;
    return car.MoveDirection() == Direction::Backward && ahead > 0 &&
           ahead < seconds * (car.Speed() + PlayerSpeed);
  });
}

void CarEnemySpawner::RemoveKilled() {
  Remove([](const CarEnemy& car) { return car.IsKilled(); });
}

void CarEnemySpawner::RemoveBeyond(float z) {
  for (const Car& car : _activeUnits)
    if (car->CarPosition().z > z && !car->route.IsParked()) car->Leave();
}

}  // namespace game
