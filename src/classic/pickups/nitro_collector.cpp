/*
 * Turns three race events into nitro for the player's bike, with a fixed number of points for each
 * kind, read once from the balance data.
 */
#include "classic/pickups/nitro_collector.h"

#include "bike/nitro.h"
#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "race/race.h"

namespace classic {

void NitroCollector::Constructor(game::Race& race, game::StaticDataService& staticData) {
  _race = &race;
  const auto& gameplay = staticData.Balance().Gameplay;
  // With the flag off, the rate is 0, and Collect drops it before it touches the tank.
  _perOvertake = gameplay.HasNitroForOvertake ? gameplay.NitroPerOvertake : 0;
  _perNearMiss = gameplay.NitroPerNearMiss;
  _perTouchDown = gameplay.NitroPerTouchDown;
}

void NitroCollector::Begin() {
  _race->Overtaken.Add(this, &NitroCollector::Overtaken);
  _race->NearMissed.Add(this, &NitroCollector::NearMissed);
  _race->TouchedDown.Add(this, &NitroCollector::TouchedDown);
}
/// Adds nitro to the tank, but not while nitro is burning.
void NitroCollector::Collect(Object bike, float points) {
  // The race events can also name other bikes, which get nothing here.
  if (bike != _race->player || points <= 0) return;
  const auto nitro = bike->Get<game::Nitro>();
  if (nitro->CanUseNitro && !nitro->IsActive()) nitro->Add(points);
}

}  // namespace classic
