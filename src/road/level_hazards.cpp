#include "road/level_hazards.h"

#include <fmt/format.h>

#include "data/level_static_data.h"
#include "road/booster_lane.h"
#include "road/lanes.h"
#include "road/pickable_item_spawners.h"
#include "road/road_layout.h"

namespace game {

using engine::Vector2;

void ForEachOwnHazard(const ScriptableAccident& level,
                      engine::FunctionRef<void(const StonePlan& stones, float distance)> addStones,
                      engine::FunctionRef<void(const TrainPlan& train, float distance)> addTrain) {
  if (level.TrafficType != TrafficType::Forward) return;
  const auto start = static_cast<float>(level.StartDistance);
  for (const LevelActivity& activity : level.LevelActivities) {
    const float at = start + activity.Position.z;
    const auto distance = static_cast<float>(activity.ActivationDistance);
    if (activity.Type == LevelActivityTypeId::Rock)
      addStones({.At = at, .X = activity.Position.x}, distance);
    if (activity.Type == LevelActivityTypeId::Train) addTrain({.At = at}, distance);
  }
}

/// Finds a flat place for cones and barriers. If the road slopes at `z`, searches farther ahead.
std::optional<float> PlaceForWorks(engine::FunctionRef<float(float)> heightAt, float z,
                                   float finish) {
  constexpr float LeastDistance = 50;  // least distance from the cones to the finish, m
  constexpr float SearchStep = 60;     // if a place is on a slope, tries again this far ahead, m
  constexpr float FlatLength = 40;     // m of flat road needed both before and past road works
  constexpr float HeightTolerance = 0.15f;  // a road that rises or falls less counts as flat, m
  const auto isSlope = [&](float place) {
    const float height = heightAt(place);
    return std::abs(heightAt(place - FlatLength) - height) > HeightTolerance ||
           std::abs(heightAt(place + FlatLength) - height) > HeightTolerance;
  };
  while (z < finish && isSlope(z)) z += SearchStep;
  if (finish - z >= LeastDistance) return z;
  return {};
}

namespace {

/// A lane that is blocked between two z coordinates.
struct ClosedLane {
  float from, to;
  bool isRight;
  const char* obstacle;
};

/// Returns the z at which the level's file places the road works.
float WantedPlace(const ScriptableAccident& level, const legacy::TrafficSettings& works) {
  return static_cast<float>(level.StartDistance) + static_cast<float>(works.Start);
}

/// Returns the z at which the road works stand, or none if there is no room for them.
std::optional<float> PlaceOf(const ScriptableAccident& level, const legacy::TrafficSettings& works,
                             const RoadLayout& road) {
  const auto height = [&](float z) { return road.Height(z); };
  return PlaceForWorks(height, WantedPlace(level, works), level.FinishDistance());
}

std::vector<ClosedLane> ClosedLanesOf(const ScriptableAccident& level, const RoadLayout& road) {
  std::vector<ClosedLane> closed;
  for (const legacy::TrafficSettings& works : level.TrafficSettings) {
    constexpr float BlockedLength = 18;  // m; from the barrier to the end of a broken-down lorry
    if (!works.IsObstacle) continue;
    const auto place = PlaceOf(level, works, road);
    if (place && works.probability.y >= 0)
      closed.push_back({*place, *place + BlockedLength, true, "road works"});
    if (place && works.probability.x < 0)
      closed.push_back({*place, *place + BlockedLength, false, "road works"});
  }
  if (level.TrafficType != TrafficType::Forward || road.IsRing()) return closed;
  const auto addTrain = [&](const TrainPlan& train, float = 0) {
    closed.push_back({train.At, train.At + train.Length, true, "a railway"});
  };
  const auto addStones = [&](const StonePlan& stones, float = 0) {
    closed.push_back({stones.At - StonePlan::RollLength, stones.At, stones.X > 0, "stones"});
  };
  ForEachOwnHazard(level, addStones, addTrain);
  for (const TrainPlan& train : road.Plan().Trains) addTrain(train);
  for (const StonePlan& stones : road.Plan().Stones) addStones(stones);
  for (const CarEnemyTrigger& box : road.Triggers())
    if (box.Parking == DirectionParking::Stay && box.IsFor(level.TrafficType, level.LineCount))
      closed.push_back({box.At - CarEnemyTrigger::PlaceLength * static_cast<float>(box.Room),
                        box.At, box.Lane == RoadSide::Right, "parked cars"});
  return closed;
}

}  // namespace

std::vector<std::string> FindMovedWorks(const ScriptableAccident& level, const RoadLayout& road) {
  std::vector<std::string> moved;
  for (const legacy::TrafficSettings& works : level.TrafficSettings)
    if (works.IsObstacle && PlaceOf(level, works, road) != WantedPlace(level, works))
      moved.push_back(fmt::format(
          "there is no room for road works at {} m: the road slopes there, or the race ends",
          works.Start));
  return moved;
}

std::vector<std::string> FindLures(const ScriptableAccident& level, const RoadLayout& road,
                                   const std::vector<Vector2>& more) {
  constexpr float LaneChangeLength = 75;  // distance needed to leave the lane at full speed, m
  // A bike can pass an obstacle if the bike's middle is at most this far inside the closed lane, m.
  constexpr float FreeWidth = 0.3f;
  const auto start = static_cast<float>(level.StartDistance);
  std::vector<std::string> problems;
  const std::vector<ClosedLane> closed = ClosedLanesOf(level, road);
  const auto check = [&](float x, float z, std::string_view what) {
    if (z < start || z > level.FinishDistance()) return;
    x = OnOwnSide(x, MiddleLine(level.TrafficType));
    for (const ClosedLane& lane : closed) {
      const bool isInLane = (lane.isRight ? x : -x) > FreeWidth && std::abs(x) < LaneWidth;
      if (isInLane && z > lane.from - LaneChangeLength && z < lane.to)
        problems.push_back(fmt::format("{} at {:.0f} m leads into {} at {:.0f} m", what, z - start,
                                       lane.obstacle, lane.from - start));
    }
  };
  for (const PickablePlace& place : road.Pickables())
    check(place.position.x, place.position.z, engine::NameOf(place.type));
  for (const BoosterPlan& booster : road.Plan().Boosters)
    check(booster.X, booster.At + BoosterLane::Arrows * BoosterLane::Apart, "a booster");
  for (const legacy::TrafficSettings& wave : level.TrafficSettings)
    if (wave.IsCoin)
      for (const Vector2& place : CoinWave(start + static_cast<float>(wave.Start), wave.Count))
        check(place.x, place.y, "a wave of coins");
  for (const Vector2& place : more) check(place.x, place.y, "a gem");
  return problems;
}

std::vector<std::string> FindHiddenGates(const ScriptableAccident& level, const RoadLayout& road) {
  constexpr float Thin = 2;  // signs and garlands are shorter than this, and hide no gate, m
  const int gates = level.GatesCount + 1;
  std::vector<std::string> problems;
  for (int gate = 1; gate <= gates; ++gate) {
    const float way = level.LevelLength * static_cast<float>(gate) / static_cast<float>(gates);
    const float place = static_cast<float>(level.StartDistance) + way;
    for (const Ceiling& above : road.Ceilings())
      if (above.to - above.from > Thin && place >= above.from && place < above.to)
        problems.push_back(
            fmt::format("the gate at {:.0f} m stands in a tunnel or under a bridge", way));
  }
  return problems;
}

}  // namespace game
