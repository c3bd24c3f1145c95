// The traffic beside a level's road: cars that stand in parking boxes before anybody sees them,
// come down slip roads and out of side streets, and wait there until they are let in. Where that
// happens, and who leaves the road there, the level's CarEnemyTriggers know.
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

  /// Before a race.
  void Begin(const ScriptableAccident& level);
  /// Nobody leaves the road any more, or comes onto it.
  void Close() { _triggers = nullptr; }
  /// The world has moved back by one round of the road: what it has beside it is there again.
  void Revert();
  /// Where the road leads drivers aside.
  std::vector<LaneShift> Shifts() const;

  /// Each physics step: this one may leave the road, or be let in.
  void Guide(CarEnemy& car) const;
  /// Each frame: who stands there, or comes.
  void Fill();
  /// Who drives where the player, still far away, shall find nobody goes.
  void ClearWay() const;

 private:
  void FillBoxes();
  void FillSlipRoads();
  void FillStreet();
  void LetIn(CarEnemy& joining) const;
  engine::Task<> CreateParkedCar(ParkingPlace parking);
  engine::Task<> CreateJoiningCar(const SlipRoad* slipRoad, float distance, int waiting);

  const LevelRoadService* _road = nullptr;
  const RoadTrafficService* _riders = nullptr;
  engine::Ref<CarEnemyTriggers> _triggers;
  struct {
    const SlipRoad* way = nullptr;
    int cars = 0;
    TimerSpawnInitor timer;
  } _street;  // the one ahead of the player
};

}  // namespace game
