// What a run pays. Whoever knows a part of it writes it down; at the end of the run it goes into
// the purse at once, and the windows after it only count up what is there.
//
//   _reward.Begin();                        // a new run: nothing is earned yet
//   _reward.earned.distance = DistanceReward(metres);
//   _reward.Pay();                          // as often as one likes: nothing is paid twice
#pragma once

namespace classic {

class Archive;
class PlayerStats;

/// Gems for the way.
int DistanceReward(int metres);
/// More, if patients ride along.
int DistanceRewardWithPatients(int metres);

class RunReward {
 public:
  struct Earnings {
    int distance = 0;
    int gems = 0;       // taken on the road
    int overtakes = 0;  // in a row pay more
    int nearMisses = 0;
    int level = 0;    // for the win
    int perfect = 0;  // for the first one without a scratch
    int tickets = 0;

    int Gems() const { return distance + gems + overtakes + nearMisses + level + perfect; }
  };

  RunReward(PlayerStats& stats, Archive& archive) : _stats(stats), _archive(archive) {}

  void Begin();
  Earnings earned;

  /// All of it, also what a video has added.
  int Gems() const { return earned.Gems() * _times; }
  int Tickets() const { return earned.tickets * _times; }
  /// Puts into the purse what is not there yet, gems and tickets in one. Whoever calls it saves it
  /// together with what else the run has changed (Archive::SaveTogether).
  void Pay();
  /// After a video; once a run, and paid at once.
  void Double();
  bool IsDouble() const { return _times > 1; }

 private:
  PlayerStats& _stats;
  Archive& _archive;
  int _times = 1;
  int _paidGems = 0, _paidTickets = 0;
};

}  // namespace classic
