// What a race meets on its road besides cars and coins: swing gates, a train, stones, loose things.
// The road's file says where (road_plan.h); each race finds all of them whole and in their places.
//
// Whatever closes a lane has its sign 3 s before it, and stands only on levels whose cars all drive
// the player's way: so one lane stays free.
#pragma once
#include "data/level_static_data.h"
#include "data/traffic_settings.h"
#include "engine/async/task.h"
#include "engine/scene/scene.h"
#include "road/level_decor.h"
#include "road/level_hazards.h"
#include "road/road_layout.h"

namespace game {

class GameFactory;
class LevelDescriptionService;
class Race;
class WorldLoop;

class RoadThings : public engine::Component {
 public:
  // Set by the template.
  std::shared_ptr<const RoadLayout> road;
  /// Half of the ground where planks may be broken. Whether they are, the level says.
  struct Planks {
    float at;  // z
    RoadSide side;
    engine::Ref<engine::SceneObject> ground;
  };
  std::vector<Planks> planks;

  void Constructor(Race& race, LevelDescriptionService& levels, GameFactory& factory,
                   WorldLoop& loop);

  /// A stretch on which drivers keep to another line, before anything is to be seen.
  struct ClosedLane {
    float from, to;  // z
    float line;      // x
  };
  const std::vector<ClosedLane>& ClosedLanes() const { return _closedLanes; }

 private:
  using Object = engine::Ref<engine::SceneObject>;
  /// The part of the road that is ridden, and how.
  struct Stretch {
    float start, finish;  // z
    LineCount lines;
    TrafficType traffic;
    bool canCloseLanes;
  };
  /// Takes away what is left of the last race.
  void SetUp();
  engine::Task<> Build(Stretch stretch);
  /// One round of the road lies behind the player: its things come again.
  void MoveBack(float way);
  engine::Task<Object> Put(std::string address, float x, float z);
  /// The level's own. `isAgain`: on a ring, where nothing begins or ends.
  engine::Task<> PutDecor(std::string name, float start, float length, bool isAgain = false);
  engine::Task<> PutDecorItem(DecorPlace place);
  engine::Task<> PutSign(std::string name, float before);
  /// Says which lane is closed from there on, counted from the right.
  engine::Task<> PutLaneSignal(bool isSecond, float z);
  engine::Task<> PutBooster(BoosterPlan plan);
  engine::Task<> AnnounceBox(CarEnemyTrigger trigger);
  engine::Task<> PutBarrier(BarrierPlan plan, LineCount lines);
  engine::Task<> PutRamp(RampPlan plan, LineCount lines);
  engine::Task<> WarnOfHole(RoadLayout::Hole hole);
  engine::Task<> PutTrain(TrainPlan plan, std::optional<float> distanceToActivate = {});
  engine::Task<> PutBigTrain(BigTrainPlan plan);
  engine::Task<> PutStones(StonePlan plan, std::optional<float> distanceToActivate = {});
  engine::Task<> PutOwnHazards(OwnHazards own);

  Race* _race = nullptr;
  LevelDescriptionService* _levels = nullptr;
  GameFactory* _factory = nullptr;
  Object _things;  // all hang below it
  Stretch _stretch{};
  std::vector<ClosedLane> _closedLanes;
};

}  // namespace game
