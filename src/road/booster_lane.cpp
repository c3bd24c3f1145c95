#include "road/booster_lane.h"

namespace game {

void BoosterLane::OnUpdate() {
  constexpr double Rounds = 1.7;  // flashes a second
  constexpr float Dark = 0.16f, Lit = 0.75f;
  for (size_t i = 0; i < lights.size(); ++i) {
    const double behind = static_cast<double>(i) / static_cast<double>(lights.size());
    const double round = engine::Time::Now() * Rounds - behind;
    // Time left in this flash. Falls from 1 to 0.
    const float left = 1 - static_cast<float>(round - std::floor(round));
    lights[i]->Set(engine::PaintSlot::LeftIndicator, Light, engine::Lerp(Dark, Lit, left * left));
  }
}

}  // namespace game
