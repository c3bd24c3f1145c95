#include "road/road_things.h"

#include "content/game_factory.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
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
  constexpr float SlopeStep = 1;  // the slope is measured this far to each side, m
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
  Build(_stretch).Forget();
  decor_chance::Seed(static_cast<uint32_t>(_race->level));
  if (!level.Decor.empty()) PutDecor(level.Decor, start, level.LevelLength);
}

void RoadThings::MoveBack(float distance) {
  if (!_things) return;
  for (SceneObject* thing : _things->Children())
    if (thing->transform.Position().z < 0) thing->Destroy();
  // Skips the first part of the new lap. Its objects are already there, because the player saw them
  // at the end of the last lap.
  _stretch.start = RoadLayout::Again;
  _stretch.finish -= distance;
  Build(_stretch).Forget();
  const std::string& decor = _levels->ForLevel(_race->level).Decor;
  const float end = std::min(_stretch.finish, road->Length());
  if (!decor.empty() && end > _stretch.start)
    PutDecor(decor, _stretch.start, end - _stretch.start, true);
}

engine::Task<> RoadThings::Build(Stretch stretch) {
  const RoadPlan& plan = road->Plan();
  const auto isInRace = [=](float at) { return at >= stretch.start && at < stretch.finish; };
  for (const LoosePlace& place : road->LooseThings())
    if (isInRace(place.z)) co_await Put("Loose/" + place.model, place.x, place.z);
  for (const SideRoadPlan& street : plan.SideRoads) {
    if (isInRace(street.At)) co_await PutSign("warns_of_side_road", street.At);
    const float again = street.At + road->Round();
    if (again < road->Length() && isInRace(again)) co_await PutSign("warns_of_side_road", again);
  }
  for (const BigTrainPlan& train : plan.BigTrains)
    if (isInRace(train.At)) co_await PutBigTrain(train);
  // The end of a ring road repeats its beginning, so it needs the same ramps again.
  for (RampPlan ramp : plan.Ramps)
    for (; ramp.At < road->Length(); ramp.At += road->Round())
      if (isInRace(ramp.At)) co_await PutRamp(ramp, stretch.lines);
  for (const RoadLayout::Hole& hole : road->Holes(stretch.lines))
    if (isInRace(hole.from)) co_await WarnOfHole(hole);
  for (const BoosterPlan& booster : plan.Boosters) {
    const bool isOwnLane =
        stretch.traffic != TrafficType::Backward && booster.X > MiddleLine(stretch.traffic);
    if (isInRace(booster.At) && isOwnLane) co_await PutBooster(booster);
  }
  for (const CarEnemyTrigger& trigger : road->Triggers())
    if (isInRace(trigger.At) && trigger.IsFor(stretch.traffic, stretch.lines))
      co_await AnnounceBox(trigger);
  if (!stretch.canCloseLanes) co_return;
  for (const BarrierPlan& barrier : plan.Barriers)
    if (isInRace(barrier.At)) co_await PutBarrier(barrier, stretch.lines);
  for (const TrainPlan& train : plan.Trains)
    if (isInRace(train.At)) co_await PutTrain(train);
  for (const StonePlan& stones : plan.Stones)
    if (isInRace(stones.At)) co_await PutStones(stones);
  const OwnHazards own(_levels->ForLevel(_race->level));
  for (const auto& [stones, distance] : own.stones) co_await PutStones(stones, distance);
  for (const auto& [train, distance] : own.trains) co_await PutTrain(train, distance);
}

engine::Task<RoadThings::Object> RoadThings::Put(std::string address, float x, float z) {
  const Object things = _things;
  const Object made = co_await _factory->Create(std::move(address), things,
                                                engine::Pose{{x, road->LandHeight(x, z), z}});
  // Stops if another race has begun or the level was closed.
  if (things != _things || !things->IsActive()) throw engine::Gone();
  co_return made;
}

void RoadThings::PutDecor(const std::string& name, float start, float length, bool isAgain) {
  const LevelDecor& decor = LoadDecor(name, world.Services()->Get<engine::Resources>());
  for (const std::string& other : decor.With) PutDecor(other, start, length, isAgain);
  for (const DecorPlace& place : LayOut(decor, start, length, isAgain)) {
    const bool isFree = !road->IsOnSlipRoad({.model = {}, .pose = {{place.x, 0, place.z}}});
    if (place.z > road->Length() || road->IsCovered(place.z) || !isFree) continue;
    // Does not wait, so that one failed item does not stop the others.
    PutDecorItem(place).Forget();
  }
}

