/*
 * Multiplies the reward by the place of an overtake in its row, which a long pause resets.
 */
#include "classic/pickups/overtake_counter.h"

#include <algorithm>

#include "engine/math.h"
#include "engine/scene/time.h"

namespace classic {

void OvertakeCounter::Begin(int overtakeReward) {
  TotalReward = _inRow = 0;
  _overtakeReward = overtakeReward;
}

void OvertakeCounter::Add(float factor) {
  const double now = engine::Time::Now();
  if (now - _lastOvertake > TimeForNext) _inRow = 0;
  _lastOvertake = now;
  if (++_inRow > LongestRow) _inRow = 0;
  _times = std::max(1, _inRow);
  // A reward of 5, third in the row, with factor 2 pays 5 * 3 * 2 = 30.
  const int reward = engine::RoundToInt(factor * static_cast<float>(_overtakeReward * _times));
  TotalReward += reward;
  CountChanged(reward);
}

}  // namespace classic
