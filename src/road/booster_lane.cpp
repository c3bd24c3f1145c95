#include "road/booster_lane.h"

#include "road/level_road_service.h"

namespace game {

void BoosterLane::OnStart() {
  auto& road = world.Services()->Get<LevelRoadService>();
  for (const auto& arrow : arrows) {
    const engine::Vector3 place = arrow->transform.Position();
    road.Place(arrow->transform, {place.x, 0, place.z});
  }
}

void BoosterLane::OnUpdate() {
  constexpr double FlashesPerSecond = 1.7;
  constexpr float Dark = 0.16f, Lit = 0.75f;  // brightness of an arrow between and in flashes
  for (size_t i = 0; i < lights.size(); ++i) {
    const double delay = static_cast<double>(i) / static_cast<double>(lights.size());
    const double flashes = engine::Time::Now() * FlashesPerSecond - delay;
    // How much of an arrow's flash is left: 1 at its start, 0 at its end.
    const float left = 1 - static_cast<float>(flashes - std::floor(flashes));
    lights[i]->Set(engine::PaintSlot::LeftIndicator, Light, engine::Lerp(Dark, Lit, left * left));
  }
}

}  // namespace game
