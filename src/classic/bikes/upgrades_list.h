// The effect of each upgrade on the parts of a bike, from assets/StaticData/Classic/Upgrades.json.
// The first entry of each list is the bike without upgrades.
//
// The bike's own values are multiplied by these values, unless noted. Each list needs an entry for
// every upgrade level.
#pragma once
#include <vector>

#include "engine/content/record.h"

namespace classic {

struct EngineValues {
  RECORD(EngineValues);
  FIELD(float, Power) = 1;
  FIELD(float, TopSpeed) = 0;  // added to the top speed, m/s
  FIELD(float, SoundPitch) = 1;
};
struct NitroValues {
  RECORD(NitroValues);
  FIELD(float, Capacity) = 0;  // points added to the size of the nitro tank
  FIELD(float, Push) = 0;      // share by which nitro pushes harder; 0.1 is 10%
};
struct TyresValues {
  RECORD(TyresValues);
  FIELD(float, Grip) = 1;
  FIELD(float, Drift) = 1;  // multiplies the power that the bike loses while it slides
  FIELD(float, Skid) = 1;   // multiplies the squealing of the tyres
};
struct BrakesValues {
  RECORD(BrakesValues);
  FIELD(float, BrakesMultiplier) = 1;
};
struct SuspensionValues {
  RECORD(SuspensionValues);
  FIELD(float, Spring) = 1;
  FIELD(float, Damping) = 1;
};
struct ChassisValues {
  RECORD(ChassisValues);
  FIELD(float, Health) = 1;
  FIELD(float, Armor) = 1;  // number by which the damage of each hit is divided
};

struct UpgradesList {
  RECORD(UpgradesList);
  // Effects of the upgrade "Speed".
  FIELD(std::vector<EngineValues>, EngineUpgrade);
  FIELD(std::vector<NitroValues>, NitroUpgrades);
  // Effects of the upgrade "Handling".
  FIELD(std::vector<TyresValues>, TyresUpgrade);
  FIELD(std::vector<BrakesValues>, BrakesUpgrade);
  FIELD(std::vector<SuspensionValues>, SuspensionUpgrade);
  // Effects of the upgrade "Armour".
  FIELD(std::vector<ChassisValues>, ChassisUpgrades);
};

}  // namespace classic
