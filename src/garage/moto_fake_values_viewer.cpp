#include "garage/moto_fake_values_viewer.h"

#include "data/i_static_data_service.h"
#include "data/item_static_data.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void MotoFakeValueBar::ChangeValue(float shown, float ridden) const {
  currentFiller->fill = std::min(shown, ridden);
  goodFiller->fill = shown > ridden ? shown : 0;
  badFiller->fill = shown < ridden ? ridden : 0;
}

void MotoFakeValuesViewer::Show(MotoTypeId moto) {
  const MotoFakeValues& shown = _staticData->ForCar(moto).FakeValuesBase;
  const MotoFakeValues& ridden =
      _staticData->ForCar(_progress->Player().Moto.Selected).FakeValuesBase;
  constexpr int MotoFakeValues::*Values[] = {&MotoFakeValues::Speed, &MotoFakeValues::Power,
                                             &MotoFakeValues::Nitro};
  for (size_t i = 0; i < bars.size(); ++i) {
    const auto share = [&](const MotoFakeValues& of) {
      return engine::Clamp01(static_cast<float>(of.*Values[i]) / FullAt);
    };
    bars[i].ChangeValue(share(shown), share(ridden));
  }
}

}  // namespace game
