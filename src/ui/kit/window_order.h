// The drawing order of HUDs and windows. Higher numbers are in front.
#pragma once

namespace game {

inline constexpr int WindowOrder = 100;

}  // namespace game
