#include "classic/pickups/crystals.h"

#include "classic/pickups/pickup.h"
#include "engine/physics/physics.h"
#include "race/race.h"
#include "sound/sound_effect_service.h"

namespace classic {

/// Gives the crystal to the bike that touches it. A bike has several colliders, but only the first
/// one to touch the crystal counts.
void CrystalItem::OnTriggerEnter(engine::Collider& other) {
  const auto rider = other.Body();
  const auto collector = rider ? rider->object.Get<CrystalCollector>() : nullptr;
  if (!body || !collector) return;
  collector->CollectCrystal(*this);
  _sounds->GetCoin();
  body->Play(rider->object);
  body = nullptr;
  object.Destroy();
}

void CrystalInfo::Begin() {
  _race->player->Add<GamePickups>().pickups_allowed = true;
  _race->player->Add<CrystalCollector>().CollectCrystal.Add(this, &CrystalInfo::Add);
}

void CrystalInfo::Add(const CrystalItem& crystal) {
  using enum game::PickableTypeId;
  constexpr std::array Kinds{Crystal1, Crystal2, Crystal3};
  const auto kind = static_cast<size_t>(std::ranges::find(Kinds, crystal.type) - Kinds.begin());
  if (kind < Kinds.size()) infos[kind]->text = std::to_string(++_counts[kind]);
}

}  // namespace classic
