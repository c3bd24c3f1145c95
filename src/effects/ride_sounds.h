// What the player hears of the road: gravel under the tyres, brakes that creak as he closes in on
// slower traffic, and whoever comes toward him on the other side. Those he overtakes, or misses by
// a hand's breadth, are told by MotoSoundInitor.
#pragma once
#include <vector>

#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class CarSteer;
class MotoDeath;
class OvertakeRegister;

}  // namespace game
namespace game::legacy {
struct FirebaseParameters;
}
namespace game {

class CarSound;
class IRoadTraffic;
class WheelVisual;

class RideSounds : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<CarSteer> steer;
  engine::Ref<MotoDeath> death;
  engine::Ref<OvertakeRegister> overtakes;
  engine::Ref<CarSound> sound;
  std::vector<engine::Ref<WheelVisual>> wheels;
  engine::Ref<engine::AudioSource> passing;
  float passesWithin = 6;  // m to the side

  void Constructor(legacy::FirebaseParameters& parameters, IRoadTraffic& traffic);

  void DisableBrakeSound();

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;
  void OnUpdate() override;

 private:
  void BrakeCreak();
  void PassingCars();
  void Pass(float aside, float speed);

  legacy::FirebaseParameters* _parameters = nullptr;
  IRoadTraffic* _traffic = nullptr;
  bool _isCreaking = false;
  bool _wasOpen = false;
  struct Seen {
    float x, ahead;
  };
  std::vector<Seen> _lastCars, _cars;  // near the bike
};

}  // namespace game