engine::Task<> RoadThings::PutDecorItem(DecorPlace place) {
  const Object made = co_await Put(place.reference, place.x, place.z);
  made->transform.SetEuler({0, place.turn, 0});
  made->transform.SetLocalScale(engine::One * place.size);
  if (place.snapMode == SnapMode::None)
    made->transform.SetPosition({place.x, road->Height(place.z), place.z});
  if (place.snapMode == SnapMode::SnapAndNormalize)
    made->transform.SetRotation(engine::FromToRotation(engine::Up, LandNormal(*road, place)) *
                                made->transform.Rotation());
}

/// Puts a warning sign 320 m before a place, midway between two street lamps.
engine::Task<RoadThings::Object> RoadThings::PutSign(const std::string& name, float dangerZ) {
  constexpr float LampSpacing = 30;  // m
  constexpr float PierEdgeX = 4.9f;  // x of signs on a pier, m
  const float x = road->Surface() == RoadSurface::Planks ? PierEdgeX : RoadsideX;
  const float z = (std::floor((dangerZ - SignToDanger) / LampSpacing) + 0.5f) * LampSpacing;
  return Put("RoadSign/" + name, x, z);
}

engine::Task<RoadThings::Object> RoadThings::PutLaneSignal(bool isSecond, float z) {
  return Put(isSecond ? "LaneSignal/Second" : "LaneSignal/First",
             LanesRight + BarrierSettings().fromLane, z);
}

/// Puts glowing arrows on a lane, and a signal over the lane. The signal can be seen from farther
/// away.
engine::Task<> RoadThings::PutBooster(BoosterPlan plan) {
  const Object lane = co_await Put("Booster", plan.X, plan.At);
  lane->Get<BoosterLane>()->plan = plan;
  const bool isSecond = plan.X < 0;
  co_await Put(isSecond ? "BoostSignal/Second" : "BoostSignal/First",
               LanesRight + BarrierSettings().fromLane, plan.At);
}

/// Adds the signs that warn of parked cars. If cars stop in a lane, adds a signal over the lane,
/// too.
engine::Task<> RoadThings::AnnounceBox(CarEnemyTrigger trigger) {
  const bool closesLane = trigger.Parking == DirectionParking::Stay;
  if (closesLane && trigger.Sign.empty()) trigger.Sign = "warns_of_stop";
  if (!trigger.Sign.empty()) co_await PutSign(trigger.Sign, trigger.At);
  if (closesLane) co_await PutLaneSignal(trigger.Lane == RoadSide::Left, trigger.At - SignalBefore);
}

engine::Task<> RoadThings::PutBarrier(BarrierPlan plan, LineCount lines) {
  constexpr float FromLane = BarrierSettings().fromLane;
  const float x = plan.Side == RoadSide::Right ? LanesRight + FromLane : LeftEdge(lines) - FromLane;
  co_await PutSign("warns_of_gate", plan.At);
  const Object barrier = co_await Put("RoadBarrier", x, plan.At);
  barrier->Get<RoadBarrier>()->Startup(plan);
}

engine::Task<> RoadThings::PutRamp(RampPlan plan, LineCount lines) {
  constexpr float CoinSpacing = 4;        // m
  constexpr float HeightOverPath = 0.2f;  // m from the path of a flying bike up to the coins
  const auto lane = RampLane(lines);
  if (!lane) co_return;
  const float x = *lane;
  const Object ramp = co_await Put("JumpRamp", x, plan.At);
  const auto onRoad = [&](float distance) {
    return engine::Vector3{x, road->Height(plan.At + distance), plan.At + distance};
  };
  ramp->transform.SetPosition(onRoad(0));
  ramp->transform.SetRotation(engine::LookRotation(onRoad(JumpRamp::Length) - onRoad(0)));
  for (int i = 1; i <= plan.Coins; ++i) {
    const float distance = static_cast<float>(i) * CoinSpacing;
    const engine::Vector3 above{0, JumpRamp::FlightAt(distance) + HeightOverPath, 0};
    const Object things = _things;
    const Object coin =
        co_await _factory->CreatePickable(PickableTypeId::Coins, onRoad(distance) + above);
    if (things != _things || !things->IsActive()) co_return coin->Destroy();
    coin->SetParent(things.Get());
  }
}

