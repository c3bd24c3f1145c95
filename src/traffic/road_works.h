// A closed stretch of a lane. Cones lead traffic aside. After the cones comes a barrier with a lit
// arrow. Riders who hit the barrier fall, but cones just fly away.
//
// The level says where road works are (TrafficSettings of data/level_static_data.h). The traffic's
// spawner sets them up.
#pragma once
#include "engine/physics/physics.h"
#include "engine/render/material.h"
#include "road/road_hazards.h"
#include "traffic/lane_shift.h"

namespace game {

class RoadWorks : public RoadHazard {
 public:
  // --- set by the template
  LaneShift detour;  // detour around the road works, relative to their position
  engine::Ref<engine::Collider> barrier;
  std::shared_ptr<engine::Material> lamps;  // the lamps of the arrow and the barrier

  /// Returns the bounds of the barrier in the world.
  engine::Bounds Blocked() const { return barrier->WorldBounds(); }
  std::optional<RoadHazards::Blocked> WhereBlocked() const override {
    return RoadHazards::Blocked{Blocked()};
  }

 protected:
  void OnUpdate() override;
};

}  // namespace game
