// Decides when the game calculates its next frames, and which of them it draws. On every screen,
// each picture then shows a new frame, and the game moves on by the same time from one to the next.
#pragma once

namespace app {

class FrameClock {
 public:
  /// `now` is always the time in seconds.
  explicit FrameClock(double now) : _last(now), _usedAt(now), _countedFrom(now) {}

  /// Adapts to the screen. `screenRate` is how many pictures it shows a second, cut to a whole
  /// number, as the system reports it.
  void Follow(int screenRate);
  /// Call this while the player touches or moves anything. Otherwise fast screens show fewer new
  /// pictures, which saves power.
  void NoteUse() { _usedAt = _last; }

  /// Returns how many frames the game calculates a second.
  double FrameRate() const { return _frameRate; }
  /// Returns for how many pictures of the screen a drawn frame stays.
  int PicturesForEach() const { return _picturesForEach; }
  /// Returns how many frames the game must calculate now. Only the last one of them is drawn.
  int FramesDue(double now);

 private:
  void CountLate(bool isLate);

  double _frameRate = 60;
  int _picturesForEach = 1;
  int _framesForEach = 1;     // frames that the game calculates for each one that it draws
  double _last;               // time when FramesDue was last called, s
  double _secondsBehind = 0;  // time that the game is behind the clock, s
  double _usedAt;             // time when the player last touched anything, s
  // How many frames were drawn since `_countedFrom`, and how many of them were late.
  int _drawn = 0, _late = 0;
  double _countedFrom;
  int _slowSeconds = 0;  // number of seconds in a row with many late frames
  bool _isSlow = false;  // true if drawing was too slow since the player's last rest
};

}  // namespace app
