// How a road is divided into lanes. All roads are four lanes wide, but a level may use only some.
#pragma once
#include <optional>

#include "data/traffic_settings.h"

namespace game {

inline constexpr float LaneWidth = 4;         // m
inline constexpr float RightSteerBorder = 3;  // m, how far right a bike may steer

/// x of the double yellow line, m. It separates the two directions. If all cars come toward the
/// player, it still parts the two halves of the road.
inline float MiddleLine(TrafficType traffic) {
  return traffic == TrafficType::TwoSide ? 0 : -LaneWidth;
}

/// x of the left edge of a level's lanes, m.
float LeftEdge(LineCount lines);
/// x up to which a bike may steer left, m. Throws for an unknown kind of road.
float LeftSteerBorder(LineCount lines);

/// x of the middle of the lane with the ramps, m. Ramps stand beside the middle line, in the half
/// without cars. None if cars use both halves.
std::optional<float> RampLane(LineCount lines);

/// True if cars at x come toward the player.
bool IsOncomingLane(TrafficType traffic, LineCount lines, float x);
/// x of the middle of the nearest lane in the player's direction, m. Returns `x` itself if there is
/// none.
float NearestOwnLane(TrafficType traffic, LineCount lines, float x);

}  // namespace game
