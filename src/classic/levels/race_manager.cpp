/*
 * Runs races and knockouts with one manager, which looks at the current GameType to choose the
 * list of roads and the number of rivals. The mode must therefore be set before GetLevel or
 * PreRunInstalls. Both modes share one saved count of wins and one difficulty.
 */
#include "classic/levels/race_manager.h"

#include <algorithm>

#include "classic/levels/found_rivals.h"
#include "classic/levels/level_book.h"
#include "classic/purse/archive.h"
#include "classic/rivals/rival_difficult.h"
#include "engine/log.h"
#include "engine/math.h"

namespace classic {

RaceManager::RaceManager(PlayedLevel& played, const LevelBook& book, Archive& archive,
                         FoundRivals& rivals, RivalDifficult& difficult)
    : LevelManager(played),
      _archive(archive),
      _rivals(rivals),
      _difficult(difficult),
      _races(book.Read("Races")),
      _knockouts(book.Read("Knockouts")) {}

Accident RaceManager::GetLevel() {
  const auto& levels = IsKnockout() ? _knockouts : _races;
  // An index into the chosen list. If that list is empty, at() below throws.
  const int index = engine::random::Range(0, static_cast<int>(levels.size()));
  engine::log::Info("race: level index {}", index);
  return levels.at(static_cast<size_t>(index));
}

void RaceManager::PreRunInstalls() {
  _rivals.Find(IsKnockout() ? KnockoutRivals : 1);
}

int RaceManager::Progress() const {
  return _archive.GetCount(ProgressKey);
}
void RaceManager::SetProgress(int progress) {
  // Negative numbers are saved as 0.
  _archive.SetInt(ProgressKey, std::max(progress, 0));
}

void RaceManager::Won(const Accident&, bool) {
  _archive.SetInt(ProgressKey, Progress() + 1);
  _difficult.Win();
}
// A defeat changes the difficulty but leaves the count of wins alone.
void RaceManager::Lost(const Accident&) {
  _difficult.Lose();
}

}  // namespace classic
