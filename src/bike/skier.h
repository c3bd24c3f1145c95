// Three small components that measure a bike's speed and distance, or change its speed limit.
#pragma once
#include "bike/car_control.h"
#include "engine/scene/scene.h"

namespace game {

/// Raises the bike's speed limit a little while the player weaves from side to side.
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

/// Counts the metres that the bike has ridden.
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

/// Logs how long the bike takes for each further 100 km/h. For testers.
class SpeedChecker : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::RigidBody> body;

  void Constructor(GameService& game) { _game = &game; }

 protected:
  void OnUpdate() override;

 private:
  static constexpr int Step = 100, Last = 1000;  // logs the time at every 100 km/h, up to 1000 km/h

  GameService* _game = nullptr;
  int _target = Step;
  float _timer = 0, _timerTotal = 0;  // s
};

}  // namespace game
