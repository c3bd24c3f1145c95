// Lists everything that blocks the road, apart from cars: closed barriers, trains and stones.
// Drivers brake for these hazards, and rivals steer around them.
#pragma once
#include <optional>

#include "engine/bounds.h"
#include "engine/scene/scene.h"

namespace game {

class RoadHazard;

class RoadHazards {
 public:
  struct Blocked {
    engine::Bounds place;  // where the hazard is, in world coordinates
    float speed = 0;       // m/s along the road; negative if the hazard moves toward the player
  };
  /// Returns the hazards between two z coordinates.
  std::vector<Blocked> Between(float from, float to) const;
  /// Removes moving hazards between two z coordinates, so that nothing hits a rider who starts
  /// again there.
  void MakeWay(float from, float to);

 private:
  friend class RoadHazard;
  std::vector<engine::Ref<RoadHazard>> _hazards;
};

/// Base class of everything that can block the road.
class RoadHazard : public engine::Component {
 public:
  void Constructor(RoadHazards& hazards) { _hazards = &hazards; }

  /// Returns the blocked part of the road, or none while the road is free.
  virtual std::optional<RoadHazards::Blocked> WhereBlocked() const = 0;
  /// Removes this hazard if it moves and could hit a rider between these two z coordinates.
  virtual void MakeWay(float /*from*/, float /*to*/) {}

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  RoadHazards* _hazards = nullptr;
};

}  // namespace game
