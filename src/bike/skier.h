// Two small parts of a bike. Skier raises its speed limit, and SpeedChecker logs how fast it gains
// speed.
#pragma once
#include "bike/car_control.h"
#include "engine/scene/scene.h"

namespace game {

/// Raises the speed limit of the player's bike a little while the player weaves from side to side.
class Skier : public engine::Component {
 public:
  // Set by the template that builds this object.
  engine::Ref<CarControl> control;

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }
  bool IsSkiing() const;

 protected:
  void OnPhysicsStep() override;

 private:
  StaticDataService* _staticData = nullptr;
  double _lastSkiingTime = -100;
};

/// Logs for testers how long the bike takes to gain each further 100 km/h.
class SpeedChecker : public engine::Component {
 public:
  // Set by the template that builds this object.
  engine::Ref<engine::RigidBody> body;

  void Constructor(GameService& game) { _game = &game; }

 protected:
  void OnUpdate() override;

 private:
  // Writes to the log when the bike reaches 100, 200, 300 … 1000 km/h.
  static constexpr int SpeedStep = 100, LastSpeed = 1000;

  GameService* _game = nullptr;
  int _target = SpeedStep;
  float _timer = 0;       // time since the last entry in the log, s
  float _timerTotal = 0;  // time since the start of the race, s
};

}  // namespace game
