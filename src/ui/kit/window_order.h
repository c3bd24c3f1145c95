// In which order whole screens lie over each other: HUDs below, windows above.
#pragma once

namespace game {

inline constexpr int WindowOrder = 100;

}  // namespace game
