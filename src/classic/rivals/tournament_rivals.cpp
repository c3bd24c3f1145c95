/*
 * Keeps a saved list of known riders and sometimes puts one of them into a race. TryAddNewRivals()
 * looks up each name among the rivals and stores a copy of the rider. Pick() first lets Rivals
 * choose, then may replace the first choice.
 */
#include "classic/rivals/tournament_rivals.h"

#include <algorithm>

#include "classic/purse/archive.h"
#include "engine/math.h"

namespace classic {

TournamentRivalsCollector::TournamentRivalsCollector(Rivals& rivals, Archive& archive)
    : _rivals(rivals), _archive(archive) {
  _archive.TryLoad(_met);
}

void TournamentRivalsCollector::TryAddNewRivals(const std::vector<std::string>& names) {
  auto& met = _met.enemy;
  bool hasNew = false;
  for (const std::string& name : names) {
    const auto rider = std::ranges::find(_rivals.All(), name, &RaceModeEnemy::Name);
    if (rider == _rivals.All().end() || std::ranges::count(met, name, &RaceModeEnemy::Name))
      continue;
    met.push_back(*rider);
    hasNew = true;
  }
  if (!hasNew) return;
  // New riders are added at the end, so the oldest are at the front: of 32 riders, the first 2 go.
  if (met.size() > Most) met.erase(met.begin(), met.end() - Most);
  _archive.Save(_met);
}

std::vector<RaceModeEnemy> TournamentRivalsCollector::Pick(
    int count, const std::vector<std::string>& except) const {
  auto picked = _rivals.Pick(count, except);
  const auto& met = _met.enemy;
  if (met.empty() || picked.empty() || engine::random::Value() < 0.5f) return picked;
  const RaceModeEnemy& known =
      met[static_cast<size_t>(engine::random::Range(0, static_cast<int>(met.size())))];
  // A known rider who is excluded or already picked must not ride, so the normal choice stays.
  const bool isTaken = std::ranges::count(except, known.Name) > 0 ||
                       std::ranges::count(picked, known.Name, &RaceModeEnemy::Name) > 0;
  if (isTaken) return picked;
  picked.front() = known;
  return picked;
}

}  // namespace classic
