// Everything that blocks a lane during a whole race: road works, railways, falling stones and
// parked cars. Some of these obstacles belong to the road, others to the level.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "road/road_plan.h"

namespace game {

class RoadLayout;
struct ScriptableAccident;

/// Stones and trains that only this level has. They come from its LevelActivities.
struct OwnHazards {
  template <class Plan>
  struct Hazard {
    Plan plan;
    float distanceToActivate;  // m from the player to the obstacle
  };
  std::vector<Hazard<TrainPlan>> trains;
  std::vector<Hazard<StonePlan>> stones;

  explicit OwnHazards(const ScriptableAccident& level);
};

/// Finds level ground for road works, at `z` or behind it. `heightAt` returns the height of the
/// road. Returns none if the place would be too close to the finish.
std::optional<float> PlaceForWorks(const std::function<float(float)>& heightAt, float z,
                                   float finish);

/// Finds items that lead the player into a blocked lane, too late to leave it. Returns one line for
/// each item. `more` are positions of further items (x, z).
std::vector<std::string> FindLures(const ScriptableAccident& level, const RoadLayout& road,
                                   const std::vector<engine::Vector2>& more = {});

}  // namespace game
