// Where cars drive past a closed lane, and where that is announced.
#pragma once

namespace game {

/// m from the middle line of the road to cars that pass a closed lane. A bike still fits between
/// them and the obstacle.
inline constexpr float PassingLine = 2.1f;
/// m from the signal over a lane to the obstacle that closes it. At full speed the obstacle itself
/// would be seen too late.
inline constexpr float SignalBefore = 150;

}  // namespace game
