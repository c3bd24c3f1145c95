// Plays sounds of the player's ride: gravel, brakes close to slower cars, and each car that passes
// on the left or right.
#pragma once
#include <vector>

#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class CarSteer;
class MotoDeath;
class OvertakeRegister;
class CarSound;
class IRoadTraffic;
class WheelVisual;
struct CarOnRoad;

class RideSounds : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<CarSteer> steer;
  engine::Ref<MotoDeath> death;
  engine::Ref<OvertakeRegister> overtakes;
  engine::Ref<CarSound> sound;
  std::vector<engine::Ref<WheelVisual>> wheels;
  // Sounds of cars on the player's left and right.
  engine::Ref<engine::AudioSource> passingLeft, passingRight;
  float passesWithin = 6;  // m to the side

  void Constructor(IRoadTraffic& traffic) { _traffic = &traffic; }

  void DisableBrakeSound();

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;

 private:
  void BrakeCreak();
  void PassingCars();
  void Pass(const CarOnRoad& car, float aside, float closing);

  IRoadTraffic* _traffic = nullptr;
  bool _isCreaking = false;
  bool _wasOpen = false;
  float _letGo = 0;  // seconds since the throttle was closed
  // Cars near the player, in this step and the step before.
  std::vector<const void*> _passed, _passedBefore;
};

}  // namespace game
