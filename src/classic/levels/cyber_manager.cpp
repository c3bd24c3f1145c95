/*
 * Loads maps of levels from a resource, gives each level a time limit, and tracks the player's
 * place in them. The place is saved as two counters: levels passed over all maps, and maps passed.
 * They must agree, because the index within the current map is the first counter minus the levels
 * of the maps before it. Won therefore advances both at the end of a map, and SetProgress derives
 * the second from the first.
 */
#include "classic/levels/cyber_manager.h"

#include <fmt/format.h>

#include <algorithm>

#include "classic/purse/archive.h"
#include "data/firebase_parameters.h"
#include "engine/content/content_error.h"
#include "engine/content/resources.h"

namespace classic {

namespace {

constexpr const char* MapProgressKey = "CyberMapProgress";
constexpr const char* MapsPath = "StaticData/Classic/Cyber";

/// Returns the level's time limit, s. If the level does not set a limit, takes it from `times`.
int TimeOf(const Accident& level, int map, const game::legacy::CyberLevelTimes& times) {
  if (level.TimeOnStart > 0) return level.TimeOnStart;
  // The table may be shorter than the list of maps or levels, so both indexes are tested; a
  // missing entry leads to the error below.
  const auto at = static_cast<size_t>(map), number = static_cast<size_t>(level.number);
  if (at < times.Tier.size() && number < times.Tier[at].Times.size())
    return static_cast<int>(times.Tier[at].Times[number]);
  throw engine::ContentError(
      fmt::format("{}.json: Maps[{}].Levels[{}] needs a TimeOnStart", MapsPath, map, level.number));
}

}  // namespace

CyberManager::CyberManager(PlayedLevel& played, const LevelBook& book, engine::Resources& resources,
                           Archive& archive, GiftGiver& giver,
                           game::legacy::FirebaseParameters& parameters)
    : LevelManager(played), _archive(archive), _giver(giver) {
  const CyberMaps* rows = resources.Load<CyberMaps>(MapsPath);
  if (!rows || rows->Maps.empty())
    throw engine::ContentError(std::string(MapsPath) + ".json: there is no map");
  for (const CyberMapRow& row : rows->Maps) {
    const int number = static_cast<int>(_maps.size());
    const auto place = fmt::format("Cyber.json: Maps[{}].Levels", number);
    Map& map = _maps.emplace_back(Map{row.Name, book.Make(row.Levels, place), row.WinBonus});
    if (map.levels.empty())
      throw engine::ContentError(fmt::format("{}.json: Maps[{}] has no Levels", MapsPath, number));
    for (Accident& level : map.levels)
      level.TimeOnStart = TimeOf(level, number, parameters.CyberTimes);
  }
}

int CyberManager::Progress() const {
  return _archive.GetCount(ProgressKey);
}
int CyberManager::MapProgress() const {
  return _archive.GetCount(MapProgressKey);
}
int CyberManager::LevelsBefore(int map) const {
  int levels = 0;
  for (int i = 0; i < std::min(map, static_cast<int>(_maps.size())); ++i)
    levels += static_cast<int>(_maps[static_cast<size_t>(i)].levels.size());
  return levels;
}

void CyberManager::SetProgress(int progress) {
  const int maps = static_cast<int>(_maps.size());
  // Saved first, because the loop below reads the limited value back through Progress(). With two
  // maps of 5 levels, 7 passes the first map (5 <= 7) but not the second (10 > 7), so the map
  // counter becomes 1.
  _archive.SetInt(ProgressKey, std::clamp(progress, 0, LevelsBefore(maps)));
  int passed = 0;
  while (passed < maps && LevelsBefore(passed + 1) <= Progress()) ++passed;
  _archive.SetInt(MapProgressKey, passed);
}

const CyberManager::Map& CyberManager::GetMap() const {
  // After the last map the counter equals the number of maps; the remainder then leads back to the
  // first map and keeps the index valid.
  return _maps[static_cast<size_t>(MapProgress()) % _maps.size()];
}
int CyberManager::GetCurrentLevelIndex() const {
  // Limits the saved number of the level, because the map may have fewer levels now.
  const int last = static_cast<int>(GetMap().levels.size()) - 1;
  return std::clamp(Progress() - LevelsBefore(MapProgress()), 0, last);
}

Accident CyberManager::GetLevel() {
  if (!IsFullPassed()) return GetMap().levels.at(static_cast<size_t>(GetCurrentLevelIndex()));
  // The `first` passed for levels is a bool that becomes 1 or 0, so a map with a single level
  // still offers that one.
  const auto any = [](const auto& things, int first) -> const auto& {
    return things[static_cast<size_t>(
        engine::random::Range(first, static_cast<int>(things.size())))];
  };
  const auto& levels = any(_maps, 0).levels;
  // Picks a random level. Skips the first one of a map, which is only an introduction.
  return any(levels, levels.size() > 1);
}

void CyberManager::Won(const Accident&, bool) {
  if (IsFullPassed()) return;
  const bool wasLast = GetCurrentLevelIndex() + 1 == static_cast<int>(GetMap().levels.size());
  if (wasLast) {
    // Must come before the map counter goes up, because GetMap() would then return the next map
    // and the wrong bonus would be given.
    _passedMap = &GetMap();
    _giver.Give(_passedMap->winBonus);
    _archive.SetInt(MapProgressKey, MapProgress() + 1);
  }
  _archive.SetInt(ProgressKey, Progress() + 1);
}

}  // namespace classic
