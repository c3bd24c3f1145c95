// Makes the player's bike of a run what he has bought for it, part by part, and gives it its
// colour.
#pragma once
#include "classic/bikes/car_storage.h"
#include "classic/bikes/upgrades_list.h"
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class Race;
}

namespace classic {

class PartUpgrades final : public engine::Component, public IRunPart {
 public:
  void Constructor(CarStorage& storage, engine::Resources& resources, game::Race& race);

  void Begin() override;
  /// How much less a knock costs.
  float Armor() const;

 private:
  /// Of the bike that is ridden.
  const UpgradesList& Ladders() const;

  CarStorage* _storage = nullptr;
  engine::Resources* _resources = nullptr;
  game::Race* _race = nullptr;
};

/// What the steps of a bike bring. An error names the bike, if its file is missing or ends before
/// its last step.
const UpgradesList& LaddersOf(const CarProps& car, engine::Resources& resources);

/// The levels of Speed, Handling and Armour, written into a bike that is as it was built.
void Improve(engine::SceneObject& bike, const UpgradesList& ladders, const CarLevels& levels);

}  // namespace classic
