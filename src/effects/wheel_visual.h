// Shows and plays the effects of a wheel: spray, dust, smoke, skid marks and squeals. In the
// physics a bike has four wheels, but its model has only two. So only the left wheels have this
// component. RollingParts turns the wheels of the model.
#pragma once
#include "effects/skid_mark.h"
#include "engine/audio/audio_source.h"
#include "engine/render/particle_system.h"
#include "engine/scene/scene.h"

namespace engine {
class WheelCollider;
}

namespace game {

class CarControl;
class LevelRoadService;
class MotoWheelie;

struct WheelLook {
  float slides = 0.2f;      // m to the side for each metre ahead; a tyre that slides more squeals
  float slipCounts = 3;     // factor of the measured slip, because tyres slip very little
  float burnoutBelow = 17;  // m/s; a slower bike with open throttle burns its tyre
  float puffAfter = 0.3f;   // seconds in the air after which a landing raises dust
};

class WheelVisual : public engine::Component {
 public:
  // --- set by the template
  WheelLook look;
  bool isRear = false;
  engine::Ref<engine::WheelCollider> wheel;
  engine::Ref<CarControl> control;
  engine::Ref<engine::ParticleSystem> spray, smoke, dust, landing;
  engine::Ref<SkidMark> mark;
  engine::Ref<engine::AudioSource> skid;
  /// Lets the tyre smoke in the wheelie after an excellent start.
  engine::Ref<MotoWheelie> wheelie;

  bool grinds = false;  // a bent wheel rubs and smokes

  void Constructor(const LevelRoadService& road) { _road = &road; }

  /// True on sand and beside the road.
  bool IsOnGravel() const { return _isOnGravel; }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Effects(bool isGrounded);
  void Blacken(float strength);
  void SkidSound(bool isSliding, bool isBurningOut);
  static void Switch(const engine::Ref<engine::ParticleSystem>& effect, bool isOn);

  const LevelRoadService* _road = nullptr;
  bool _isSeen = false;
  bool _isOnGravel = false, _isSliding = false;
  float _skidSideValue = 0;  // m to the side for each metre ahead
  float _inAir = 0;          // s
};

}  // namespace game
