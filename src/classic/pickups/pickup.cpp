/*
 * Draws a grade for an item once, when it starts, and shows or hides its glow to match.
 */
#include "classic/pickups/pickup.h"

#include "race/race.h"

namespace classic {

PickupGrade GamePickups::BonusProbability(float multiplier) const {
  if (!pickups_allowed) return PickupGrade::None;
  // The two draws are independent, and rare wins if both succeed. With the default chances and a
  // multiplier of 1, about 10% are rare and 0.9 * 30% = 27% normal.
  const bool isNormal = engine::random::Value() < probability_normal * multiplier;
  const bool isRare = engine::random::Value() < probability_rare * multiplier;
  return isRare ? PickupGrade::Rare : isNormal ? PickupGrade::Normal : PickupGrade::None;
}

void Pickup::OnStart() {
  constexpr float Strength = 0.5f;
  const auto pickups = _race->player ? _race->player->Get<GamePickups>() : nullptr;
  const auto grade =
      pickups ? pickups->BonusProbability(probability_multiplier) : PickupGrade::None;
  icon->object.SetActive(grade != PickupGrade::None);
  if (grade == PickupGrade::None) return;
  icon->lamp->Set(
      icon->slot,
      grade == PickupGrade::Rare ? pickups->pickup_rare_color : pickups->pickup_normal_color,
      Strength);
}

}  // namespace classic
