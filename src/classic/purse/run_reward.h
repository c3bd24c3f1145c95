// Adds up the gems of a run. Each part of the game enters its share in `earned`. At the end of the
// run, `Pay` puts the sum into the purse. The windows after the run show only what is in `earned`.
//
//   _reward.Begin();                        // new run, nothing earned yet
//   _reward.earned.distance = DistanceReward(metres);
//   _reward.Pay();                          // a second call pays nothing more
#pragma once
#include "engine/async/event.h"

namespace classic {

class Archive;
class PlayerStats;

/// Returns the gems for a distance without patients on board.
int DistanceReward(int metres);
/// Returns the gems for a distance with patients on board, which pays more than without them.
int DistanceRewardWithPatients(int metres);

class RunReward {
 public:
  struct Earnings {
    int distance = 0;
    int rescue = 0;     // what rescued patients add to the reward for the distance
    int gems = 0;       // gems picked up on the road
    int overtakes = 0;  // gems for overtakes
    int nearMisses = 0;
    int level = 0;    // reward for winning the level
    int perfect = 0;  // reward for a win without damage; paid once for each level
    int firstWin = 0;  // reward for the first win of a level
    int tickets = 0;

    /// Returns the gems of the run without the reward for the first win.
    int OfRun() const {
      return distance + rescue + gems + overtakes + nearMisses + level + perfect;
    }
    int Gems() const { return OfRun() + firstWin; }
  };

  RunReward(PlayerStats& stats, Archive& archive) : _stats(stats), _archive(archive) {}

  void Begin();
  Earnings earned;

  int Gems() const { return earned.Gems(); }
  int Tickets() const { return earned.tickets; }
  /// Puts all unpaid gems into the purse. The caller saves them together with the other changes of
  /// the run (Archive::SaveTogether).
  void Pay();
  /// Doubles everything in `earned` after a video and pays the difference at once. Works only once
  /// in each run.
  void Double();
  /// Sent when gems were put into the purse.
  engine::Event<int> Paid;

 private:
  PlayerStats& _stats;
  Archive& _archive;
  bool _isDouble = false;
  int _paidGems = 0, _paidTickets = 0;
};

}  // namespace classic
