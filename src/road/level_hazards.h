// What closes a lane of a level's road for good: works, a railway, stones, parked cars. The road
// has some of it in store, the rest is the level's own.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "road/road_plan.h"

namespace game {

class RoadLayout;
struct ScriptableAccident;

/// Stones and trains that come on this level alone (LevelActivities), as the road would have them.
struct OwnHazards {
  template <class Plan>
  struct Hazard {
    Plan plan;
    float distanceToActivate;  // m
  };
  std::vector<Hazard<TrainPlan>> trains;
  std::vector<Hazard<StonePlan>> stones;

  explicit OwnHazards(const ScriptableAccident& level);
};

/// Where road works that are wanted at z find level ground, by the road's height at each place.
/// None if that is too close to the gate.
std::optional<float> PlaceForWorks(const std::function<float(float)>& heightAt, float z,
                                   float finish);

/// What one may pick up on this level although it lies in a lane that ends so soon that nobody gets
/// out of it any more; each named with its place. `more` are places (x, z) of things that somebody
/// else lays out there.
std::vector<std::string> FindLures(const ScriptableAccident& level, const RoadLayout& road,
                                   const std::vector<engine::Vector2>& more = {});

}  // namespace game
