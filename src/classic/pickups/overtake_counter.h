// Counts the player's overtakes and their pay. In a row of quick overtakes, the reward grows from
// one to ten times. The next overtake pays once and starts a new row.
#pragma once
#include "engine/async/event.h"

namespace classic {

class OvertakeCounter {
 public:
  static constexpr double TimeForNext = 3;  // s of game time to continue a row of overtakes
  static constexpr int LongestRow = 10;

  int TotalReward = 0;

  /// Resets the counter for a new run.
  void Begin(int overtakeReward);
  /// Counts an overtake. `factor` comes from a booster.
  void Add(float factor = 1);
  /// Ends the row of overtakes, for example after a fall.
  void EndRow() { _inRow = 0; }

  /// Returns the factor on the reward for the last overtake.
  int Times() const { return _times; }

  engine::Event<int> CountChanged;  // sends the pay for this overtake

 private:
  int _overtakeReward = 0;
  int _inRow = 0, _times = 1;
  double _last = 0;
};

}  // namespace classic
