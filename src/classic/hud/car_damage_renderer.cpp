#include "classic/hud/car_damage_renderer.h"

#include <algorithm>
#include <utility>

#include "ui/kit/style.h"

namespace classic {

void CarDamageRenderer::Follow(CarDamage& damage) {
  damage.DamageRecived.Add(this, &CarDamageRenderer::Damage);
  damage.Repaired.Add(this, &CarDamageRenderer::Repaired);
}

void CarDamageRenderer::Damage(BikePart part, int stage) {
  const auto last = static_cast<int>(colors.size()) - 1;
  parts[static_cast<size_t>(part)]->color =
      colors[static_cast<size_t>(std::clamp(stage - 1, 0, last))];
  _stages[static_cast<size_t>(part)] = stage;
  _timeLeft = showTime;
}

void CarDamageRenderer::Repaired() {
  for (const auto& part : parts) part->color = game::White;
  if (std::ranges::max(std::exchange(_stages, {})) == 0) return;
  _timeLeft = showTime;
  animator.Play("Repaired");
}

void CarDamageRenderer::OnUpdate() {
  _timeLeft = std::max(0.f, _timeLeft - engine::Time::Delta());
  const bool isSeen = _timeLeft > 0 || std::ranges::max(_stages) >= alwaysShowDamageStage;
  panel->TargetPositionX(panel->target_default.x + (isSeen ? 0 : away));
}

}  // namespace classic
