#include "road/road_things.h"

#include "content/game_factory.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/content/content_error.h"
#include "engine/content/resources.h"
#include "race/race.h"
#include "road/big_train.h"
#include "road/booster_lane.h"
#include "road/decor_chance.h"
#include "road/falling_stones.h"
#include "road/jump_ramp.h"
#include "road/lanes.h"
#include "road/level_decor.h"
#include "road/level_hazards.h"
#include "road/passing_line.h"
#include "road/road_barrier.h"
#include "road/train.h"
#include "road/world_loop.h"

namespace game {

using engine::SceneObject;

namespace {

constexpr float SignToDanger = 320;  // m from a warning sign to the danger, 3 s at full speed
constexpr float RoadsideX = 6.9f;    // x of signs beside the road, m

engine::Vector3 LandNormal(const RoadLayout& road, const DecorPlace& place) {
  constexpr float SlopeStep = 1;  // the slope of the land is measured this far to each side, m
  const auto fall = [&](float x, float z) {
    return road.LandHeight(place.x - x, place.z - z) - road.LandHeight(place.x + x, place.z + z);
  };
  return engine::Normalized({fall(SlopeStep, 0), 2 * SlopeStep, fall(0, SlopeStep)});
}

}  // namespace

void RoadThings::Constructor(Race& race, LevelDescriptionService& levels, GameFactory& factory,
                             WorldLoop& loop) {
  _race = &race;
  _levels = &levels;
  _factory = &factory;
  race.Began.Add(this, &RoadThings::SetUp);
  loop.Moved.Add(this, &RoadThings::MoveBack);
}

void RoadThings::SetUp() {
  const auto& level = _levels->ForLevel(_race->level);
  if (_things) _things->Destroy();
  _things = object.Child("Things");
  _closedLanes.clear();
  const auto holes = road->Holes(level.LineCount);
  for (const Planks& half : planks)
    half.ground->SetActive(std::ranges::none_of(holes, [&](const RoadLayout::Hole& hole) {
      return hole.from == half.at && hole.side == half.side;
    }));
  const auto start = static_cast<float>(level.StartDistance);
  _stretch = {.start = start,
              .finish = level.FinishDistance(),
              .lines = level.LineCount,
              .traffic = level.TrafficType,
              .canCloseLanes = level.TrafficType == TrafficType::Forward && !road->IsRing()};
  Build(_stretch);
  decor_chance::Seed(static_cast<uint32_t>(_race->level));
  if (!level.Decor.empty()) PutDecor(level.Decor, start, level.LevelLength).Forget();
}

void RoadThings::MoveBack(float distance) {
  if (!_things) return;
  for (SceneObject* thing : _things->Children())
    if (thing->transform.Position().z < 0) thing->Destroy();
  // Adds no objects at the start of the new lap. They are already there, because the player saw
  // them at the end of the last lap.
  _stretch.start = RoadLayout::Again;
  _stretch.finish -= distance;
  Build(_stretch);
  const std::string& decor = _levels->ForLevel(_race->level).Decor;
  const float end = std::min(_stretch.finish, road->Length());
  if (!decor.empty() && end > _stretch.start)
    PutDecor(decor, _stretch.start, end - _stretch.start, true).Forget();
}

void RoadThings::Build(const Stretch& stretch) {
  const RoadPlan& plan = road->Plan();
  const auto isInRace = [&](float at) { return at >= stretch.start && at < stretch.finish; };
  for (const LoosePlace& place : road->LooseThings())
    if (isInRace(place.z)) Put("Loose/" + place.model, place.x, place.z);
  for (const SideRoadPlan& street : plan.SideRoads) {
    if (isInRace(street.At)) PutSign("warns_of_side_road", street.At);
    const float again = street.At + road->Round();
    if (again < road->Length() && isInRace(again)) PutSign("warns_of_side_road", again);
  }
  for (const BigTrainPlan& train : plan.BigTrains)
    if (isInRace(train.At)) PutBigTrain(train);
  // Adds ramps again at the end of a ring road, because this part repeats the beginning of the
  // road.
  for (RampPlan ramp : plan.Ramps)
    for (; ramp.At < road->Length(); ramp.At += road->Round())
      if (isInRace(ramp.At)) PutRamp(ramp, stretch.lines);
  for (const RoadLayout::Hole& hole : road->Holes(stretch.lines))
    if (isInRace(hole.from)) WarnOfHole(hole);
  for (const BoosterPlan& booster : plan.Boosters) {
    const bool isOwnLane =
        stretch.traffic != TrafficType::Backward && booster.X > MiddleLine(stretch.traffic);
    if (isInRace(booster.At) && isOwnLane) PutBooster(booster);
  }
  for (const CarEnemyTrigger& trigger : road->Triggers())
    if (isInRace(trigger.At) && trigger.IsFor(stretch.traffic, stretch.lines))
      WarnOfTrigger(trigger);
  if (!stretch.canCloseLanes) return;
  for (const BarrierPlan& barrier : plan.Barriers)
    if (isInRace(barrier.At)) PutBarrier(barrier, stretch.lines);
  for (const TrainPlan& train : plan.Trains)
    if (isInRace(train.At)) PutTrain(train);
  for (const StonePlan& stones : plan.Stones)
    if (isInRace(stones.At)) PutStones(stones);
  ForEachOwnHazard(
      _levels->ForLevel(_race->level),
      [this](const StonePlan& stones, float distance) { PutStones(stones, distance); },
      [this](const TrainPlan& train, float distance) { PutTrain(train, distance); });
}

void RoadThings::Put(std::string address, float x, float z,
                     std::function<void(SceneObject&)> finish) {
  // Does not wait until the object is there, so that one failed object does not stop the others.
  Make(std::move(address), {x, road->LandHeight(x, z), z}, std::move(finish)).Forget();
}

engine::Task<> RoadThings::Make(std::string address, engine::Vector3 place,
                                std::function<void(SceneObject&)> finish) {
  const Object things = _things;
  const Object made = co_await _factory->Create(std::move(address), things, engine::Pose{place});
  // Stops if another race has begun or the level was closed.
  if (things != _things || !things->IsActive()) co_return;
  if (finish) finish(*made);
}

engine::Task<> RoadThings::PutDecor(std::string name, float start, float length, bool isAgain) {
  const LevelDecor* decor = FindDecor(name, world.Services()->Get<engine::Resources>());
  if (!decor) throw engine::ContentError("there is no decor " + name);
  // Each decor is a task, though none waits: an error in one of them does not stop the others.
  for (const std::string& other : decor->With) PutDecor(other, start, length, isAgain).Forget();
  for (const DecorPlace& place : LayOut(*decor, start, length, isAgain)) {
    const bool isFree = !road->IsOnSlipRoad({.model = {}, .pose = {{place.x, 0, place.z}}});
    if (place.z > road->Length() || road->IsCovered(place.z) || !isFree) continue;
    Put(place.reference, place.x, place.z, [this, place](SceneObject& item) {
      item.transform.SetEuler({0, place.turn, 0});
      item.transform.SetLocalScale(engine::One * place.size);
      if (place.snapMode == SnapMode::None)
        item.transform.SetPosition({place.x, road->Height(place.z), place.z});
      if (place.snapMode == SnapMode::SnapAndNormalize)
        item.transform.SetRotation(engine::FromToRotation(engine::Up, LandNormal(*road, place)) *
                                   item.transform.Rotation());
    });
  }
  co_return;
}

/// Puts a warning sign 320 m before a place, midway between two street lamps.
void RoadThings::PutSign(const std::string& name, float dangerZ) {
  constexpr float PierEdgeX = 4.9f;  // x of signs on a pier, m
  const float x = road->Surface() == RoadSurface::Planks ? PierEdgeX : RoadsideX;
  constexpr float PastLamp = 15;  // m
  Put("RoadSign/" + name, x, road->PastLamp(dangerZ - SignToDanger, PastLamp));
}

void RoadThings::PutLaneSignal(bool isSecond, float z) {
  Put(isSecond ? "LaneSignal/Second" : "LaneSignal/First", LanesRight + BarrierSettings().fromLane,
      z);
}

/// Puts glowing arrows on a lane, and a signal over the lane. The signal can be seen from farther
/// away.
void RoadThings::PutBooster(const BoosterPlan& plan) {
  Put("Booster", plan.X, plan.At,
      [plan](SceneObject& lane) { lane.Get<BoosterLane>()->plan = plan; });
  if (!plan.HasSignal) return;
  const bool isSecond = plan.X < 0;
  Put(isSecond ? "BoostSignal/Second" : "BoostSignal/First",
      LanesRight + BarrierSettings().fromLane, plan.At);
}

/// Adds the sign that warns of a place where cars leave their lane. If cars stop in a lane, adds a
/// signal over the lane, too.
void RoadThings::WarnOfTrigger(const CarEnemyTrigger& trigger) {
  const bool closesLane = trigger.Parking == DirectionParking::Stay;
  if (!trigger.Sign.empty())
    PutSign(trigger.Sign, trigger.At);
  else if (closesLane)
    PutSign("warns_of_stop", trigger.At);
  if (closesLane) PutLaneSignal(trigger.Lane == RoadSide::Left, trigger.At - SignalBefore);
}

void RoadThings::PutBarrier(const BarrierPlan& plan, LineCount lines) {
  constexpr float FromLane = BarrierSettings().fromLane;
  const float x = plan.Side == RoadSide::Right ? LanesRight + FromLane : LeftEdge(lines) - FromLane;
  PutSign("warns_of_gate", plan.At);
  Put("RoadBarrier", x, plan.At,
      [plan](SceneObject& barrier) { barrier.Get<RoadBarrier>()->Startup(plan); });
}

void RoadThings::PutRamp(const RampPlan& plan, LineCount lines) {
  constexpr float CoinSpacing = 4;        // m
  constexpr float HeightOverPath = 0.2f;  // m from the path of a flying bike up to the coins
  const auto lane = RampLane(lines);
  if (!lane) return;
  const auto onRoad = [&](float distance) {
    return engine::Vector3{*lane, road->Height(plan.At + distance), plan.At + distance};
  };
  Put("JumpRamp", *lane, plan.At,
      [start = onRoad(0), end = onRoad(JumpRamp::Length)](SceneObject& ramp) {
        ramp.transform.SetPosition(start);
        ramp.transform.SetRotation(engine::LookRotation(end - start));
      });
  for (int i = 1; i <= plan.Coins; ++i) {
    const float distance = static_cast<float>(i) * CoinSpacing;
    const engine::Vector3 above{0, JumpRamp::FlightAt(distance) + HeightOverPath, 0};
    PutCoin(onRoad(distance) + above).Forget();
  }
}

engine::Task<> RoadThings::PutCoin(engine::Vector3 place) {
  const Object things = _things;
  const Object coin = co_await _factory->CreatePickable(PickableTypeId::Coins, place);
  if (things != _things || !things->IsActive()) co_return coin->Destroy();
  coin->SetParent(things.Get());
}

/// Warns of a hole in the left or right half of a pier. Adds a sign beside that half, and a red
/// cross over its outer lane. The inner lane has a ramp for jumping over the hole, so it needs no
/// cross.
void RoadThings::WarnOfHole(const RoadLayout::Hole& hole) {
  constexpr float SignToSignal = 30;   // the sign stands this far before the red cross, m
  constexpr float LanesToSign = 0.9f;  // the sign stands this far beside the lanes, m
  const bool isRight = hole.side == RoadSide::Right;
  const float z = hole.from - SignalBefore;
  Put("RoadSign/warns_of_gap", isRight ? LanesRight + LanesToSign : LanesLeft - LanesToSign,
      z - SignToSignal);
  if (isRight) return PutLaneSignal(false, z);
  // Turns off the mirroring of the mast. The template mirrors it for the right side of the road,
  // but this mast stands on the left.
  Put("LaneSignal/First", LanesLeft - BarrierSettings().fromLane, z,
      [](SceneObject& mast) { mast.transform.SetLocalScale(engine::One); });
}

void RoadThings::PutTrain(const TrainPlan& plan, std::optional<float> distanceToActivate) {
  constexpr float SignalsToRailway = 80;  // the signals stand this far before the railway, m
  // Cars leave the lane this many metres before the railway, and return this many metres past it.
  constexpr float DetourLength = 25;
  PutSign("warns_of_train", plan.At);
  Put("CrossingSignal", RoadsideX, plan.At - SignalsToRailway);
  PutLaneSignal(false, plan.At - SignalsToRailway);
  _closedLanes.push_back(
      {plan.At - DetourLength, plan.At + plan.Length + DetourLength, -PassingLine});
  _things->Child("Railway", [&](SceneObject& railway) {
    auto& spawner = railway.Add<TrainSpawner>();
    spawner.track = RailTrack::Of(*road, plan);
    if (distanceToActivate) spawner.distanceToSpawn = *distanceToActivate;
  });
}

void RoadThings::PutBigTrain(const BigTrainPlan& plan) {
  const auto track = RailTrack::In(*road, plan.At, plan.At + plan.Length, RailTrack::Beside);
  const engine::Vector3 start = track.path.Vertex(0);
  Put("BigTrain", start.x, start.z,
      [track](SceneObject& train) { train.Get<BigTrain>()->Initialize(track); });
}

void RoadThings::PutStones(const StonePlan& plan, std::optional<float> distanceToActivate) {
  constexpr float RollLength = StonePlan::RollLength;
  _closedLanes.push_back({plan.At - RollLength, plan.At, plan.X > 0 ? -PassingLine : PassingLine});
  PutSign("warns_of_stones", plan.At - RollLength);
  PutLaneSignal(plan.X < 0, plan.At - RollLength);
  for (const float before : {RollLength, RollLength / 2}) {
    constexpr float RowLength = 45;  // length of the row of crosses on the road, m
    constexpr float Lift = 0.04f;    // m from the asphalt up to the red crosses
    const float z = plan.At - before, x = plan.X > 0 ? LaneWidth / 2 : -LaneWidth / 2;
    const engine::Vector3 end{x, road->Height(z) + Lift, z};
    const engine::Vector3 start{x, road->Height(z - RowLength) + Lift, z - RowLength};
    Put("ClosedLane", x, z, [start, end](SceneObject& marks) {
      marks.transform.SetPosition(end);
      marks.transform.SetRotation(engine::LookRotation(end - start));
    });
  }
  _things->Child("Rocks", [&](SceneObject& rocks) {
    rocks.transform.SetPosition({plan.X, road->Height(plan.At), plan.At});
    auto& spawner = rocks.Add<StoneSpawner>();
    spawner.plan = plan;
    if (distanceToActivate) spawner.distanceToActivate = *distanceToActivate;
  });
}

}  // namespace game
