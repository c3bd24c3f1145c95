/*
 * Turns the bought upgrade levels into changes on the live bike when a run starts. Begin loads the
 * lists for the bike being ridden through LaddersOf, works out three levels, and passes both to
 * Improve, which changes engine, nitro, tyres, brakes, suspension and armour. The rider's colour
 * is set last. Constructor must run first, because Begin reads the pointers that it stores.
 */
#include "classic/bikes/part_upgrades.h"

#include <fmt/format.h>

#include "bike/car_control.h"
#include "bike/health.h"
#include "bike/moto_painter.h"
#include "bike/nitro.h"
#include "bike/upgrades.h"
#include "engine/content/resources.h"
#include "race/race.h"

namespace classic {

namespace {

template <class Values>
const Values& ValuesAtLevel(const std::vector<Values>& ladder, int level) {
  // Levels outside the list use the nearest entry: with 4 entries, level 6 reads entry 3 and level
  // -2 reads entry 0.
  return ladder.at(static_cast<size_t>(std::clamp<int>(level, 0, std::ssize(ladder) - 1)));
}

}  // namespace

// Call this once per bike. Most values are multiplied or added onto what the bike already has, so
// a second call would stack the upgrades.
void Improve(engine::SceneObject& bike, const UpgradesList& ladders, const CarLevels& levels) {
  const auto control = bike.Get<game::CarControl>();
  game::Upgrades& upgrades = *control->upgrades;

  const EngineValues& engine = ValuesAtLevel(ladders.EngineUpgrade, levels.Speed);
  upgrades.engine_power_mul *= engine.Power;
  upgrades.engine_sound_pitch *= engine.SoundPitch;
  control->SetMaxSpeed(control->MaxSpeed + engine.TopSpeed);
  // Nitro has no level of its own and follows the Speed level.
  const NitroValues& nitro = ValuesAtLevel(ladders.NitroUpgrades, levels.Speed);
  control->nitro->SetMaxCount(control->nitro->MaxCount() + nitro.Capacity);
  control->nitro->Strength += nitro.Push;

  const TyresValues& tyres = ValuesAtLevel(ladders.TyresUpgrade, levels.Handling);
  upgrades.tyres_grip_mul *= tyres.Grip;
  upgrades.tyres_drift_coeff *= tyres.Drift;
  upgrades.tyres_skid_snd_mul *= tyres.Skid;
  const float brakes = ValuesAtLevel(ladders.BrakesUpgrade, levels.Handling).BrakesMultiplier;
  upgrades.brake_mul *= brakes;
  control->settings.coastingBrake *= brakes;
  const SuspensionValues& suspension = ValuesAtLevel(ladders.SuspensionUpgrade, levels.Handling);
  for (const auto& wheel : control->wheels) {
    wheel->suspensionSpring.spring *= suspension.Spring;
    wheel->suspensionSpring.damper *= suspension.Damping;
  }

  const ChassisValues& chassis = ValuesAtLevel(ladders.ChassisUpgrades, levels.Armor);
  // Health replaces the armour value, while the lines above scale or add to theirs.
  upgrades.armour = chassis.Health;
  // Dividing makes a higher Armor mean less damage: an Armor of 1.25 turns a multiplier of 1 into
  // 0.8.
  bike.Get<game::DamageReciver>()->trafficDamageMultiplier /= chassis.Armor;
}

const UpgradesList& LaddersOf(const CarProps& car, engine::Resources& resources) {
  const std::string path = "StaticData/Classic/" + car.Upgrades;
  const auto* ladders = resources.Load<UpgradesList>(path);
  if (!ladders)
    throw engine::ContentError(
        fmt::format("Car Storage.json: Upgrades of bike {}: {}.json is missing", car.carID, path));
  const auto check = [&](std::string_view name, size_t products) {
    // Index of the last upgrade. Index 0 of each list is the bike without upgrades.
    const int last = static_cast<int>(products) - 1;
    // Entry 0 is the bike without upgrades, so a list needs CanUp + 1 entries. With CanUp 5, a
    // list of 5 entries ends at step 4 and is refused.
    if (last < car.CanUp)
      throw engine::ContentError(fmt::format(
          "Car Storage.json: CanUp of bike {} is {}, but {} in {}.json ends with step {}",
          car.carID, car.CanUp, name, path, last));
  };
  check("EngineUpgrade", ladders->EngineUpgrade.size());
  check("NitroUpgrades", ladders->NitroUpgrades.size());
  check("TyresUpgrade", ladders->TyresUpgrade.size());
  check("BrakesUpgrade", ladders->BrakesUpgrade.size());
  check("SuspensionUpgrade", ladders->SuspensionUpgrade.size());
  check("ChassisUpgrades", ladders->ChassisUpgrades.size());
  return *ladders;
}

const UpgradesList& PartUpgrades::Ladders() const {
  return LaddersOf(_storage->Ridden(), *_resources);
}

void PartUpgrades::Constructor(CarStorage& storage, engine::Resources& resources,
                               game::Race& race) {
  _storage = &storage;
  _resources = &resources;
  _race = &race;
}

/// Returns the level of this upgrade on the current bike. A bike lent by the level has at least the
/// level of the player's own bike.
int PartUpgrades::Level(CarParametr what) const {
  // With a lent bike at level 2 and the player's own at level 4, the result is 4. That can lie
  // past the end of the lent bike's lists, where ValuesAtLevel uses the last entry.
  return std::max(_storage->Level(_storage->Ridden(), what),
                  _storage->Level(_storage->Selected(), what));
}

void PartUpgrades::Begin() {
  Improve(*_race->player, Ladders(),
          {Level(CarParametr::Speed), Level(CarParametr::Handling), Level(CarParametr::Armor)});
  _race->player->Get<game::MotoPainter>()->material->Set(engine::PaintSlot::Rider,
                                                         _storage->ColorOf(_storage->Ridden()));
}

}  // namespace classic
