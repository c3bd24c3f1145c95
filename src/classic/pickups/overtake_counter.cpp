#include "classic/pickups/overtake_counter.h"

#include "engine/math.h"
#include "engine/scene/time.h"

namespace classic {

void OvertakeCounter::Begin(int overtakeReward) {
  TotalReward = _inRow = 0;
  _overtakeReward = overtakeReward;
}

void OvertakeCounter::Add(float factor) {
  const double now = engine::Time::Now();
  if (_inRow == LongestRow || now - _last > TimeForNext) _inRow = 0;
  _last = now;
  ++_inRow;
  const int reward = engine::RoundToInt(factor * static_cast<float>(_overtakeReward * _inRow));
  TotalReward += reward;
  CountChanged(reward);
}

}  // namespace classic
