// What each bought step of a bike brings: a ladder of products for each of its parts, from the bare
// bike up. assets/StaticData/Classic/Upgrades.json has them.
//
// The values are factors on what the bike is by itself. No bike has more steps than its ladders.
#pragma once
#include <vector>

#include "engine/content/record.h"

namespace classic {

struct EngineValues {
  RECORD(EngineValues);
  FIELD(float, Power) = 1;
  FIELD(float, TopSpeed) = 0;  // m/s more
  FIELD(float, SoundPitch) = 1;
};
struct NitroValues {
  RECORD(NitroValues);
  FIELD(float, Capacity) = 0;  // of the tank, more
  FIELD(float, Push) = 0;      // harder, as a share
};
struct TyresValues {
  RECORD(TyresValues);
  FIELD(float, Grip) = 1;
  FIELD(float, Drift) = 1;  // how much power is lost while sliding
  FIELD(float, Skid) = 1;   // of their squealing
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
  FIELD(float, Armor) = 1;  // a knock costs so much less
};

struct UpgradesList {
  RECORD(UpgradesList);
  // Bought with Speed.
  FIELD(std::vector<EngineValues>, EngineUpgrade);
  FIELD(std::vector<NitroValues>, NitroUpgrades);
  // With Handling.
  FIELD(std::vector<TyresValues>, TyresUpgrade);
  FIELD(std::vector<BrakesValues>, BrakesUpgrade);
  FIELD(std::vector<SuspensionValues>, SuspensionUpgrade);
  // With Armour.
  FIELD(std::vector<ChassisValues>, ChassisUpgrades);
};

}  // namespace classic
