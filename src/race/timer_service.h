// The clock of the current race. The race loop updates it. The clock stops during pauses and after
// crashes.
#pragma once

namespace game {

class ITimerService {
 public:
  virtual ~ITimerService() = default;
  /// Moves the clock forward. Called once a frame.
  virtual void UpdateTime() = 0;
  virtual void Play() = 0;
  virtual void Pause() = 0;
  /// Sets the clock to 0. A running clock goes on from there.
  virtual void Reset() = 0;
  /// Returns whole seconds. Halves are rounded to the even number.
  virtual int Value() const = 0;
  virtual float RawValue() const = 0;
};

class TimerService : public ITimerService {
 public:
  void UpdateTime() override;
  void Play() override { _isActive = true; }
  void Pause() override { _isActive = false; }
  void Reset() override { _value = 0; }
  int Value() const override;
  float RawValue() const override { return _value; }

 private:
  bool _isActive = false;
  float _value = 0;  // time on the clock, s
};

}  // namespace game
