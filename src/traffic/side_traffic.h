// Controls the traffic beside the road: cars in parking areas, and cars that wait on slip roads and
// in side streets to join the road. The level's CarEnemyTriggers say where these places are.
#pragma once
#include "engine/async/task.h"
#include "traffic/car_enemy.h"
#include "traffic/timer_spawn_initor.h"

namespace game {

class CarEnemySpawner;
class CarEnemyTriggers;
class RoadTrafficService;
struct ScriptableAccident;

class SideTraffic : public engine::Component {
 public:
  engine::Ref<CarEnemySpawner> spawner;  // set by the template

  void Constructor(const LevelRoadService& road, const RoadTrafficService& riders);

  /// Prepares a race.
  void Begin(const ScriptableAccident& level);
  /// Stops cars from leaving or joining the road.
  void Close() { _triggers = nullptr; }
  /// Lets cars park and join the road at the same places again when a new lap begins.
  void Revert();
  /// Returns the stretches where cars leave their usual line, for example around a parked car.
  std::vector<LaneShift> Shifts() const;

  /// Lets this car leave the road or join it. Called each physics step.
  void Guide(CarEnemy& car) const;
  /// Adds parked cars, and cars that will join the road. Called each frame.
  void Fill();
  /// Removes cars from places that must be empty before the player arrives.
  void ClearWay() const;

 private:
  void FillParkingAreas();
  void FillSlipRoads();
  void FillStreet();
  void LetIn(CarEnemy& joining) const;
  engine::Task<> CreateParkedCar(ParkingPlace parking);
  engine::Task<> CreateJoiningCar(const SlipRoad* slipRoad, float distance, int waiting);

  const LevelRoadService* _road = nullptr;
  const RoadTrafficService* _riders = nullptr;
  engine::Ref<CarEnemyTriggers> _triggers;
  struct {
    const SlipRoad* slipRoad = nullptr;
    int cars = 0;
    TimerSpawnInitor timer;
  } _street;  // the side street ahead of the player
};

}  // namespace game
