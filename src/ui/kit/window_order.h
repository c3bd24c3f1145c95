// The order in which HUDs and windows are drawn. Higher numbers are in front.
#pragma once

namespace game {

inline constexpr int WindowOrder = 100;

}  // namespace game
