// Everything that blocks a lane during a whole race: road works, railways, falling stones and
// parked cars. Some of these obstacles belong to the road, others to the level.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/function_ref.h"
#include "road/road_plan.h"

namespace game {

class RoadLayout;
struct ScriptableAccident;

/// Calls `addStones` or `addTrain` for all stones and trains that only this level has. The level
/// lists them in LevelActivities. They start when the player is `distance` metres away.
void ForEachOwnHazard(const ScriptableAccident& level,
                      engine::FunctionRef<void(const StonePlan& stones, float distance)> addStones,
                      engine::FunctionRef<void(const TrainPlan& train, float distance)> addTrain);

/// Finds a flat part of the road for road works, at `z` or farther ahead. `heightAt` returns the
/// height of the road. Returns none if the place would be too close to the finish.
std::optional<float> PlaceForWorks(engine::FunctionRef<float(float)> heightAt, float z,
                                   float finish);

/// Finds road works that would stand somewhere else than the level's file says, because the road
/// slopes there or ends. Returns one line of text for each of them.
std::vector<std::string> FindMovedWorks(const ScriptableAccident& level, const RoadLayout& road);

/// Finds items that lead the player into a blocked lane when it is too late to leave that lane.
/// Returns one line of text for each item. `more` adds items that the road's file does not have, as
/// (x, z).
std::vector<std::string> FindLures(const ScriptableAccident& level, const RoadLayout& road,
                                   const std::vector<engine::Vector2>& more = {});

/// Finds gates that stand in a tunnel or under a bridge, where the player sees them too late. The
/// finish is the last gate. Returns one line of text for each of them.
std::vector<std::string> FindHiddenGates(const ScriptableAccident& level, const RoadLayout& road);

}  // namespace game
