// Compares another bike with the one that the player rides, including all upgrades. The part that
// both have is light. What the player would gain is green, what the player would lose is dark red.
// Dim green shows what upgrades can add to the other bike.
#pragma once
#include <array>

#include "data/type_ids.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class PersistenceProgressService;
class UpgradeService;

/// Four bars drawn over one another, each as long as its value.
struct MotoFakeValueBar {
  engine::Ref<engine::Dashes> limitFiller, badFiller, goodFiller, currentFiller;

  /// Sets the bars, from 0 to 1: the value of the bike on view, that of the player's bike, and the
  /// limit of the bike on view.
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
