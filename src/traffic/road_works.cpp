#include "traffic/road_works.h"

namespace game {

void RoadWorks::OnUpdate() {
  // `Period`: s from flash to flash; `Lit`: s that a flash lasts.
  constexpr float Period = 0.9f, Lit = 0.55f;
  const float strength = std::fmod(engine::Time::Now(), double{Period}) < Lit ? 0.45f : 0.05f;
  const engine::Color amber = engine::Color::Hex(0xFFB04A);
  for (const auto slot : {engine::PaintSlot::LeftIndicator, engine::PaintSlot::RightIndicator})
    lamps->Set(slot, amber, strength);
}

}  // namespace game
