// The clock of the race that runs now. The race loop advances it; pauses and crashes do not.
#pragma once

namespace game {

class ITimerService {
 public:
  virtual ~ITimerService() = default;
  /// Once a frame.
  virtual void UpdateTime() = 0;
  virtual void Play() = 0;
  virtual void Pause() = 0;
  /// Back to 0; it runs on if it ran.
  virtual void Reset() = 0;
  /// Whole seconds, halves to the even neighbour.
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
  float _value = 0;  // s
};

}  // namespace game
