// Counts the player's overtakes and what they pay. Overtakes in quick succession form a row: the
// second pays twice the reward, the third three times, up to ten times. Then a new row begins.
#pragma once
#include "engine/async/event.h"

namespace classic {

class OvertakeCounter {
 public:
  // Longest time between two overtakes of a row, s.
  static constexpr double TimeForNext = 3;
  static constexpr int LongestRow = 10;

  int TotalReward = 0;

  /// Resets the counter for a new run.
  void Begin(int overtakeReward);
  /// Counts an overtake. A booster can multiply its pay by `factor`.
  void Add(float factor = 1);
  /// Ends the row of overtakes, for example after a fall.
  void EndRow() { _inRow = 0; }

  /// Returns by how much the reward for the last overtake was multiplied, from 1 to 10.
  int Times() const { return _times; }

  /// Sent after each overtake, with the gems that it pays.
  engine::Event<int> CountChanged;

 private:
  int _overtakeReward = 0;
  int _inRow = 0, _times = 1;
  double _lastOvertake = 0;
};

}  // namespace classic
