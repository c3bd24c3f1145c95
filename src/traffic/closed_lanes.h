// Closes lanes with road works or a broken-down lorry, and opens them again. Also lists all detours
// for drivers and riders: around these closed lanes, and around obstacles that belong to the road.
#pragma once
#include <optional>

#include "data/legacy/traffic_settings.h"
#include "engine/async/task.h"
#include "traffic/road_works.h"

namespace game {

class GameFactory;
class LevelRoadService;

class ClosedLanes : public engine::Component {
 public:
  struct Closure {
    engine::Ref<RoadWorks> works;
    LaneShift detour;
  };

  void Constructor(GameFactory& factory, const LevelRoadService& road);

  /// Opens all lanes for a new race. `roadDetours` lead around obstacles that are part of the road,
  /// such as parked cars.
  void Begin(std::vector<LaneShift> roadDetours);
  /// Returns the z of the first place for road works that is not on a slope. Returns none if this
  /// place is too close to the finish or to other road works.
  std::optional<float> PlaceFor(const legacy::TrafficSettings& setting, float start,
                                float finish) const;
  engine::Task<> Close(legacy::TrafficSettings setting, float z);
  /// Opens the lanes between these two z, and removes their detours.
  void Open(float from, float to);
  /// Moves the detours back together with the world when a new lap begins (see WorldLoop).
  void MoveBack(float distance);

  const std::vector<Closure>& All() const { return _closures; }
  /// Returns the detours on the player's half of the road. You may keep a pointer to the list. It
  /// is updated when lanes are closed or opened.
  const std::vector<LaneShift>& Detours() const { return _detours; }

 protected:
  void OnDestroyed() override { Open(-INFINITY, INFINITY); }

 private:
  void GatherDetours();
  engine::Task<> PutSignal(engine::Ref<RoadWorks> works, bool isRight, float z);

  GameFactory* _factory = nullptr;
  const LevelRoadService* _road = nullptr;
  std::vector<Closure> _closures;
  std::vector<LaneShift> _roadDetours;
  std::vector<LaneShift> _detours;  // first the road's own detours, then one for each closed lane
};

}  // namespace game
