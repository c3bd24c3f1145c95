#include "bike/upgrades.h"

#include "engine/log.h"

namespace game {
namespace {

struct Row {
  float enginePower, enginePitch, engineVolume;
  float grip, drift, skidSound;
  float brakes;
  float suspensionWidth, suspensionLength, suspensionSpring, suspensionDamping;
};

// By level, from the first ride to the best bike there is.
constexpr Row Table[] = {
    {0.5f, 0.7f, 0.8f, 0.5f, 25, 0.5f, 0.33f, 1, 1, 0.9f, 0.25f},
    {0.55f, 0.77f, 0.82f, 0.57f, 25, 0.52f, 0.39f, 1, 1, 0.93f, 0.5f},
    {0.6f, 0.83f, 0.83f, 0.63f, 25, 0.53f, 0.44f, 1, 1, 0.97f, 0.75f},
    {0.65f, 0.9f, 0.85f, 0.7f, 25, 0.55f, 0.5f, 1, 1, 1, 1},
    {0.69f, 0.87f, 0.88f, 0.72f, 25, 0.58f, 0.63f, 1, 0.9f, 1, 1},
    {0.735f, 0.83f, 0.92f, 0.73f, 25, 0.52f, 0.77f, 1, 0.8f, 1, 1},
    {0.775f, 0.8f, 0.95f, 0.77f, 25, 0.65f, 0.9f, 1, 0.7f, 1, 1},
    {0.815f, 0.87f, 1, 0.83f, 20, 0.65f, 1.03f, 1.03f, 0.7f, 1, 1},
    {0.86f, 0.93f, 1.05f, 0.92f, 15, 0.65f, 1.17f, 1.07f, 0.7f, 1, 1},
    {0.9f, 1, 1.1f, 1, 12, 0.65f, 1.3f, 1.1f, 0.7f, 1, 1},
    {0.935f, 1.07f, 1.13f, 1.02f, 12, 0.68f, 1.37f, 1.13f, 0.7f, 1, 1},
    {0.965f, 1.13f, 1.17f, 1.03f, 11, 0.72f, 1.43f, 1.17f, 0.7f, 1, 1},
    {1, 1.2f, 1.2f, 1.05f, 10, 0.75f, 1.5f, 1.2f, 0.7f, 1, 1},
    {1.015f, 1.22f, 1.22f, 1.07f, 10, 0.77f, 1.58f, 1.23f, 0.68f, 1.03f, 1.03f},
    {1.035f, 1.23f, 1.23f, 1.09f, 9, 0.78f, 1.67f, 1.27f, 0.67f, 1.07f, 1.07f},
    {1.05f, 1.25f, 1.25f, 1.1f, 9, 0.8f, 1.75f, 1.3f, 0.65f, 1.1f, 1.1f},
    {1.065f, 1.27f, 1.27f, 1.11f, 9, 0.82f, 1.83f, 1.3f, 0.63f, 1.12f, 1.12f},
    {1.085f, 1.28f, 1.28f, 1.12f, 9, 0.83f, 1.92f, 1.3f, 0.62f, 1.13f, 1.13f},
    {1.1f, 1.3f, 1.3f, 1.14f, 9, 0.85f, 2, 1.3f, 0.6f, 1.15f, 1.15f},
    {1.11f, 1.32f, 1.32f, 1.15f, 9, 0.87f, 2.05f, 1.32f, 0.59f, 1.15f, 1.15f},
    {1.115f, 1.33f, 1.33f, 1.16f, 8, 0.88f, 2.1f, 1.33f, 0.59f, 1.15f, 1.15f},
    {1.125f, 1.35f, 1.35f, 1.17f, 8, 0.9f, 2.15f, 1.35f, 0.58f, 1.15f, 1.15f},
    {1.135f, 1.37f, 1.37f, 1.18f, 8, 0.92f, 2.18f, 1.37f, 0.57f, 1.2f, 1.17f},
    {1.14f, 1.38f, 1.38f, 1.19f, 7, 0.93f, 2.22f, 1.38f, 0.56f, 1.25f, 1.18f},
    {1.15f, 1.4f, 1.4f, 1.2f, 7, 0.95f, 2.25f, 1.4f, 0.55f, 1.3f, 1.2f},
    {1.165f, 1.4f, 1.4f, 1.21f, 7, 0.97f, 2.28f, 1.43f, 0.53f, 1.3f, 1.2f},
    {1.185f, 1.4f, 1.4f, 1.23f, 7, 0.98f, 2.32f, 1.47f, 0.52f, 1.3f, 1.2f},
    {1.2f, 1.4f, 1.4f, 1.25f, 7, 1, 2.35f, 1.5f, 0.5f, 1.3f, 1.2f},
    {1.215f, 1.4f, 1.4f, 1.27f, 7, 1.02f, 2.38f, 1.53f, 0.48f, 1.3f, 1.2f},
    {1.235f, 1.4f, 1.4f, 1.3f, 7, 1.03f, 2.42f, 1.57f, 0.47f, 1.3f, 1.2f},
};
constexpr int LastLevel = std::size(Table) - 1;

/// Beyond the table values go on growing from its last row. Levels 30 and 31 are the same step.
float StepsBeyond(int level) {
  return engine::Clamp(static_cast<float>(level - 31), 1, 1000);
}

const Row& RowOf(int level) {
  return Table[std::clamp(level, 0, LastLevel)];
}

}  // namespace

void Upgrades::LoadCarData(int speed, int handling, int nitro) {
  UpgradeHandle(handling);
  UpgradeSpeed(speed);
  UpgradeNitro(nitro);
}

void Upgrades::UpgradeSpeed(int level) {
  const Row& row = RowOf(level);
  float growth = 1;
  if (level > LastLevel) {
    engine::log::Info("{} SpeedUpgrade is out of range ({})", object.name, level);
    growth = StepsBeyond(level) * 1.05f;
  }
  engine_power_mul = row.enginePower * growth * 0.5f;
  engine_sound_pitch = row.enginePitch * growth;
  engine_sound_volume = row.engineVolume * growth * 0.5f;
}

void Upgrades::UpgradeHandle(int level) {
  const Row& row = RowOf(level);
  float growth = 1, calmer = 1;
  if (level > LastLevel) {
    engine::log::Info("{} HandleUpgrade is out of range ({})", object.name, level);
    growth = 1 + 0.05f * StepsBeyond(level);
    calmer = 1 - 0.05f * StepsBeyond(level);
  }
  tyres_grip_mul = row.grip * growth;
  tyres_drift_coeff = row.drift * growth * calmer;
  tyres_skid_snd_mul = row.skidSound * growth;
  brake_mul = row.brakes * growth;
  suspension_width_mul = row.suspensionWidth * growth;
  suspension_length_mul = row.suspensionLength * growth;
  suspension_spring_mul = row.suspensionSpring * growth;
  suspension_damping_mul = row.suspensionDamping * growth;
}

void Upgrades::UpgradeNitro(int level) {
  if (nitro) nitro->SetMaxCount(_parameters->NitroCapacityUpgradeStep * static_cast<float>(level));
}

}  // namespace game
