// Lanes that road works or a broken down lorry close on a level's road, each with the way round it.
// Together with what the road itself has in store they say where drivers and riders leave their
// lanes.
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

  /// For a race: all is open, and drivers keep to where the road leads them.
  void Begin(std::vector<LaneShift> roadDetours);
  /// Where there is level ground for it, z. None too close to the gate.
  std::optional<float> PlaceFor(const legacy::TrafficSettings& setting, float start,
                                float finish) const;
  engine::Task<> Close(legacy::TrafficSettings setting, float z);
  /// Between these two z; and nobody swerves any more where nothing stands.
  void Open(float from, float to);
  /// The world has moved back by one round of the road.
  void MoveBack(float way);

  const std::vector<Closure>& All() const { return _closures; }
  /// Of the player's half of the road. It stays at its place.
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
  std::vector<LaneShift> _detours;  // those of the road, then one for each closure
};

}  // namespace game
