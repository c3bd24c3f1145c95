// Counts streaks: tricks of one kind in quick succession. Each trick of a streak pays more than the
// last one. The HUD shows the time left for the next trick.
#pragma once
#include "bike/moto_jump.h"
#include "bike/overtake_register.h"

namespace game {

class VibrationService;

/// Counts a streak and its time. Each derived class adds one kind of trick.
class TrickChain : public engine::Component {
 public:
  // --- set by the template
  float nextTrickTime = 4;  // the streak ends if no trick follows within this many seconds
  int longest = 10;         // after this many tricks a new streak begins

  engine::Event<> StreakEnded;
  /// Reports how much time is left for the next trick, from 1 (all of it) to 0.
  engine::Event<float> TimerChanged;

  /// Returns the number of tricks in the current streak, or 0 without a streak.
  int Streak() const { return _streak; }

 protected:
  /// Returns how long the streak is after one more trick.
  virtual int Grown(int streak) const { return streak + 1; }
  void Count();
  void OnUpdate() override;

 private:
  int _streak = 0;
  float _timeLeft = 0;  // time left for the next trick, s
};

class OvertakeChain : public TrickChain {
 public:
  engine::Ref<OvertakeRegister> registrar;
  engine::Event<> Overtake;  // reported once the overtake has been counted

  void Constructor(VibrationService& vibration) { _vibration = &vibration; }

 protected:
  void OnCreated() override;

 private:
  void OnOvertake(engine::Ref<engine::SceneObject> car);

  VibrationService* _vibration = nullptr;
};

/// Counts near misses in a row. After the 9th, the count starts again at 1, but the streak goes on.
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
