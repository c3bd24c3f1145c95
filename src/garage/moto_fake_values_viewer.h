// Any other bike beside the one that the player rides, both with all their steps: what both have is
// light, what he would gain shines, what he would lose is dark red.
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
  engine::Ref<engine::Dashes> badFiller, goodFiller, currentFiller;

  /// 0 to 1: of the bike that is shown, and of the one that is ridden.
  void ChangeValue(float shown, float ridden) const;
};

class MotoFakeValuesViewer : public engine::Component {
 public:
  static constexpr float FullAt = 11;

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
