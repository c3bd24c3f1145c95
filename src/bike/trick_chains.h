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
  float nextTrickTime = 4;  // seconds; the streak ends if no trick follows in this time
  int longest = 10;         // number of tricks; after the last one a new streak begins

  engine::Event<> StreakEnded;
  /// Reports the share of time left for the next trick, from 1 to 0.
  engine::Event<float> TimerChanged;

  /// Returns the number of tricks in the current streak, or 0 without a streak.
  int Streak() const { return _streak; }

 protected:
  /// Returns the length of the streak after the next trick.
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
  engine::Event<> Overtake;  // reported after the overtake was counted

  void Constructor(VibrationService& vibration) { _vibration = &vibration; }

 protected:
  void OnCreated() override;

 private:
  void OnOvertake(engine::Ref<engine::SceneObject> car);

  VibrationService* _vibration = nullptr;
};

/// Counts near misses. This streak has no end: after nine near misses the count starts again at
/// one.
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
