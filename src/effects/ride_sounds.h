// What the player hears of the road: gravel under the tyres, brakes that creak as he closes in on
// slower traffic, and whoever comes toward him on the other side. Those he overtakes, or misses by
// a hand's breadth, are told by MotoSoundInitor.
#pragma once
#include <vector>

#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"

namespace bike {
class CarControl;
class CarSteer;
}  // namespace bike
namespace core::legacy {
struct FirebaseParameters;
}
namespace flow {
class IGameService;
}
namespace traffic {
class IRoadTraffic;
}

namespace presentation {

class CarSound;
class WheelVisual;

class RideSounds : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<bike::CarControl> control;
  engine::Ref<bike::CarSteer> steer;
  engine::Ref<CarSound> sound;
  std::vector<engine::Ref<WheelVisual>> wheels;
  engine::Ref<engine::AudioSource> passing;
  float passesWithin = 6;  // m to the side

  void Constructor(flow::IGameService& game, core::legacy::FirebaseParameters& parameters,
                   traffic::IRoadTraffic& traffic);

  void DisableBrakeSound();

 protected:
  void OnPhysicsStep() override;
  void OnUpdate() override;

 private:
  void BrakeCreak();
  void PassingCars();
  void Pass(float aside, float speed);

  flow::IGameService* _game = nullptr;
  core::legacy::FirebaseParameters* _parameters = nullptr;
  traffic::IRoadTraffic* _traffic = nullptr;
  bool _isCreaking = false;
  struct Seen {
    float x, ahead;
  };
  std::vector<Seen> _lastCars, _cars;  // near the bike
};

}  // namespace presentation
