/*
 * Keeps the latest speed samples, oldest first, and judges from them whether the bike still gains
 * speed.
 */
#include "bike/max_speed.h"

#include <algorithm>
#include <cmath>

namespace game {

void MaxSpeed::Add(float speed, bool isAccelerate) {
  if (_samples.size() == _length) _samples.pop_front();
  _samples.push_back({speed, isAccelerate});
}

float MaxSpeed::AverageSpeed() const {
  float sum = 0;
  for (const Sample& sample : _samples) sum += sample.speed;
  return _samples.empty() ? 0 : sum / static_cast<float>(_samples.size());
}

bool MaxSpeed::IsMaxSpeed() const {
  if (_samples.empty()) return false;
  // At an average of 30 m/s the tolerance is 0.75 + 0.75 = 1.5 m/s. The oldest and newest speeds
  // must both lie within it.
  const float average = AverageSpeed(), tolerance = average * 0.025f + 0.75f;
  return std::abs(_samples.front().speed - average) < tolerance &&
         std::abs(_samples.back().speed - average) < tolerance &&
         std::ranges::all_of(_samples, &Sample::isAccelerate);
}

bool MaxSpeed::IsAccelerate() const {
  const size_t count = _samples.size();
  // Too few samples count as gaining speed, and so do equal speeds.
  if (count < 3) return true;
  const auto grows = [&](size_t i) { return _samples[i].speed >= _samples[i - 1].speed; };
  return grows(count - 1) && (count < 4 || grows(count - 2));
}

}  // namespace game
