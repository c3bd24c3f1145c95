// The clock of the current race. The race loop updates it. The clock stops during pauses and after
// crashes.
#pragma once

namespace game {

class TimerService {
 public:
  /// Moves the clock forward. Called once a frame.
  void UpdateTime();
  void Play() { _isActive = true; }
  void Pause() { _isActive = false; }
  /// Sets the clock to 0. A running clock goes on from there.
  void Reset() { _value = 0; }
  /// Returns whole seconds. Halves are rounded to the even number.
  int Value() const;
  float RawValue() const { return _value; }

 private:
  bool _isActive = false;
  float _value = 0;  // time on the clock, s
};

}  // namespace game
