// Where cars drive as long as the other lane is closed.
#pragma once

namespace game {

/// m from the middle of the road: a bike still fits between them and what closes the lane.
inline constexpr float PassingLine = 2.1f;

}  // namespace game
