// Sounds that depend on where the player rides: gravel, brakes behind slower cars, and cars that
// pass on the left or right.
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
class RoadTrafficService;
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
  // One source for cars that pass on the left, one for the right.
  engine::Ref<engine::AudioSource> passingLeft, passingRight;
  float passesWithin = 6;  // cars more than this many metres to the side make no sound

  void Constructor(RoadTrafficService& traffic) { _traffic = &traffic; }

  void DisableBrakeSound();

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;

 private:
  void BrakeCreak();
  void PassingCars();
  void Pass(const CarOnRoad& car, float aside, float closing);

  RoadTrafficService* _traffic = nullptr;
  bool _isCreaking = false;
  bool _wasOpen = false;
  float _letGo = 0;  // time since the throttle was closed, s
  // Cars that the player has passed and that are still near, in this step and in the last one.
  std::vector<const void*> _passed, _passedBefore;
};

}  // namespace game
