// What every mode of the classic game has: somebody who knows which level comes next.
//
//   _jobs.RunLevel(_jobs.GetLevel());      // from here on everybody sees it as the played one
#pragma once
#include "classic/levels/played_level.h"

namespace classic {

class LevelManager {
 public:
  explicit LevelManager(PlayedLevel& played) : _played(played) {}
  virtual ~LevelManager() = default;

  /// The player comes from the menu: what he had begun here is given up.
  virtual void Enter() {}
  /// After this run the next one follows at once.
  virtual bool LeadsOn() const { return false; }
  /// The one that the mode wants to be ridden next.
  virtual Accident GetLevel() = 0;
  /// Before a level of this mode is published.
  virtual void PreRunInstalls() {}
  /// Players know them by their place in its list.
  virtual bool HasNumbers() const { return false; }
  /// Testers go there: so many levels of this mode are won.
  virtual void SetProgress(int progress) {}

  void RunLevel(const Accident& level);

  /// Gems that a win without a scratch would bring now, beside the level's own.
  virtual int PerfectReward(const Accident& level) const { return 0; }

  // --- how a run of this level has ended; both are saved together with what it pays
  /// `isPerfect`: the bike has no scratch.
  virtual void Won(const Accident& level, bool isPerfect) {}
  /// Patients lived to see the gate.
  virtual void Rescued(const Accident& level) {}
  virtual void Lost(const Accident& level) {}

 protected:
  PlayedLevel& _played;
};

}  // namespace classic