/// Warns of a hole in the left or right half of a pier. Adds a sign beside that half, and a red
/// cross over its outer lane. The inner lane has a ramp for jumping over the hole, so it needs no
/// cross.
engine::Task<> RoadThings::WarnOfHole(RoadLayout::Hole hole) {
  constexpr float SignToSignal = 30;   // the sign stands this far before the red cross, m
  constexpr float LanesToSign = 0.9f;  // the sign stands this far beside the lanes, m
  const bool isRight = hole.side == RoadSide::Right;
  const float z = hole.from - SignalBefore;
  co_await Put("RoadSign/warns_of_gap",
               isRight ? LanesRight + LanesToSign : LanesLeft - LanesToSign, z - SignToSignal);
  if (isRight) {
    co_await PutLaneSignal(false, z);
    co_return;
  }
  const Object mast = co_await Put("LaneSignal/First", LanesLeft - BarrierSettings().fromLane, z);
  // Turns off the mirroring of the mast. The template mirrors it for the right side of the road,
  // but this mast stands on the left.
  mast->transform.SetLocalScale(engine::One);
}

engine::Task<> RoadThings::PutTrain(TrainPlan plan, std::optional<float> distanceToActivate) {
  constexpr float SignalsToRailway = 80;  // the signals stand this far before the railway, m
  // Cars leave the lane this many metres before the railway, and return as far behind it.
  constexpr float DetourLength = 25;
  co_await PutSign("warns_of_train", plan.At);
  co_await Put("CrossingSignal", RoadsideX, plan.At - SignalsToRailway);
  co_await PutLaneSignal(false, plan.At - SignalsToRailway);
  _closedLanes.push_back(
      {plan.At - DetourLength, plan.At + plan.Length + DetourLength, -PassingLine});
  _things->Child("Railway", [&](SceneObject& railway) {
    auto& spawner = railway.Add<TrainSpawner>();
    spawner.track = RailTrack::Of(*road, plan);
    if (distanceToActivate) spawner.distanceToSpawn = *distanceToActivate;
  });
}

engine::Task<> RoadThings::PutBigTrain(BigTrainPlan plan) {
  const auto track = RailTrack::In(*road, plan.At, plan.At + plan.Length, RailTrack::Beside);
  const engine::Vector3 start = track.path.Vertex(0);
  const Object train = co_await Put("BigTrain", start.x, start.z);
  train->Get<BigTrain>()->Initialize(track);
}

engine::Task<> RoadThings::PutStones(StonePlan plan, std::optional<float> distanceToActivate) {
  constexpr float RollLength = StonePlan::RollLength;
  _closedLanes.push_back({plan.At - RollLength, plan.At, plan.X > 0 ? -PassingLine : PassingLine});
  co_await PutSign("warns_of_stones", plan.At - RollLength);
  co_await PutLaneSignal(plan.X < 0, plan.At - RollLength);
  for (const float before : {RollLength, RollLength / 2}) {
    constexpr float RowLength = 45;  // length of the row of crosses on the road, m
    constexpr float Lift = 0.04f;    // m from the asphalt up to the crosses
    const float z = plan.At - before, x = plan.X > 0 ? LaneWidth / 2 : -LaneWidth / 2;
    const Object marks = co_await Put("ClosedLane", x, z);
    const engine::Vector3 end{x, road->Height(z) + Lift, z};
    const engine::Vector3 start{x, road->Height(z - RowLength) + Lift, z - RowLength};
    marks->transform.SetPosition(end);
    marks->transform.SetRotation(engine::LookRotation(end - start));
  }
  _things->Child("Rocks", [&](SceneObject& rocks) {
    rocks.transform.SetPosition({plan.X, road->Height(plan.At), plan.At});
    auto& spawner = rocks.Add<StoneSpawner>();
    spawner.plan = plan;
    if (distanceToActivate) spawner.distanceToActivate = *distanceToActivate;
  });
}

}  // namespace game
