// Adds up what a run earns. Each part of the game enters its share. At the end of the run all of it
// goes into the purse at once. The windows after the run only show the sum.
//
//   _reward.Begin();                        // new run, nothing earned yet
//   _reward.earned.distance = DistanceReward(metres);
//   _reward.Pay();                          // a second call pays nothing more
#pragma once

namespace classic {

class Archive;
class PlayerStats;

/// Returns the gems for a distance.
int DistanceReward(int metres);
/// Returns the gems for a distance with patients on board, which pays more.
int DistanceRewardWithPatients(int metres);

class RunReward {
 public:
  struct Earnings {
    int distance = 0;
    int gems = 0;       // picked up on the road
    int overtakes = 0;  // overtakes in a row pay more
    int nearMisses = 0;
    int level = 0;    // reward for winning the level
    int perfect = 0;  // reward for the first win without damage
    int tickets = 0;

    int Gems() const { return distance + gems + overtakes + nearMisses + level + perfect; }
  };

  RunReward(PlayerStats& stats, Archive& archive) : _stats(stats), _archive(archive) {}

  void Begin();
  Earnings earned;

  /// Returns all gems of the run, also those that a video has added.
  int Gems() const { return earned.Gems() * _times; }
  int Tickets() const { return earned.tickets * _times; }
  /// Puts everything that is not paid yet into the purse. The caller saves it together with the
  /// other changes of the run (Archive::SaveTogether).
  void Pay();
  /// Doubles the reward after a video and pays it at once. Works once a run.
  void Double();
  bool IsDouble() const { return _times > 1; }

 private:
  PlayerStats& _stats;
  Archive& _archive;
  int _times = 1;
  int _paidGems = 0, _paidTickets = 0;
};

}  // namespace classic
