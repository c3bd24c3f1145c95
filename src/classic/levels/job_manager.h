// The campaign: short levels, one after the other. After the last level it starts again with harder
// levels. The levels are grouped in zones, which the map shows.
#pragma once
#include <vector>

#include "classic/levels/level_manager.h"
#include "classic/levels/level_progression.h"
#include "classic/levels/zone.h"

namespace classic {

class Archive;
class LevelBook;

class JobManager final : public LevelManager {
 public:
  JobManager(PlayedLevel& played, const LevelBook& book, Archive& archive,
             game::legacy::FirebaseParameters& parameters);

  /// Reads the levels and puts them in the order that the publisher wants. Call this again when
  /// that order has loaded.
  void ReadLevels();

  Accident GetLevel() override { return GetLevel(Next()); }
  /// Returns a level by its number in the campaign, adjusted to the difficulty of the current
  /// round.
  Accident GetLevel(int number) const;
  bool HasNumbers() const override { return true; }
  /// True if the player has won the level before, also in an earlier round through the campaign.
  bool WasWon(int number) const { return ZoneOf(number).IsComplited(number); }
  /// Adds the gems for a win without damage, and the rewards for the first win. Each is paid once
  /// for each level.
  void AddWinRewards(const Accident& level, bool isPerfect,
                     RunReward::Earnings& earned) const override;
  /// Opens the levels that are among the rewards for the first win. Also opens the next level,
  /// unless the player has only repeated an earlier one.
  void Won(const Accident& level, bool isPerfect) override;
  void Rescued(const Accident& level) override;

  const std::vector<Accident>& Levels() const { return _levels; }
  int TotalLevels() const { return static_cast<int>(_levels.size()); }
  /// Returns true if the player has just won the last level, so that the menu can celebrate it.
  /// Later calls return false.
  bool TakePassedCampaign() { return std::exchange(_isPassed, false); }
  /// Returns the number of levels won, counted over all rounds through the campaign.
  int Progress() const;
  /// Returns how often the player has finished the whole campaign.
  int Loop() const { return Progress() / TotalLevels(); }
  void SetProgress(int progress) override;

  const std::vector<Zone>& Zones() const { return _zones; }
  /// Returns the most gems that the player can get for winning this level now. Does not count what
  /// the player earns on the road, by collecting gems and by overtaking.
  int GetMaxPossibleReward(int number) const;

 private:
  static constexpr const char* ProgressKey = "Progress";

  int Next() const { return Progress() % TotalLevels(); }
  const Zone& ZoneOf(int level) const;
  Zone& ZoneOf(int level);
  void OpenUpToNext();
  /// Opens the level and its zone.
  void OpenLevel(int level);

  const LevelBook& _book;
  Archive& _archive;
  const game::legacy::FirebaseParameters& _parameters;
  std::vector<Accident> _levels;
  std::vector<Zone> _zones;
  bool _isPassed = false;
};

}  // namespace classic
