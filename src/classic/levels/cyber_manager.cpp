#include "classic/levels/cyber_manager.h"

#include <algorithm>

#include "classic/purse/archive.h"
#include "data/firebase_parameters.h"
#include "engine/content/content_error.h"
#include "engine/content/resources.h"

namespace classic {

namespace {

constexpr const char* ProgressKey = "CyberProgress";
constexpr const char* MapProgressKey = "CyberMapProgress";
constexpr const char* Path = "StaticData/Classic/Cyber";

}  // namespace

CyberManager::CyberManager(PlayedLevel& played, const LevelBook& book, engine::Resources& resources,
                           Archive& archive, GiftGiver& giver,
                           game::legacy::FirebaseParameters& parameters)
    : LevelManager(played), _archive(archive), _giver(giver) {
  const CyberMaps* rows = resources.Load<CyberMaps>(Path);
  if (!rows || rows->Maps.empty())
    throw engine::ContentError(std::string(Path) + ".json: there is no map");
  for (const CyberMapRow& row : rows->Maps) {
    Map& map = _maps.emplace_back(Map{row.Name, book.Make(row.Levels), row.WinBonus});
    const auto& times = parameters.CyberTimes.Tier.at(_maps.size() - 1).Times;
    for (Accident& level : map.levels)
      level.TimeOnStart = static_cast<int>(times.at(static_cast<size_t>(level.number)));
  }
}

int CyberManager::Progress() const {
  return _archive.GetCount(ProgressKey);
}
int CyberManager::MapProgress() const {
  return _archive.GetCount(MapProgressKey);
}

void CyberManager::SetProgress(int progress) {
  const int inMap = static_cast<int>(_maps.front().levels.size());
  const int all = inMap * static_cast<int>(_maps.size());
  _archive.SetInt(ProgressKey, std::clamp(progress, 0, all));
  _archive.SetInt(MapProgressKey, Progress() / inMap);
}

const CyberManager::Map& CyberManager::GetMap() const {
  return _maps[static_cast<size_t>(MapProgress()) % _maps.size()];
}
int CyberManager::GetCurrentLevelIndex() const {
  return Progress() % static_cast<int>(GetMap().levels.size());
}

Accident CyberManager::GetLevel() {
  if (!IsFullPassed()) return GetMap().levels.at(static_cast<size_t>(GetCurrentLevelIndex()));
  // The first level of a map is only there to learn it.
  const auto any = [](const auto& things, int first) -> const auto& {
    return things[static_cast<size_t>(
        engine::random::Range(first, static_cast<int>(things.size())))];
  };
  return any(any(_maps, 0).levels, 1);
}

void CyberManager::Won(const Accident&, bool) {
  if (IsFullPassed()) return;
  const bool wasLast = GetCurrentLevelIndex() + 1 == static_cast<int>(GetMap().levels.size());
  if (wasLast) {
    _giver.Give(GetMap().winBonus);
    _archive.SetInt(MapProgressKey, MapProgress() + 1);
  }
  _archive.SetInt(ProgressKey, Progress() + 1);
}

}  // namespace classic
