// Compares Speed, Power and Nitro of the selected bike with the bike that the player rides. Each
// bar has four colours. Light is what both bikes have. Green is what the player would gain, and
// dark red what the player would lose. Dim green is what upgrades can add to the selected bike.
#pragma once
#include <array>

#include "data/type_ids.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class PersistenceProgressService;
class UpgradeService;

/// Four bars drawn over each other, one for each colour.
struct MotoFakeValueBar {
  engine::Ref<engine::Dashes> limitFiller, badFiller, goodFiller, currentFiller;

  /// Fills the four bars. Each value is from 0 to 1: `shown` for the selected bike, `limit` for the
  /// selected bike with all upgrades, and `ridden` for the player's bike.
  void ChangeValue(float shown, float ridden, float limit) const;
};

class MotoFakeValuesViewer : public engine::Component {
 public:
  std::array<MotoFakeValueBar, 3> bars;  // Speed, Power, Nitro; set by the template

  void Constructor(UpgradeService& upgrades, PersistenceProgressService& progress) {
    _upgrades = &upgrades;
    _progress = &progress;
  }
  void Show(MotoTypeId moto);

 private:
  UpgradeService* _upgrades = nullptr;
  PersistenceProgressService* _progress = nullptr;
};

}  // namespace game
