// A lane closed for a stretch: cones lead everybody aside, and behind them stands a barrier with a
// lit arrow. The traffic changes lanes in good time. Whoever rides into the barrier falls; cones
// only fly.
//
// A level says where its works are (TrafficSettings of data/level_static_data.h);
// the traffic's spawner sets them up.
#pragma once
#include "engine/physics/physics.h"
#include "engine/render/material.h"
#include "road/road_hazards.h"
#include "traffic/lane_shift.h"

namespace game {

class RoadWorks : public RoadHazard {
 public:
  // --- set by the template
  LaneShift detour;  // seen from the works
  engine::Ref<engine::Collider> barrier;
  std::shared_ptr<engine::Material> lamps;  // of arrow and barrier

  /// What nobody gets through, in the world.
  engine::Bounds Blocked() const { return barrier->WorldBounds(); }
  std::optional<RoadHazards::Blocked> WhereBlocked() const override {
    return RoadHazards::Blocked{Blocked()};
  }

 protected:
  void OnUpdate() override;
};

}  // namespace game
