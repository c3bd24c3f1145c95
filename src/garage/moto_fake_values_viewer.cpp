#include "garage/moto_fake_values_viewer.h"

#include "garage/upgrade_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void MotoFakeValueBar::ChangeValue(float shown, float ridden) const {
  currentFiller->fill = std::min(shown, ridden);
  goodFiller->fill = shown > ridden ? shown : 0;
  badFiller->fill = shown < ridden ? ridden : 0;
}

void MotoFakeValuesViewer::Show(MotoTypeId moto) {
  const MotoTypeId ridden = _progress->Player().Moto.Selected;
  for (size_t i = 0; i < bars.size(); ++i) {
    const auto& upgrade = _upgrades->Of(static_cast<Characteristic>(i));
    const auto share = [&](MotoTypeId of) {
      return engine::Clamp01(static_cast<float>(upgrade.Brings(of)) / FullAt);
    };
    bars[i].ChangeValue(share(moto), share(ridden));
  }
}

}  // namespace game
