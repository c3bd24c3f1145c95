// How a road is divided. All roads are four lanes wide; a level uses some of them.
#pragma once
#include "data/traffic_settings.h"

namespace game {

inline constexpr float LaneWidth = 4;         // m
inline constexpr float RightSteerBorder = 3;  // m: how far right a bike may steer

/// Where the lanes of a level end on the left, m.
float LeftEdge(LineCount lines);
/// How far left a bike may steer, m. Throws for a road that does not exist.
float LeftSteerBorder(LineCount lines);

}  // namespace game
