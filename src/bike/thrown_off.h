// Times after a crash, in s since the rider was thrown off. Bike, rider, sparks and camera all use
// them, so that they stay in the frame together.
#pragma once

namespace game {

inline constexpr float SeenTogether = 0.8f;  // bike and rider are in the frame; then only the rider
inline constexpr float CloseTogether = 1.2f;  // bike and rider stay near each other

}  // namespace game
