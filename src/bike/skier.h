// Small helpers of a bike's speed and way.
#pragma once
#include "bike/car_control.h"
#include "engine/scene/scene.h"

namespace game {

/// Whoever weaves from side to side may ride a little faster than the bike's own limit.
class Skier : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<CarControl> control;

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }
  bool IsSkiing() const;

 protected:
  void OnPhysicsStep() override;

 private:
  StaticDataService* _staticData = nullptr;
  double _lastSkiingTime = -100;
};

/// How far the bike has come, in metres.
class Odometr : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::RigidBody> body;

  float Distance = 0;

  void Reduce(float meters);

 protected:
  void OnPhysicsStep() override;

 private:
};

/// For testers: says how long the bike took from one round speed to the next.
class SpeedChecker : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::RigidBody> body;

  void Constructor(GameService& game) { _game = &game; }

 protected:
  void OnUpdate() override;

 private:
  static constexpr int Step = 100, Last = 1000;  // km/h

  GameService* _game = nullptr;
  int _target = Step;
  float _timer = 0, _timerTotal = 0;  // s
};

}  // namespace game
