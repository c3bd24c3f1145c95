// How a road is divided into lanes. All roads are four lanes wide, but a level may use only some.
#pragma once
#include <optional>

#include "data/traffic_settings.h"

namespace game {

inline constexpr float LaneWidth = 4;         // m
inline constexpr float RightSteerBorder = 3;  // largest x to which a bike may steer, m

/// Returns x of the double yellow line, m. The line divides the road into two halves, even if all
/// cars drive in the same direction.
inline float MiddleLine(TrafficType traffic) {
  return traffic == TrafficType::TwoSide ? 0 : -LaneWidth;
}

/// Returns x of the left edge of a level's lanes, m.
float LeftEdge(LineCount lines);
/// Returns the smallest x to which a bike may steer, m. Throws for an unknown kind of road.
float LeftSteerBorder(LineCount lines);

/// Returns x of the lane with the ramps, m. Ramps stand beside the middle line, in the half without
/// cars. Returns none if cars use both halves.
std::optional<float> RampLane(LineCount lines);

/// True if cars at this x drive toward the player.
bool IsOncomingLane(TrafficType traffic, LineCount lines, float x);
/// Returns x of the middle of the nearest lane whose cars drive in the player's direction, m.
/// Returns `x` itself if no lane does.
float NearestOwnLane(TrafficType traffic, LineCount lines, float x);

}  // namespace game
