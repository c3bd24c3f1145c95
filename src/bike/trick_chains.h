// Streaks: tricks of one kind that follow each other soon. Each pays more than the one before; the
// HUD shows how long the next one may take.
#pragma once
#include "bike/moto_jump.h"
#include "bike/overtake_register.h"

namespace game {

class VibrationService;

/// Counts and measures the time. Whoever adds to it says what a trick is.
class TrickChain : public engine::Component {
 public:
  // --- set by the template
  float nextTrickTime = 4;  // s until the streak ends
  int longest = 10;         // tricks: the last one is paid, then a new streak begins

  engine::Event<> StreakEnded;
  /// How much of the time is left: 1 to 0.
  engine::Event<float> TimerChanged;

  /// Tricks so far; 0 is no streak.
  int Streak() const { return _streak; }

 protected:
  /// The new length of the streak.
  virtual int Grown(int streak) const { return streak + 1; }
  void Count();
  void OnUpdate() override;

 private:
  int _streak = 0;
  float _timeLeft = 0;  // s
};

class OvertakeChain : public TrickChain {
 public:
  engine::Ref<OvertakeRegister> registrar;
  engine::Event<> Overtake;  // and it is counted

  void Constructor(VibrationService& vibration) { _vibration = &vibration; }

 protected:
  void OnCreated() override;

 private:
  void OnOvertake(engine::Ref<engine::SceneObject> car);

  VibrationService* _vibration = nullptr;
};

/// Goes on without end: after the ninth the pay starts anew.
class NearMissChain : public TrickChain {
 public:
  NearMissChain() { longest = 9; }
  engine::Ref<NearMissRegistrar> registrar;
  engine::Event<> NearMiss;

 protected:
  int Grown(int streak) const override { return streak >= longest ? 1 : streak + 1; }
  void OnCreated() override;

 private:
  void OnNearMiss();
};

class TouchDownChain : public TrickChain {
 public:
  TouchDownChain() { nextTrickTime = 6; }
  engine::Ref<MotoJumpCollider> registrar;
  engine::Event<> TouchDown;

 protected:
  void OnCreated() override;

 private:
  void OnTouchDown();
};

}  // namespace game
