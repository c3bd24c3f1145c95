#include "classic/bikes/part_upgrades.h"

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
const Values& Product(const std::vector<Values>& ladder, int level) {
  return ladder.at(static_cast<size_t>(std::clamp<int>(level, 0, std::ssize(ladder) - 1)));
}

}  // namespace

void Improve(engine::SceneObject& bike, const UpgradesList& ladders, const CarLevels& levels) {
  const auto control = bike.Get<game::CarControl>();
  game::Upgrades& upgrades = *control->upgrades;

  const EngineValues& engine = Product(ladders.EngineUpgrade, levels.Speed);
  upgrades.engine_power_mul *= engine.Power;
  upgrades.engine_sound_pitch *= engine.SoundPitch;
  control->SetMaxSpeed(control->MaxSpeed + engine.TopSpeed);
  control->nitro->SetMaxCount(control->nitro->MaxCount() +
                              Product(ladders.NitroUpgrades, levels.Speed).Capacity);

  upgrades.tyres_grip_mul *= Product(ladders.TyresUpgrade, levels.Handling).Grip;
  upgrades.brake_mul *= Product(ladders.BrakesUpgrade, levels.Handling).BrakesMultiplier;
  const SuspensionValues& suspension = Product(ladders.SuspensionUpgrade, levels.Handling);
  for (const auto& wheel : control->wheels) {
    wheel->suspensionSpring.spring *= suspension.Spring;
    wheel->suspensionSpring.damper *= suspension.Damping;
  }

  const ChassisValues& chassis = Product(ladders.ChassisUpgrades, levels.Armor);
  upgrades.Health *= chassis.Health;
  bike.Get<game::DamageReciver>()->trafficDamageMultiplier /= chassis.Armor;
}

const UpgradesList& LaddersOf(const CarProps& car, engine::Resources& resources) {
  const std::string path = "StaticData/Classic/" + car.Upgrades;
  const auto* ladders = resources.Load<UpgradesList>(path);
  if (!ladders) throw engine::ContentError(path + ".json is missing");
  if (ladders->EngineUpgrade.empty() || ladders->NitroUpgrades.empty() ||
      ladders->TyresUpgrade.empty() || ladders->BrakesUpgrade.empty() ||
      ladders->SuspensionUpgrade.empty() || ladders->ChassisUpgrades.empty())
    throw engine::ContentError(path + ".json has an empty ladder");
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

float PartUpgrades::Armor() const {
  const int level = _storage->Level(_storage->Ridden(), CarParametr::Armor);
  return Product(Ladders().ChassisUpgrades, level).Armor;
}

void PartUpgrades::Begin() {
  const CarProps& car = _storage->Ridden();
  const auto level = [&](CarParametr what) { return _storage->Level(car, what); };
  Improve(*_race->player, Ladders(),
          {level(CarParametr::Speed), level(CarParametr::Handling), level(CarParametr::Armor)});
  _race->player->Get<game::MotoPainter>()->material->Set(engine::PaintSlot::Rider,
                                                         _storage->ColorOf(car));
}

}  // namespace classic
