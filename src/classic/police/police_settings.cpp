/*
 * Loads the table of police strength, picks the row for a police level, and maps each difficulty
 * to a level.
 */
#include "classic/police/police_settings.h"

#include <stdexcept>

#include "engine/content/resources.h"
#include "engine/log.h"

namespace classic {

const PoliceSettings& PoliceSettingsList::ForLevel(int policeLevel) const {
  const PoliceSettings* found = nullptr;
  // The last row that starts at or below the level wins, so rows must be in ascending order. With
  // starts 1, 100 and 1001, level 250 gets the second row.
  for (const PoliceSettings& row : Levels)
    if (row.StartLevel <= policeLevel) found = &row;
  if (found) return *found;
  // Reached when the level is below every start.
  engine::log::Error("No police settings for police level {}: the first ones count", policeLevel);
  return Levels.at(0);
}

const PoliceSettingsList& LoadPoliceSettings(engine::Resources& resources) {
  constexpr const char* Path = "StaticData/Classic/Police";
  const auto* settings = resources.Load<PoliceSettingsList>(Path);
  if (!settings || settings->Levels.empty())
    throw engine::ContentError(std::string(Path) + ".json is missing or empty");
  return *settings;
}

int PoliceLevelOf(PoliceMode mode) {
  switch (mode) {
    case PoliceMode::Easy:
      return 1;
    case PoliceMode::Hard:
      return 100;
    case PoliceMode::Insane:
      return 1001;
  }
  throw std::out_of_range("no such police mode");
}

}  // namespace classic
