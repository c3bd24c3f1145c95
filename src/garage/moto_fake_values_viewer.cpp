/*
 * Compares two bikes by filling overlaid bars, reading the ridden bike from the player's save on
 * each call.
 */
#include "garage/moto_fake_values_viewer.h"

#include "garage/upgrade_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void MotoFakeValueBar::ChangeValue(float shown, float ridden, float limit) const {
  limitFiller->fill = limit;
  // With shown 0.7 and ridden 0.5, current gets 0.5 and good 0.7, so green is the part beyond 0.5.
  currentFiller->fill = std::min(shown, ridden);
  goodFiller->fill = shown > ridden ? shown : 0;
  badFiller->fill = shown < ridden ? ridden : 0;
}

void MotoFakeValuesViewer::Show(MotoTypeId moto) {
  const MotoTypeId ridden = _progress->Player().Moto.Selected;
  for (size_t i = 0; i < bars.size(); ++i) {
    // The order of `bars` must match the values of Characteristic.
    const auto& upgrade = _upgrades->Of(static_cast<Characteristic>(i));
    bars[i].ChangeValue(ShareOfBar(upgrade.ValueWhenOwned(moto)),
                        ShareOfBar(upgrade.ValueWhenOwned(ridden)),
                        ShareOfBar(upgrade.Limit(moto)));
  }
}

}  // namespace game
