#include "classic/levels/job_manager.h"

#include <map>

#include "classic/levels/level_book.h"
#include "engine/device/settings_store.h"

namespace classic {

namespace {

constexpr const char* ProgressKey = "Progress";

/// Each type is counted for itself.
void NumberWithinTypes(std::vector<Accident>& levels) {
  std::map<LevelType, int> next;
  for (Accident& level : levels) level.ID = next[level.Type]++;
}

}  // namespace

JobManager::JobManager(PlayedLevel& played, LevelBook& book, engine::SettingsStore& store)
    : LevelManager(played), _book(book), _store(store) {
  Build();
}

void JobManager::Build() {
  _levels = _book.Read("Campaign");
  NumberWithinTypes(_levels);
}

int JobManager::Progress() const {
  return _store.GetInt(ProgressKey);
}

Accident JobManager::GetLevel() {
  return _levels.at(static_cast<size_t>(Next()));
}

void JobManager::Won(const Accident& level) {
  if (level.number == Next()) _store.SetInt(ProgressKey, Progress() + 1);
}

}  // namespace classic
