// The campaign: short runs one after the other, and round again after the last one.
#pragma once
#include "classic/levels/level_manager.h"

namespace engine {
class SettingsStore;
}

namespace classic {

class LevelBook;

class JobManager final : public LevelManager {
 public:
  JobManager(PlayedLevel& played, LevelBook& book, engine::SettingsStore& store);

  void Build() override;
  Accident GetLevel() override;
  ModeFlags Flags() const override { return {}; }
  /// The campaign goes on if it was the next one.
  void Won(const Accident& level) override;

  const std::vector<Accident>& Levels() const { return _levels; }
  int TotalLevels() const { return static_cast<int>(_levels.size()); }
  /// Levels won, all rounds together.
  int Progress() const;
  /// Rounds through the whole campaign.
  int Loop() const { return Progress() / TotalLevels(); }

 private:
  int Next() const { return Progress() % TotalLevels(); }

  LevelBook& _book;
  engine::SettingsStore& _store;
  std::vector<Accident> _levels;
};

}  // namespace classic
