/*
 * Scales a table row into the speed and handling factors, and multiplies a step from the
 * parameters for nitro. Constructor must run first, since it supplies both. Suspension reads its
 * factors once, in OnStart, so handling points set later do not reach the springs.
 */
#include "bike/upgrades.h"

#include "data/static_data_service.h"
#include "engine/log.h"

namespace game {
namespace {

/// The table of upgrades has no rows for the highest levels. They use its last row, made stronger
/// in steps. Returns the number of steps: 1 up to level 32, then one more for each level.
float StepsBeyond(int level) {
  return engine::Clamp(static_cast<float>(level - 31), 1, 1000);
}

}  // namespace

void Upgrades::Constructor(legacy::FirebaseParameters& parameters,
                           const StaticDataService& staticData) {
  _parameters = &parameters;
  _table = &staticData.Riding().Upgrades;
}

// Levels below 0 use the first row. The table needs at least one row, or the clamp has no valid
// range.
const UpgradeRow& Upgrades::RowOf(int level) const {
  return _table->at(static_cast<size_t>(std::clamp(level, 0, LastLevel())));
}

void Upgrades::SetPoints(int speed, int handling, int nitro) {
  UpgradeHandle(handling);
  UpgradeSpeed(speed);
  UpgradeNitro(nitro);
}

void Upgrades::UpgradeSpeed(int level) {
  const UpgradeRow& row = RowOf(level);
  float growth = 1;
  if (level > LastLevel()) {
    engine::log::Info("{} SpeedUpgrade is out of range ({})", object.name, level);
    growth = StepsBeyond(level) * 1.05f;
  }
  // Within the table, a row value of 2 gives a factor of 1.
  engine_power_mul = row.enginePower * growth * 0.5f;
  engine_sound_pitch = row.enginePitch * growth;
  engine_sound_volume = row.engineVolume * growth * 0.5f;
}

void Upgrades::UpgradeHandle(int level) {
  const UpgradeRow& row = RowOf(level);
  float growth = 1, calmer = 1;
  if (level > LastLevel()) {
    engine::log::Info("{} HandleUpgrade is out of range ({})", object.name, level);
    growth = 1 + 0.05f * StepsBeyond(level);
    calmer = 1 - 0.05f * StepsBeyond(level);
  }
  tyres_grip_mul = row.grip * growth;
  // Drift shrinks while grip grows: two steps beyond the table give 1.1 * 0.9 = 0.99 of the last
  // row's drift.
  tyres_drift_coeff = row.drift * growth * calmer;
  tyres_skid_snd_mul = row.skidSound * growth;
  brake_mul = row.brakes * growth;
  suspension_width_mul = row.suspensionWidth * growth;
  suspension_length_mul = row.suspensionLength * growth;
  suspension_spring_mul = row.suspensionSpring * growth;
  suspension_damping_mul = row.suspensionDamping * growth;
}

void Upgrades::UpgradeNitro(int level) {
  // Level 3 with a step of 10 gives 30. A bike without nitro is skipped.
  if (nitro) nitro->SetMaxCount(_parameters->NitroCapacityUpgradeStep * static_cast<float>(level));
}

}  // namespace game
