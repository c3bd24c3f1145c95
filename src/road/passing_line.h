// Where cars drive as long as the other lane is closed, and where that is announced.
#pragma once

namespace game {

/// m from the middle of the road: a bike still fits between them and what closes the lane.
inline constexpr float PassingLine = 2.1f;
/// m before what closes a lane a signal hangs over it: at full speed the thing itself is seen late.
inline constexpr float SignalBefore = 150;

}  // namespace game
