// The strength of the police bikes for each police level.
#pragma once
#include <vector>

#include "data/json_firebase_parameter.h"
#include "data/type_ids.h"

namespace engine {
class Resources;
}

namespace classic {

using game::legacy::PoliceMode;

/// Settings for the police levels from `StartLevel` up to the `StartLevel` of the next row.
struct PoliceSettings {
  RECORD(PoliceSettings);
  FIELD(int, StartLevel) = 0;
  FIELD(game::MotoTypeId, Bike) = game::MotoTypeId::PoliceChoper;
  FIELD(float, Mass) = 1250;  // mass of the bike, kg
  FIELD(float, Power) = 1;    // the bike's own power is multiplied by this
  /// The highest damage of a single hit to the player during a chase.
  FIELD(float, DamageMax) = 10;
  /// Difficulty of the riders. At 2 they weave beside the player and return sooner after a hit.
  FIELD(int, AIDifficulty) = 1;
};

struct PoliceSettingsList {
  RECORD(PoliceSettingsList);
  FIELD(std::vector<PoliceSettings>, Levels);

  /// Returns the row of `Levels` that counts for this police level.
  const PoliceSettings& ForLevel(int policeLevel) const;
};

/// Loads the settings for all police levels. Throws if there are none.
const PoliceSettingsList& LoadPoliceSettings(engine::Resources& resources);

/// Returns the police level for a difficulty. Each difficulty has its own row in Police.json.
int PoliceLevelOf(PoliceMode mode);

}  // namespace classic
