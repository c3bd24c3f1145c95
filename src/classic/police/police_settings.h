// The strength of the police bikes for each police level.
#pragma once
#include <vector>

#include "data/json_firebase_parameter.h"
#include "data/type_ids.h"

namespace classic {

using game::legacy::PoliceMode;

/// Settings that apply from one police level up to the next row.
struct PoliceSettings {
  RECORD(PoliceSettings);
  FIELD(int, StartLevel) = 0;
  FIELD(game::MotoTypeId, Bike) = game::MotoTypeId::PoliceChoper;
  FIELD(float, Mass) = 1250;  // mass of the bike, kg
  FIELD(float, Power) = 1;    // factor on the bike's own power
  /// The highest damage of a single hit to the player during a chase.
  FIELD(float, DamageMax) = 10;
  /// Difficulty of the riders. At 2 they weave beside the player and return sooner after a hit.
  FIELD(int, AIDifficulty) = 1;
};

struct PoliceSettingsList {
  RECORD(PoliceSettingsList);
  FIELD(std::vector<PoliceSettings>, Levels);

  /// Returns the settings for this police level. If it has no row, uses the next lower one.
  const PoliceSettings& ForLevel(int policeLevel) const;
};

/// Returns the police level of a mode. Each mode has its own rows.
int PoliceLevelOf(PoliceMode mode);

}  // namespace classic
