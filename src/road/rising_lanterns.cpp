#include "road/rising_lanterns.h"

#include "race/race.h"
#include "road/decor_chance.h"

namespace game {

using engine::Vector3;

/// Places the lanterns at random, far enough apart not to touch.
void RisingLanterns::OnStart() {
  constexpr float LanternSpacing = 4.5f;  // distance between two lanterns, m along the road
  constexpr float SideOffset = 5;  // every second lantern stands this much farther to the side, m
  constexpr float Spread = 1.5f;   // largest random shift of a lantern, m
  for (size_t i = 0; i < lanterns.size(); ++i) {
    const auto place = [&](float middle) { return middle + decor_chance::Range(-Spread, Spread); };
    lanterns[i]->transform.SetLocalPosition(
        {place(i % 2 ? SideOffset : 0), 0.1f, place(LanternSpacing * static_cast<float>(i))});
    _speeds.push_back(decor_chance::Range(3.5f, 9.f));
  }
}

void RisingLanterns::OnUpdate() {
  // Lanterns rise between these two distances ahead of the player, m.
  constexpr float Ahead = 420, Behind = -20;
  constexpr float SwaySpeed = 0.4f;  // greatest speed of a lantern to the side, m/s
  const auto& player = _race->player;
  if (!player) return;
  const float time = static_cast<float>(engine::Time::Now()), step = engine::Time::Delta();
  const float z = player->transform.Position().z;
  for (size_t i = 0; i < _speeds.size(); ++i) {
    engine::Transform& lantern = lanterns[i]->transform;
    const float distance = lantern.Position().z - z;
    if (distance > Ahead || distance < Behind) continue;
    lantern.Translate(Vector3(SwaySpeed * std::sin(time + static_cast<float>(i)), _speeds[i], 0) *
                      step);
  }
}

}  // namespace game
