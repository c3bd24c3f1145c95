// How hard the police are, by the police level of the run.
#pragma once
#include <vector>

#include "data/json_firebase_parameter.h"
#include "data/type_ids.h"

namespace classic {

using game::legacy::PoliceMode;

/// From a level on.
struct PoliceSettings {
  RECORD(PoliceSettings);
  FIELD(int, StartLevel) = 0;
  FIELD(game::MotoTypeId, Bike) = game::MotoTypeId::PoliceChoper;
  FIELD(float, Mass) = 1250;  // kg
  FIELD(float, Power) = 1;    // times that of his bike
  /// That one blow may cost the player while they chase him.
  FIELD(float, DamageMax) = 10;
  /// 2: he weaves beside the player, and comes back sooner after a blow.
  FIELD(int, AIDifficulty) = 1;
};

struct PoliceSettingsList {
  RECORD(PoliceSettingsList);
  FIELD(std::vector<PoliceSettings>, Levels);

  /// The last row that begins at or below that level.
  const PoliceSettings& ForLevel(int policeLevel) const;
};

/// Each mode has its own rows.
int PoliceLevelOf(PoliceMode mode);

}  // namespace classic
