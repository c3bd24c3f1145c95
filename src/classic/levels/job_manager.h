// The campaign: short runs one after the other, and round again after the last one. Its levels lie
// in zones; the map shows them.
#pragma once
#include <deque>

#include "classic/levels/level_manager.h"
#include "classic/levels/level_progression.h"
#include "classic/levels/zone.h"

namespace classic {

class Archive;
class LevelBook;
class PlayerStats;

class JobManager final : public LevelManager {
 public:
  JobManager(PlayedLevel& played, const LevelBook& book, Archive& archive, PlayerStats& purse,
             game::legacy::FirebaseParameters& parameters);

  /// Anew, once it is known which order the publisher wants.
  void ReadLevels();

  Accident GetLevel() override { return GetLevel(Next()); }
  /// By its number in the campaign, as hard as it is in this round.
  Accident GetLevel(int number) const;
  bool HasNumbers() const override { return true; }
  /// At any time, in any round.
  bool WasWon(int number) const { return ZoneOf(number).IsComplited(number); }
  /// Once for each level.
  int PerfectReward(const Accident& level) const override;
  /// The campaign goes on if it was the next one. The first win brings the level's rewards.
  void Won(const Accident& level, bool isPerfect) override;
  void Rescued(const Accident& level) override;

  /// Gems, tickets, other levels.
  void Pay(const std::vector<WinReward>& rewards);

  const std::vector<Accident>& Levels() const { return _levels; }
  int TotalLevels() const { return static_cast<int>(_levels.size()); }
  /// Its last level has just been won, and nobody has told of it yet.
  bool TakePassedCampaign() { return std::exchange(_isPassed, false); }
  /// Levels won, all rounds together.
  int Progress() const;
  /// Rounds through the whole campaign.
  int Loop() const { return Progress() / TotalLevels(); }
  void SetProgress(int progress) override;

  const std::deque<Zone>& Zones() const { return _zones; }
  /// What a win could bring at most now, beside what lies and rides on the road.
  int GetMaxPossibleReward(int number) const;

 private:
  static constexpr const char* ProgressKey = "Progress";

  int Next() const { return Progress() % TotalLevels(); }
  const Zone& ZoneOf(int level) const;
  Zone& ZoneOf(int level);
  /// With its zone.
  void OpenLevel(int level);

  const LevelBook& _book;
  Archive& _archive;
  PlayerStats& _purse;
  const game::legacy::FirebaseParameters& _parameters;
  std::vector<Accident> _levels;
  std::deque<Zone> _zones;
  bool _isPassed = false;
};

}  // namespace classic
