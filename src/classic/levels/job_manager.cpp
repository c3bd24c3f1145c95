#include "classic/levels/job_manager.h"

#include <map>

#include "classic/levels/level_book.h"
#include "classic/purse/archive.h"
#include "classic/purse/player_stats.h"

namespace classic {

namespace {

constexpr const char* ProgressKey = "Progress";

/// Each type is counted for itself.
void NumberWithinTypes(std::vector<Accident>& levels) {
  std::map<LevelType, int> next;
  for (Accident& level : levels) level.ID = next[level.Type]++;
}

}  // namespace

JobManager::JobManager(PlayedLevel& played, LevelBook& book, Archive& archive, PlayerStats& purse)
    : LevelManager(played), _book(book), _archive(archive), _purse(purse) {
  Build();
}

void JobManager::Build() {
  _levels = _book.Read("Campaign");
  NumberWithinTypes(_levels);
}

int JobManager::Progress() const {
  return _archive.GetInt(ProgressKey);
}

Accident JobManager::GetLevel() {
  return _levels.at(static_cast<size_t>(Next()));
}

void JobManager::Won(const Accident& level) {
  if (level.number != Next()) return;
  if (Loop() == 0) Pay(level.firstWinRewards);
  _archive.SetInt(ProgressKey, Progress() + 1);
}

void JobManager::Pay(const std::vector<WinReward>& rewards) {
  for (const WinReward& reward : rewards) {
    if (reward.Kind == WinRewardKind::Money) _purse.AddCurrency(reward.Value, Currency::Regular);
    if (reward.Kind == WinRewardKind::Gold) _purse.AddCurrency(reward.Value, Currency::Gold);
  }
}

}  // namespace classic
