#include "traffic/road_works.h"

namespace game {

void RoadWorks::OnUpdate() {
  constexpr float FlashInterval = 0.9f;  // s from one flash of the lamps to the next
  constexpr float FlashTime = 0.55f;     // s that a flash of the lamps lasts
  const float strength =
      std::fmod(engine::Time::Now(), double{FlashInterval}) < FlashTime ? 0.45f : 0.05f;
  const engine::Color amber = engine::Color::Hex(0xFFB04A);
  for (const auto slot : {engine::PaintSlot::LeftIndicator, engine::PaintSlot::RightIndicator})
    lamps->Set(slot, amber, strength);
}

}  // namespace game
