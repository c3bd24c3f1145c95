/*
 * Keeps a list of closures, each pairing a road works object with its detour in world coordinates,
 * and merges them with the road's own detours into one list for drivers. PlaceFor finds a z but
 * reserves nothing; Close then creates the object there and adds its detour. Each change to either
 * source must end in GatherDetours, or drivers would follow outdated detours.
 */
#include "traffic/closed_lanes.h"

#include "content/game_factory.h"
#include "engine/log.h"
#include "road/level_hazards.h"
#include "road/level_road_service.h"
#include "road/passing_line.h"
#include "road/road_barrier.h"
#include "road/road_layout.h"

namespace game {

void ClosedLanes::Constructor(GameFactory& factory, const LevelRoadService& road) {
  _factory = &factory;
  _road = &road;
}

// Open already gathers once, but with the previous race's road detours, so the list is gathered
// again after they are replaced.
void ClosedLanes::Begin(std::vector<LaneShift> roadDetours) {
  Open(-INFINITY, INFINITY);
  _roadDetours = std::move(roadDetours);
  GatherDetours();
}

std::optional<float> ClosedLanes::PlaceFor(const legacy::TrafficSettings& setting, float start,
                                           float finish) const {
  // Two obstacles that are closer together than this could close both lanes, m.
  constexpr float LeastDistance = 200;
  const auto height = [this](float z) { return _road->PointOnDistance(z).y; };
  const float wanted = start + static_cast<float>(setting.Start);
  const auto place = PlaceForWorks(height, wanted, finish);
  if (!place) {
    engine::log::Warning("Obstacle close to finish: at {} m of {}", wanted, finish);
    return {};
  }
  if (*place != wanted)
    engine::log::Warning("Obstacle at {} m moves to {} m, where the road is flat", wanted, *place);
  // Measures from the place found, not the wanted one: if 1000 m moves to 1040 m, works at 1200 m
  // are only 160 m away and rule it out.
  for (const Closure& closure : _closures)
    if (closure.works && std::abs(closure.works->transform.Position().z - *place) < LeastDistance) {
      engine::log::Warning("Obstacle left out: another one closes a lane near {} m", *place);
      return {};
    }
  return place;
}

// Takes the setting by value, so that it stays valid while the coroutine waits. The sign of the
// random number picks the side: a range from 1 to 2 always gives the right.
engine::Task<> ClosedLanes::Close(legacy::TrafficSettings setting, float z) {
  const bool isRight = engine::random::Range(setting.probability.x, setting.probability.y) >= 0;
  const float height = _road->HasRoad() ? _road->PointOnDistance(z).y : 0;
  const auto object =
      co_await _factory->Create(setting.Obstacle + (isRight ? "/Right" : "/Left"),
                                world.FindByName("Level"), engine::Pose{{0, height, z}});
  const auto works = object->Get<RoadWorks>();
  LaneShift detour = works->detour;
  // The detour is stored relative to the works, so moving it back by -z shifts it forward to their
  // place.
  detour.MoveBack(-z);
  _closures.push_back({works, detour});
  GatherDetours();
  co_await PutSignal(works, isRight, z);
}

/// Adds the signal that shows the closed lane, at the usual distance before the road works.
engine::Task<> ClosedLanes::PutSignal(engine::Ref<RoadWorks> works, bool isRight, float z) {
  constexpr float Spacing = 15;  // the signal stands at a multiple of this, between parked cars, m
  // For example, 872 m is rounded to 870 m.
  const float at = std::round((z - SignalBefore) / Spacing) * Spacing;
  const engine::Vector3 place{LanesRight + BarrierSettings().fromLane, _road->PointOnDistance(at).y,
                              at};
  const auto signal = co_await _factory->Create(isRight ? "LaneSignal/First" : "LaneSignal/Second",
                                                world.FindByName("Level"), engine::Pose{place});
  // The lane may have been opened while the signal was being created. Then there is no parent to
  // remove it later.
  if (works)
    signal->SetParent(&works->object);  // removed together with the road works
  else
    signal->Destroy();
}

void ClosedLanes::Open(float from, float to) {
  std::erase_if(_closures, [&](const Closure& closure) {
    // Works that are already gone count as lying at `from`, so their leftover detour is removed
    // too.
    const float z = closure.works ? closure.works->transform.Position().z : from;
    if (z < from || z > to) return false;
    if (closure.works) closure.works->object.Destroy();
    return true;
  });
  GatherDetours();
}

void ClosedLanes::MoveBack(float distance) {
  for (LaneShift& detour : _roadDetours) detour.MoveBack(distance);
  for (Closure& closure : _closures) closure.detour.MoveBack(distance);
  GatherDetours();
}

// Refills the same vector, so pointers to the list stay valid, but pointers to single detours may
// not.
void ClosedLanes::GatherDetours() {
  _detours = _roadDetours;
  for (const Closure& closure : _closures) _detours.push_back(closure.detour);
}

}  // namespace game
