// Adds up the gems of a run. Each part of the game enters its share in `earned`. At the end of the
// run, `Pay` puts the sum into the purse. The windows after the run only show it.
//
//   _reward.Begin();                        // new run, nothing earned yet
//   _reward.earned.distance = DistanceReward(metres);
//   _reward.Pay();                          // a second call pays nothing more
#pragma once

namespace classic {

class Archive;
class PlayerStats;

/// Returns the gems for a distance without patients on board.
int DistanceReward(int metres);
/// Returns the gems for a distance with patients on board. They are more than without patients.
int DistanceRewardWithPatients(int metres);

class RunReward {
 public:
  struct Earnings {
    int distance = 0;
    int gems = 0;       // gems picked up on the road
    int overtakes = 0;  // gems for overtakes
    int nearMisses = 0;
    int level = 0;    // reward for winning the level
    int perfect = 0;  // reward for a win without damage; paid once for each level
    int tickets = 0;

    int Gems() const { return distance + gems + overtakes + nearMisses + level + perfect; }
  };

  RunReward(PlayerStats& stats, Archive& archive) : _stats(stats), _archive(archive) {}

  void Begin();
  Earnings earned;

  /// Returns all gems of the run, including those for watching a video.
  int Gems() const { return earned.Gems() * _times; }
  int Tickets() const { return earned.tickets * _times; }
  /// Puts all unpaid gems into the purse. The caller saves them together with the other changes of
  /// the run (Archive::SaveTogether).
  void Pay();
  /// Doubles the reward after a video and pays the difference at once. Works only once in each run.
  void Double();
  bool IsDouble() const { return _times > 1; }

 private:
  PlayerStats& _stats;
  Archive& _archive;
  int _times = 1;
  int _paidGems = 0, _paidTickets = 0;
};

}  // namespace classic
