// The campaign: short runs one after the other, and round again after the last one.
#pragma once
#include "classic/levels/level_manager.h"

namespace classic {

class Archive;
class LevelBook;
class PlayerStats;

class JobManager final : public LevelManager {
 public:
  JobManager(PlayedLevel& played, LevelBook& book, Archive& archive, PlayerStats& purse);

  void Build() override;
  Accident GetLevel() override;
  ModeFlags Flags() const override { return {}; }
  /// The campaign goes on if it was the next one.
  void Won(const Accident& level) override;

  /// Gems and tickets; a new level opens by itself.
  void Pay(const std::vector<WinReward>& rewards);

  const std::vector<Accident>& Levels() const { return _levels; }
  int TotalLevels() const { return static_cast<int>(_levels.size()); }
  /// Levels won, all rounds together.
  int Progress() const;
  /// Rounds through the whole campaign.
  int Loop() const { return Progress() / TotalLevels(); }

 private:
  int Next() const { return Progress() % TotalLevels(); }

  LevelBook& _book;
  Archive& _archive;
  PlayerStats& _purse;
  std::vector<Accident> _levels;
};

}  // namespace classic
