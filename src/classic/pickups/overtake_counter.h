// Counts the player's overtakes and what they pay. Overtakes in quick succession pay one, two, up
// to ten times the reward. The next one pays once and ends the row.
#pragma once
#include "engine/async/event.h"

namespace classic {

class OvertakeCounter {
 public:
  static constexpr double TimeForNext = 3;  // s of game time
  static constexpr int LongestRow = 10;

  int TotalReward = 0;

  /// Resets the counter for a new run.
  void Begin(int overtakeReward);
  /// Counts an overtake. `factor` comes from a booster.
  void Add(float factor = 1);
  /// Ends the row, for example after a fall.
  void EndRow() { _inRow = 0; }

  /// Returns the factor that the last overtake paid.
  int Times() const { return _times; }

  engine::Event<int> CountChanged;  // with the pay for this overtake

 private:
  int _overtakeReward = 0;
  int _inRow = 0, _times = 1;
  double _last = 0;
};

}  // namespace classic
