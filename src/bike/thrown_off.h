// Times in a crash, in s after the rider was thrown off. The bike, rider, sparks and camera use the
// same times, so that all of them stay in view together.
#pragma once

namespace game {

// Time for which the camera shows bike and rider, s. Afterwards it shows only the rider.
inline constexpr float SeenTogether = 0.8f;
// Time after the fall for which bike and rider stay near each other, s.
inline constexpr float CloseTogether = 1.2f;

}  // namespace game
