// Applies the bought upgrades and the colour to the player's bike at the start of a run.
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

 private:
  /// Returns the effects of each upgrade level for the current bike.
  const UpgradesList& Ladders() const;
  int Level(CarParametr what) const;

  CarStorage* _storage = nullptr;
  engine::Resources* _resources = nullptr;
  game::Race* _race = nullptr;
};

/// Loads the effects of a bike's upgrades. Throws an error with the bike's name if the file is
/// missing or has too few levels.
const UpgradesList& LaddersOf(const CarProps& car, engine::Resources& resources);

/// Applies the upgrades of Speed, Handling and Armour to a bike that has no upgrades yet.
void Improve(engine::SceneObject& bike, const UpgradesList& ladders, const CarLevels& levels);

}  // namespace classic
