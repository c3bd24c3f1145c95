// Puts the cars of a level on the road, drives them, and gives them back to their pool when nobody
// sees them any more. The streams (traffic_streams.h) say which car comes when and where.
//
// One a level: CreateEnemySpawner of the game factory makes it, and all its cars go with it. A
// restart in place destroys it and makes another.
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

  // Set by the template.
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

  /// Before a race: which kinds drive here, how fast, and what riders are told.
  void Construct(const ScriptableAccident& level);

  // --- for the streams
  /// There is road, and there will be for a while.
  bool IsValidPosition(engine::Vector3 position) const;
  /// The seed decides its kind. None where there is no road.
  engine::Task<Car> CreateCar(engine::Vector3 position, Direction direction, float speed, int seed,
                              std::vector<SwitchLineRule> switchLineRules = {});
  /// Of those that wait in the pool; none if there is no small one.
  engine::Task<Car> CreateSmallCar(engine::Vector3 place, Direction direction, float speed);
  /// No zone of the road or the level keeps cars away from here.
  bool MayAppear(engine::Vector3 place) const {
    return !_positionValidator.IsInvalid(place) && !_roadsZones.IsInvalid(place);
  }
  /// Times as fast as the level wants it, from the next cars on: riders are told.
  void SetSpeed(float factor);
  const BikeOnRoad& Player() const { return _player; }
  /// An oncoming driver has him close ahead; each driver tells it once.
  engine::Event<> PlayerIncoming;

  /// Closes lanes where a level's settings say so; those of the last race go. Both places in m
  /// along the road.
  engine::Task<> SpawnObstacles(std::vector<legacy::TrafficSettings> obstacles, float start,
                                float finish);

  /// Cars that are on the road keep to their lanes; those that come later change them again.
  void DisableCarLineSwitch();

  // --- after a revive
  void RemoveBehindPlayer();
  /// Less than `latency` metres before or behind him.
  void RemoveNearPlayer(float latency);
  /// He has won and is filmed from ahead: nobody drives between.
  void ClearWayOfWinner();
  /// Nobody who comes toward him is there within so many seconds, even if he sets out at once.
  void RemoveOncoming(float seconds);
  /// Nobody shall ride through what he has wrecked.
  void RemoveKilled();
  /// These fade into the haze.
  void RemoveBeyond(float z);

  // In the order in which they came onto the road.
  const std::vector<Car>& ActiveUnits() const { return _activeUnits; }

 protected:
  void OnPhysicsStep() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  engine::Task<> ShowInformation(Car car, int seed);
  void RemoveCarAtPosition(float frontEnd, float rearEnd);
  /// Whoever appeared here would drive through a gate that is shut.
  bool IsRightBeforeGate(engine::Vector3 place) const;
  void SeePlayer();
  void SeeRivals();
  template <class Test>
  void Remove(Test test);
  void WatchRoad();
  void TellRiders();
  void MoveBack(float way);

  GameFactory* _factory = nullptr;
  Race* _race = nullptr;
  StaticDataService* _staticData = nullptr;
  LevelRoadService* _road = nullptr;
  RoadTrafficService* _riders = nullptr;
  RoadHazards* _hazards = nullptr;
  const legacy::FirebaseParameters* _parameters = nullptr;

  SpawnValidator _positionValidator;         // for the zones of the level
  SpawnValidator _roadsZones;                // these are there in each round
  float _lastRamp = INFINITY;                // z: who takes off behind it flies through the gate
  Direction _detoured = Direction::Forward;  // who is led round a closed lane
  float _speed = 25, _speedOpposite = 25;    // m/s, the level's
  bool _hasInformation = false;              // labels above the cars
  int _placedCars = 0;
  std::vector<Car> _activeUnits;
  std::vector<RoadHazards::Blocked> _blocked;  // near the player, just now
  BikeOnRoad _player;
  std::vector<BikeOnRoad> _rivals;
  size_t _watchStep = 0;
};

}  // namespace game
