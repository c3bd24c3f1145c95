// How long things last after a rider is thrown off. The bike, the rider, the sparks and the camera
// share these times, so that they fit together.
#pragma once

namespace game {

// For this many seconds after the fall, the camera shows bike and rider. Then it shows only the
// rider.
inline constexpr float SeenTogether = 0.8f;
// For this many seconds after the fall, bike and rider stay near each other.
inline constexpr float CloseTogether = 1.2f;

}  // namespace game
