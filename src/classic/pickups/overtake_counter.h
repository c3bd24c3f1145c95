// What the player's overtakes bring in this run. Soon after one another they pay once, twice, up to
// ten times as much. The one after that pays once and closes the row: the next begins a new one.
#pragma once
#include "engine/async/event.h"

namespace classic {

class OvertakeCounter {
 public:
  static constexpr double TimeForNext = 3;  // s of the game
  static constexpr int LongestRow = 10;

  int TotalReward = 0;

  /// A new run.
  void Begin(int overtakeReward);
  /// `factor` is a booster's.
  void Add(float factor = 1);
  /// Whoever falls begins a new row.
  void EndRow() { _inRow = 0; }

  /// How many times the last one has paid.
  int Times() const { return _times; }

  engine::Event<int> CountChanged;  // what this overtake brings

 private:
  int _overtakeReward = 0;
  int _inRow = 0, _times = 1;
  double _last = 0;
};

}  // namespace classic
