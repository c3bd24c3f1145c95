#include "traffic/car_enemy_spawner.h"

#include <algorithm>

#include "core/factory/game_factory.h"
#include "core/static_data/i_static_data_service.h"
#include "core/static_data/level_static_data.h"
#include "engine/log.h"
#include "traffic/road_traffic_service.h"
#include "world/level_road_service.h"

namespace traffic {

using engine::Vector3;

namespace {

constexpr float GoneBy = 12;      // m behind the player: from here on a car may be taken back
constexpr float FarAhead = 1200;  // m: nobody will ever catch up with it

}  // namespace

void CarEnemySpawner::Constructor(core::IGameFactory& factory, core::IStaticDataService& staticData,
                                  world::ILevelRoadService& road, RoadTrafficService& riders) {
  _factory = &factory;
  _staticData = &staticData;
  _road = &road;
  _riders = &riders;
}

void CarEnemySpawner::Construct(const core::ScriptableAccident& level) {
  _population = world.FindByName("Population");
  _reactionCoefficient = level.ReactionDistanceCoefficient;
  _catalogue = level.SpecialTraffic.empty()
                   ? CarCatalogue()
                   : CarCatalogue(_staticData->ForTrafficAsset(level.SpecialTraffic));
  _riders->Clear();
  _riders->speed = level.RightLineSpeed;
  _riders->isHighway = level.Type == core::LevelType::Highway;
  _riders->isWrongWay = level.Type == core::LevelType::Opposite;
}

void CarEnemySpawner::OnDestroyed() {
  for (auto* units : {&_activeUnits, &_inactiveUnits})
    for (const Car& car : *units)
      if (car) car->object.Destroy();
  if (_riders) _riders->Clear();
}

// --- the pool

engine::Task<CarEnemySpawner::Car> CarEnemySpawner::CreateTrafficUnit(traffic::TrafficTypeId type) {
  const auto object = co_await _factory->CreateTraffic(type, _population);
  object->SetActive(false);
  const Car car = object->Get<CarEnemy>();
  car->TrafficTypeId = type;
  car->horns = horns;
  car->SetReactionCoefficient(_reactionCoefficient);
  co_return car;
}

engine::Task<> CarEnemySpawner::FillPoolAsync(std::vector<int> seeds, int immediatelyCount) {
  const auto now = std::min(seeds.size(), static_cast<size_t>(immediatelyCount));
  for (size_t i = 0; i < now; ++i)
    _inactiveUnits.push_back(co_await CreateTrafficUnit(_catalogue.Pick(seeds[i])));
  seeds.erase(seeds.begin(), seeds.begin() + static_cast<std::ptrdiff_t>(now));
  FillLater(std::move(seeds));
}

engine::Routine CarEnemySpawner::FillLater(std::vector<int> seeds) {
  for (const int seed : seeds) {
    co_await engine::EndOfFrame();
    _inactiveUnits.push_back(co_await CreateTrafficUnit(_catalogue.Pick(seed)));
  }
}

engine::Task<CarEnemySpawner::Car> CarEnemySpawner::GetOrCreate(int seed) {
  const traffic::TrafficTypeId type = _catalogue.Pick(seed);
  const auto waiting = std::find_if(_inactiveUnits.begin(), _inactiveUnits.end(),
                                    [&](const Car& car) { return car->TrafficTypeId == type; });
  if (waiting == _inactiveUnits.end()) co_return co_await CreateTrafficUnit(type);
  const Car car = *waiting;
  _inactiveUnits.erase(waiting);
  co_return car;
}

template <class Test>
void CarEnemySpawner::Remove(Test test) {
  std::vector<Car> gone;
  for (const Car& car : _activeUnits)
    if (test(*car)) gone.push_back(car);
  if (gone.empty()) return;
  std::erase_if(_activeUnits, [&](const Car& car) { return std::ranges::count(gone, car) > 0; });
  for (const Car& car : gone) {
    car->object.SetActive(false);
    _inactiveUnits.push_back(car);
  }
}

// --- onto the road

bool CarEnemySpawner::IsValidPosition(Vector3 position) const {
  constexpr float Ahead = 20;  // m
  if (!_road->HasRoad()) return true;
  const auto& last = _road->PathCreators().back()->path;
  return position.z >= _road->Start().z &&
         position.z + Ahead < last.Vertex(last.VertexCount() - 1).z;
}

engine::Task<CarEnemySpawner::Car> CarEnemySpawner::CreateCar(Vector3 position, Direction direction,
                                                              float speed, int seed) {
  const Car car = co_await GetOrCreate(seed);
  if (!car->PutOnRoad(*_road, position, direction, speed)) {
    engine::log::Error("A car was to drive at {} m, but there is no road", position.z);
    _inactiveUnits.push_back(car);
    co_return nullptr;
  }
  car->ChooseColor(seed);
  _activeUnits.push_back(car);
  car->object.SetActive(true);
  co_return car;
}

// --- driving

void CarEnemySpawner::OnPhysicsStep() {
  WatchRoad();
  for (const Car& car : _activeUnits) car->Drive();
  TellRiders();
}

/// Each driver near the player looks ahead ten times a second, not all in the same step.
void CarEnemySpawner::WatchRoad() {
  constexpr float Near = 150;  // m
  constexpr size_t Steps = 5;
  _watchStep = (_watchStep + 1) % Steps;
  for (size_t i = _watchStep; i < _activeUnits.size(); i += Steps)
    if (std::abs(_activeUnits[i]->CarPosition().z - _player.position.z) < Near)
      _activeUnits[i]->LookAhead();
}

void CarEnemySpawner::TellRiders() {
  _riders->cars.clear();
  for (const Car& car : _activeUnits)
    if (!car->IsKilled())
      _riders->cars.push_back({car->CarPosition(), car->CarBoundMinZ(), car->IsRampCar()});
}

void CarEnemySpawner::SeePlayer() {
  constexpr float Fastest = 200;  // m/s; beyond it he was put somewhere else
  const auto& player = _factory->Player;
  const PlayerOnRoad before = std::exchange(_player, {});
  if (!player) return;
  _player = {player->transform.Position(), 0, true};
  if (!before.isThere || engine::Time::Delta() <= 0) return;
  const float speed = engine::Distance(_player.position, before.position) / engine::Time::Delta();
  _player.speed = speed < Fastest ? speed : 0;
}

void CarEnemySpawner::OnUpdate() {
  SeePlayer();
  for (const Car& car : _activeUnits) car->React(_player);
  if (_player.isThere) RemoveBeyond(_player.position.z + FarAhead);
  // Asked anew every frame: many cars leave the picture while they are still ahead of the player.
  Remove([&](const CarEnemy& car) {
    const bool isPassed = _player.isThere && car.CarPosition().z < _player.position.z - GoneBy;
    return car.IsGone() || (isPassed && !car.look->IsVisible());
  });
}

// --- after a revive

void CarEnemySpawner::RemoveBehindPlayer() {
  SeePlayer();
  Remove([&](const CarEnemy& car) { return car.CarPosition().z < _player.position.z; });
}

void CarEnemySpawner::RemoveNearPlayer(float latency) {
  SeePlayer();
  Remove([&](const CarEnemy& car) {
    return std::abs(car.CarPosition().z - _player.position.z) < latency;
  });
}

void CarEnemySpawner::RemoveKilled() {
  Remove([](const CarEnemy& car) { return car.IsKilled(); });
}

void CarEnemySpawner::RemoveBeyond(float z) {
  for (const Car& car : _activeUnits)
    if (car->CarPosition().z > z) car->Leave();
}

}  // namespace traffic
