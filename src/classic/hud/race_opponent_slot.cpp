#include "classic/hud/race_opponent_slot.h"

#include "bike/rival_colors.h"
#include "classic/levels/found_rivals.h"
#include "data/static_data_service.h"
#include "data/template_static_data.h"
#include "race/race.h"
#include "riders/personage_on_game_moto_spawner.h"

namespace classic {

void RaceOpponentSlotUI::Constructor(game::Race& race, FoundRivals& rivals,
                                     game::StaticDataService& staticData) {
  _race = &race;
  _rivals = &rivals;
  _staticData = &staticData;
}

/// Shows the name and flag of the rival with this slot's number. The lists of bikes and of names
/// have the same order.
void RaceOpponentSlotUI::Begin() {
  const bool isThere = number < _race->rivals.size() && number < _rivals->All().size();
  all->object.SetActive(isThere);
  if (!isThere) return;
  _bike = _race->rivals[number];
  const RaceModeEnemy& rival = _rivals->All()[number];
  name->text = rival.Name;
  flag->sprite = engine::Sprite::Named(_staticData->ForCountry(rival.Country).FlagAssetReference);
  const auto rider = _bike->Get<game::PersonageOnGameMotoSpawner>();
  if (rider) mark->color = game::RivalColor(rider->PersonageSeed);
}

void RaceOpponentSlotUI::OnUpdate() {
  if (_bike || cross->object.IsActive() || name->text.empty()) return;
  cross->object.SetActive(true);
  all->alpha = 0.45f;
}

}  // namespace classic
