// The base class for the modes of the classic game. It decides which level comes next.
//
//   _jobs.RunLevel(_jobs.GetLevel());      // selects the next level for the coming run
#pragma once
#include "classic/levels/played_level.h"
#include "classic/purse/run_reward.h"

namespace classic {

class LevelManager {
 public:
  explicit LevelManager(PlayedLevel& played) : _played(played) {}
  virtual ~LevelManager() = default;

  /// Called when the player starts this mode from the menu. Abandons an unfinished series of
  /// levels.
  virtual void Enter() {}
  /// True if the next level follows at once after this run.
  virtual bool HasNextStage() const { return false; }
  /// Returns the next level to play.
  virtual Accident GetLevel() = 0;
  /// Prepares what the chosen level needs, such as rivals.
  virtual void PreRunInstalls() {}
  /// True if the levels have numbers that the player sees.
  virtual bool HasNumbers() const { return false; }
  /// Sets the number of won levels. Used by testers to jump ahead.
  virtual void SetProgress(int progress) {}

  void RunLevel(const Accident& level);

  /// Adds what this mode pays for winning the level now, in addition to the level's `Reward`.
  /// `isPerfect` is true if the bike took no damage.
  virtual void AddWinRewards(const Accident& level, bool isPerfect,
                             RunReward::Earnings& earned) const {}

  // --- called after a run; the changes are saved together with the run's reward
  virtual void Won(const Accident& level, bool isPerfect) {}
  /// Called when patients on board have reached the finish alive.
  virtual void Rescued(const Accident& level) {}
  virtual void Lost(const Accident& level) {}

 protected:
  PlayedLevel& _played;
};

}  // namespace classic
