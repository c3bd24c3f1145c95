#include "road/environment.h"

#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/animation/ease.h"
#include "engine/render/graphics.h"
#include "race/race.h"
#include "road/weather_view.h"

namespace game {

void Environment::Constructor(engine::Graphics& graphics, Race& race,
                              LevelDescriptionService& levels) {
  _graphics = &graphics;
  _race = &race;
  _levels = &levels;
}

float Environment::RiddenShare() const {
  const auto& player = _race->player;
  if (!player) return 0;
  const auto& level = _levels->ForLevel(_race->level);
  const float distance = player->transform.Position().z - static_cast<float>(level.StartDistance);
  return engine::Clamp(distance / level.LevelLength, 0.f, 1.f);
}

/// Changes the sky each time the player has ridden another 0.4% of the race. Smaller changes could
/// not be seen.
void Environment::OnUpdate() {
  constexpr float LeastChange = 0.004f;
  const float ridden = RiddenShare();
  if (std::abs(ridden - _shown) < LeastChange) return;
  _shown = ridden;
  _graphics->air = engine::Atmosphere::Blend(air, later, engine::Ease::InOut(ridden));
  // The lightning ends after the first of these shares of the race, and the rain after the second.
  constexpr float LastLightning = 0.25f, LastDrop = 0.65f;
  if (clearing) clearing->amount = 1 - engine::InverseLerp(LastLightning, LastDrop, ridden);
}

}  // namespace game
