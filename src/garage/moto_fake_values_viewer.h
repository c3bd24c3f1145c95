// Compares any other bike with the one that the player rides, both with all their steps. What both
// have is light, what the player would gain is green, and what he would lose is dark red. Dim green
// is what steps can add to the other bike.
#pragma once
#include <array>

#include "data/type_ids.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class PersistenceProgressService;
class UpgradeService;

/// One over the other, each as long as its value.
struct MotoFakeValueBar {
  engine::Ref<engine::Dashes> limitFiller, badFiller, goodFiller, currentFiller;

  /// 0 to 1: of the bike that is shown, of the one that is ridden, and how far the first can go.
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
