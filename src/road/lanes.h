// How a road is divided. All roads are four lanes wide; a level uses some of them.
#pragma once
#include <optional>

#include "data/traffic_settings.h"

namespace game {

inline constexpr float LaneWidth = 4;         // m
inline constexpr float RightSteerBorder = 3;  // m: how far right a bike may steer

/// Where the two yellow lines lie, m: between the player's way and the other one. Where everybody
/// comes toward him, in his lanes too, they still part both halves of the road.
inline float MiddleLine(TrafficType traffic) {
  return traffic == TrafficType::TwoSide ? 0 : -LaneWidth;
}

/// Where the lanes of a level end on the left, m.
float LeftEdge(LineCount lines);
/// How far left a bike may steer, m. Throws for a road that does not exist.
float LeftSteerBorder(LineCount lines);

/// The middle of the lane with the ramps, m: beside the middle line, in the half that cars leave
/// free. Elsewhere there are none.
std::optional<float> RampLane(LineCount lines);

/// Do cars come toward whoever rides at x?
bool IsOncomingLane(TrafficType traffic, LineCount lines, float x);
/// The middle of the nearest lane that leads the player's way, m. Where none does: x itself.
float NearestOwnLane(TrafficType traffic, LineCount lines, float x);

}  // namespace game
