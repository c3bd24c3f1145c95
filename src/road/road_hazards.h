// What is in riders' way besides cars: closed gates, trains, stones. Each says itself where it is;
// drivers brake for it, and rivals look for a way past.
#pragma once
#include <optional>
#include <vector>

#include "engine/bounds.h"
#include "engine/scene/scene.h"

namespace game {

class RoadHazard;

class RoadHazards {
 public:
  struct Blocked {
    engine::Bounds place;  // in the world
    float speed = 0;       // m/s along the road; below 0 it comes toward the player
  };
  /// All that matter to somebody who rides between these two z.
  std::vector<Blocked> Between(float from, float to) const;
  /// Somebody gets up again there: what would run him over is gone.
  void MakeWay(float from, float to);

 private:
  friend class RoadHazard;
  std::vector<engine::Ref<RoadHazard>> _hazards;
};

/// The base of whatever can be in the way.
class RoadHazard : public engine::Component {
 public:
  void Constructor(RoadHazards& hazards) { _hazards = &hazards; }

  /// None while everybody may pass.
  virtual std::optional<RoadHazards::Blocked> WhereBlocked() const = 0;
  /// Somebody gets up again between these two z. What does not move may stay.
  virtual void MakeWay(float /*from*/, float /*to*/) {}

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  RoadHazards* _hazards = nullptr;
};

}  // namespace game
