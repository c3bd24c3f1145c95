// Puts the cars of a level on the road, drives them, and returns them to the pool when they are out
// of sight. The streams (traffic_streams.h) decide which car comes when and where.
//
// Each level has one spawner. CreateEnemySpawner of the game factory creates it. The cars are
// removed together with their spawner. A restart of the level creates a new one.
#pragma once
#include "data/legacy/traffic_settings.h"
#include "engine/async/task.h"
#include "traffic/car_pool.h"
#include "traffic/spawn_validator.h"

namespace game {

namespace legacy {
struct FirebaseParameters;
}

class ClosedLanes;
class DistantLights;
class GameFactory;
class LevelActivityStarter;
class PassingCars;
class Race;
class RoadTrafficService;
class SideTraffic;
class StaticDataService;
class WorldLoop;
struct ScriptableAccident;

class CarEnemySpawner : public engine::Component {
 public:
  using Car = engine::Ref<CarEnemy>;

  // Set by the template that builds this object.
  engine::Ref<CarPool> pool;
  engine::Ref<CarHorns> horns;
  engine::Ref<DistantLights> distantLights;
  engine::Ref<PassingCars> passingCars;
  engine::Ref<LevelActivityStarter> activities;
  engine::Ref<ClosedLanes> closedLanes;
  engine::Ref<SideTraffic> sideTraffic;

  void Constructor(GameFactory& factory, Race& race, StaticDataService& staticData,
                   LevelRoadService& road, RoadTrafficService& riders, RoadHazards& hazards,
                   WorldLoop& loop, legacy::FirebaseParameters& parameters);

  /// Prepares a race: the kinds of cars, their speed, and the list of cars that riders see.
  void Begin(const ScriptableAccident& level);

  // --- for the streams
  /// True if the road reaches beyond `position` and has room for a new car.
  bool IsValidPosition(engine::Vector3 position) const;
  /// Puts a car on the road. `seed` decides the kind of car. Returns none if there is no road.
  engine::Task<Car> CreateCar(engine::Vector3 position, Direction direction, float speed, int seed,
                              std::vector<SwitchLineRule> switchLineRules = {});
  /// Takes a small car from the pool. Returns none if the pool has no small car.
  engine::Task<Car> CreateSmallCar(engine::Vector3 place, Direction direction, float speed);
  /// True if no zone of the level or the road forbids cars at `place`.
  bool MayAppear(engine::Vector3 place) const {
    return !_positionValidator.IsInvalid(place) && !_roadsZones.IsInvalid(place);
  }
  /// Tells the riders how fast the traffic is, as a factor of the level's usual speed. This does
  /// not change the speed of the cars.
  void SetSpeed(float factor);
  const BikeOnRoad& Player() const { return _player; }
  /// Reported when an oncoming driver sees the player close ahead. Reported once for each car.
  engine::Event<> PlayerIncoming;

  /// Closes the lanes that the level's settings name, and opens the lanes that the last race
  /// closed. `start` and `finish` are in m along the road.
  engine::Task<> SpawnObstacles(std::vector<legacy::TrafficSettings> obstacles, float start,
                                float finish);

  /// Stops lane changes of all cars that are on the road now. Cars that appear later change lanes
  /// again.
  void DisableCarLineSwitch();

  // --- after a revive
  void RemoveBehindPlayer();
  /// Removes cars less than `distance` metres ahead of or behind the player.
  void RemoveNearPlayer(float distance);
  /// Removes cars around the winner, so that none drives between the winner and the camera.
  void ClearWayOfWinner();
  /// Removes oncoming cars that could reach the player within `seconds`.
  void RemoveOncoming(float seconds);
  /// Removes wrecks, so that the player does not ride through them.
  void RemoveKilled();
  /// Fades out all cars beyond `z`.
  void RemoveBeyond(float z);

  // Returns the cars in the order in which they came onto the road.
  const std::vector<Car>& ActiveUnits() const { return _activeUnits; }

 protected:
  void OnPhysicsStep() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  engine::Task<> ShowInformation(Car car, int seed);
  void RemoveCarAtPosition(float frontEnd, float rearEnd);
  /// True if a car at `place` would have no room to stop before a hazard, such as a closed barrier.
  bool IsRightBeforeHazard(engine::Vector3 place) const;
  void SeePlayer();
  void SeeRivals();
  void Remove(engine::FunctionRef<bool(const CarEnemy&)> test);
  void WatchRoad();
  void TellRiders();
  void MoveBack(float distance);

  GameFactory* _factory = nullptr;
  Race* _race = nullptr;
  StaticDataService* _staticData = nullptr;
  LevelRoadService* _road = nullptr;
  RoadTrafficService* _riders = nullptr;
  RoadHazards* _hazards = nullptr;
  const legacy::FirebaseParameters* _parameters = nullptr;

  // Places where the level allows no new cars. On a ring road, each of them comes only once.
  SpawnValidator _positionValidator;
  // Places where the road allows no new cars. On a ring road, they return in each lap.
  SpawnValidator _roadsZones;
  // Cars that bikes can use as a ramp appear only before this z, m. After a later jump, a bike
  // would still be in the air at the finish.
  float _lastRamp = INFINITY;
  // Direction of the cars that drive around closed lanes. It is Backward only if all cars of the
  // level drive toward the player.
  Direction _detoured = Direction::Forward;
  // Usual speeds of the level's cars, on the right and on the left side of the road, m/s.
  float _speed = 25, _speedOpposite = 25;
  bool _hasInformation = false;  // shows labels above the cars
  int _placedCars = 0;
  std::vector<Car> _activeUnits;
  std::vector<RoadHazards::Blocked> _blocked;  // hazards near the player
  BikeOnRoad _player;
  std::vector<BikeOnRoad> _rivals;
  size_t _watchStep = 0;
};

}  // namespace game
