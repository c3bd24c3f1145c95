// Distances at a closed lane: where cars drive past it, and where a signal warns of it.
#pragma once

namespace game {

/// Cars pass a closed lane at this distance from the road's middle line, m. A bike still fits
/// between the cars and the obstacle.
inline constexpr float PassingLine = 2.1f;
/// Distance from the warning signal over a lane to the obstacle that closes the lane, m. At full
/// speed the player would see the obstacle itself too late.
inline constexpr float SignalBefore = 150;

}  // namespace game
