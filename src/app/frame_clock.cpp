#include "app/frame_clock.h"

#include <algorithm>
#include <cmath>

namespace app {

namespace {

/// If the game is late, it catches up by at most this many seconds. It skips the rest, for example
/// after the computer was asleep.
constexpr double LongestCatchUp = 0.1;
/// The game may calculate a frame this many seconds early, but at most by half a frame. Otherwise
/// it would sometimes calculate no frame for a picture and then two at once.
constexpr double JitterTolerance = 0.003;

/// Undoes the cutting of a rate such as 59.94, 74.97 or 143.86. Nearly all screens show a multiple
/// of 5 or 12 pictures a second, or a little less.
int Uncut(int rate) {
  const auto isUsual = [](int rate) { return rate % 5 == 0 || rate % 12 == 0; };
  return !isUsual(rate) && isUsual(rate + 1) ? rate + 1 : rate;
}

}  // namespace

void FrameClock::Follow(int screenRate) {
  constexpr int LeastFrameRate = 60;
  constexpr int MostDrawn = 170;   // more drawn frames a second cost much, and nobody sees them
  constexpr int FastScreen = 120;  // half as many drawn frames a second still look smooth
  constexpr double IdleTime = 10;  // s without a touch
  const int rate = Uncut(screenRate);
  const int framesForPicture = (LeastFrameRate + rate - 1) / rate;
  _picturesForEach = (rate + MostDrawn - 1) / MostDrawn;
  const bool isIdle = _last - _usedAt > IdleTime;
  // After a rest, tries all pictures again. Loading or another program may have been slow.
  if (isIdle) _isSlow = false;
  if (rate / _picturesForEach >= FastScreen && (isIdle || _isSlow)) _picturesForEach *= 2;
  _frameRate = rate * framesForPicture;
  _framesForEach = framesForPicture * _picturesForEach;
}

int FrameClock::FramesDue(double now) {
  const double length = 1 / _frameRate, tolerance = std::min(JitterTolerance, length / 2);
  _secondsBehind = std::min(_secondsBehind + now - _last, LongestCatchUp);
  _last = now;
  const int frames = static_cast<int>((_secondsBehind + tolerance) / length);
  if (frames < _framesForEach) return 0;
  CountLate(frames > _framesForEach);
  _secondsBehind -= frames * length;
  // Slowly removes small delays between the game and the clock. So the game calculates the same
  // number of frames for each picture, although no screen is exactly as fast as it reports. After
  // each frame, this share of the delay is left.
  constexpr double KeptDifference = 0.98;
  if (std::abs(_secondsBehind) < tolerance) _secondsBehind *= std::pow(KeptDifference, frames);
  return frames;
}

/// If drawing is too slow for a fast screen, some frames stay longer than others. Half as many
/// frames that all stay equally long look smoother.
void FrameClock::CountLate(bool isLate) {
  constexpr int SlowTime = 5;  // s
  ++_drawn;
  _late += isLate;
  if (_last - _countedFrom < 1) return;
  _slowSeconds = 10 * _late > _drawn ? _slowSeconds + 1 : 0;
  _isSlow |= _slowSeconds >= SlowTime;
  _drawn = _late = 0;
  _countedFrom = _last;
}

}  // namespace app
