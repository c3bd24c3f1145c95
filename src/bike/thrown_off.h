// How long a fall is one picture. Bike, rider, sparks and camera keep to these times, or one of
// them would leave it too early. s since he was thrown off.
#pragma once

namespace game {

inline constexpr float SeenTogether = 0.8f;   // bike and rider; then a cut shows him alone
inline constexpr float CloseTogether = 1.2f;  // so long they stay near each other

}  // namespace game
