// The base class for the modes of the classic game. It decides which level comes next.
//
//   _jobs.RunLevel(_jobs.GetLevel());      // makes the next level the played one
#pragma once
#include "classic/levels/played_level.h"

namespace classic {

class LevelManager {
 public:
  explicit LevelManager(PlayedLevel& played) : _played(played) {}
  virtual ~LevelManager() = default;

  /// The player starts this mode from the menu. Drops an unfinished series of levels.
  virtual void Enter() {}
  /// True if the next level follows at once after this run.
  virtual bool HasNextStage() const { return false; }
  /// Returns the next level to play.
  virtual Accident GetLevel() = 0;
  /// Prepares a level before it is published.
  virtual void PreRunInstalls() {}
  /// True if players know the levels by number.
  virtual bool HasNumbers() const { return false; }
  /// Lets testers jump ahead, as if they had won `progress` levels.
  virtual void SetProgress(int progress) {}

  void RunLevel(const Accident& level);

  /// Returns the extra gems for winning the level now without damage.
  virtual int PerfectReward(const Accident& level) const { return 0; }

  // --- the result of a run, saved together with its reward
  // `isPerfect`: the bike took no damage.
  virtual void Won(const Accident& level, bool isPerfect) {}
  /// The patients on board reached the finish alive.
  virtual void Rescued(const Accident& level) {}
  virtual void Lost(const Accident& level) {}

 protected:
  PlayedLevel& _played;
};

}  // namespace classic
