// Puts everything on the road that a race needs, apart from cars and coins: barriers, trains,
// stones, ramps, crates and decor. Each race gets new objects, at the positions that the road's
// file gives (road_plan.h).
//
// Objects that close a lane have a warning sign 3 s before them. Barriers, trains and stones are
// only used if all cars drive in the player's direction. Otherwise the player would have to pass
// them among oncoming cars.
#pragma once
#include <functional>

#include "data/level_static_data.h"
#include "data/traffic_settings.h"
#include "engine/async/task.h"
#include "engine/scene/scene.h"
#include "road/road_layout.h"

namespace game {

class GameFactory;
class LevelDescriptionService;
class Race;
class WorldLoop;

class RoadThings : public engine::Component {
 public:
  // Set by the template that builds this object.
  std::shared_ptr<const RoadLayout> road;
  /// The left or right half of a pier, at a place where some levels have a hole. In these levels,
  /// `ground` is switched off.
  struct Planks {
    float at;  // z where the hole begins, m
    RoadSide side;
    engine::Ref<engine::SceneObject> ground;
  };
  std::vector<Planks> planks;

  void Constructor(Race& race, LevelDescriptionService& levels, GameFactory& factory,
                   WorldLoop& loop);

  /// A stretch where cars leave their lane, because it is closed.
  struct ClosedLane {
    float from, to;  // z where the stretch begins and ends, m
    float line;      // x of the cars that pass the closed lane, m
  };
  const std::vector<ClosedLane>& ClosedLanes() const { return _closedLanes; }

 private:
  using Object = engine::Ref<engine::SceneObject>;
  /// The part of the road that this race uses.
  struct Stretch {
    float start, finish;  // z of the start and the finish of the race, m
    LineCount lines;
    TrafficType traffic;
    bool canCloseLanes;
  };
  /// Removes the objects of the last race and adds new ones.
  void SetUp();
  void Build(const Stretch& stretch);
  /// Removes the objects that the player has left behind, and adds those of the new lap. Called
  /// when the world has just moved back by `distance`, the length of a lap in metres.
  void MoveBack(float distance);
  /// Puts an object on the land beside the road. Calls `finish` when the object is there.
  void Put(std::string address, float x, float z,
           std::function<void(engine::SceneObject&)> finish = {});
  engine::Task<> Make(std::string address, engine::Vector3 place,
                      std::function<void(engine::SceneObject&)> finish);
  /// Adds the decor of a level. Set `isAgain` on later laps, so that start and finish get no decor.
  engine::Task<> PutDecor(std::string name, float start, float length, bool isAgain = false);
  void PutSign(const std::string& name, float dangerZ);
  /// Adds a signal that shows a closed lane. `isSecond`: the second lane from the right instead of
  /// the rightmost.
  void PutLaneSignal(bool isSecond, float z);
  void PutBooster(const BoosterPlan& plan);
  void WarnOfTrigger(const CarEnemyTrigger& trigger);
  void PutBarrier(const BarrierPlan& plan, LineCount lines);
  void PutRamp(const RampPlan& plan, LineCount lines);
  engine::Task<> PutCoin(engine::Vector3 place);
  void WarnOfHole(const RoadLayout::Hole& hole);
  void PutTrain(const TrainPlan& plan, std::optional<float> distanceToActivate = {});
  void PutBigTrain(const BigTrainPlan& plan);
  void PutStones(const StonePlan& plan, std::optional<float> distanceToActivate = {});

  Race* _race = nullptr;
  LevelDescriptionService* _levels = nullptr;
  GameFactory* _factory = nullptr;
  Object _things;  // parent of all objects that this class adds
  Stretch _stretch{};
  std::vector<ClosedLane> _closedLanes;
};

}  // namespace game
