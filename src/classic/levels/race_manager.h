// The modes for races against one rival and knockout races against three. Each race is on a random
// road.
#pragma once
#include "classic/levels/level_manager.h"

namespace classic {

class Archive;
class FoundRivals;
class LevelBook;
class RivalDifficult;

class RaceManager final : public LevelManager {
 public:
  static constexpr int KnockoutRivals = 3;

  RaceManager(PlayedLevel& played, const LevelBook& book, Archive& archive, FoundRivals& rivals,
              RivalDifficult& difficult);

  Accident GetLevel() override;
  /// Chooses new rivals for the next race.
  void PreRunInstalls() override;
  void SetProgress(int progress) override;
  void Won(const Accident& level, bool isPerfect) override;
  void Lost(const Accident& level) override;

  /// Returns the number of races won.
  int Progress() const;

 private:
  static constexpr const char* ProgressKey = "RaceProgress";

  bool IsKnockout() const { return _played.GameType == GameType::RaceKnockout; }

  Archive& _archive;
  FoundRivals& _rivals;
  RivalDifficult& _difficult;
  std::vector<Accident> _races, _knockouts;
};

}  // namespace classic
