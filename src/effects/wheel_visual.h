// What players see and hear of a wheel: spray, dust, smoke, skid marks and squeals. In the physics
// a bike has four wheels, but its model has only two, so only the left wheels have this component.
// RollingParts turns the wheels of the model.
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
class CarSound;
class LevelRoadService;
class MotoWheelie;

struct WheelLook {
  // A tyre squeals if it slides more than this many metres to the side for each metre ahead.
  float slides = 0.2f;
  float slipCounts = 3;  // multiplies the slip, because tyres in the physics slip very little
  // With open throttle, the rear tyre spins and smokes below this speed, m/s.
  float burnoutBelow = 17;
  float puffAfter = 0.3f;  // a landing raises dust after this many seconds in the air
};

class WheelVisual : public engine::Component {
 public:
  // --- set by the template
  WheelLook look;
  bool isRear = false;
  engine::Ref<engine::WheelCollider> wheel;
  engine::Ref<CarControl> control;
  engine::Ref<CarSound> sound;
  engine::Ref<engine::ParticleSystem> spray, smoke, dust, landing;
  engine::Ref<SkidMark> mark;
  engine::Ref<engine::AudioSource> skid;
  /// The wheelie after an excellent start, during which the tyre smokes.
  engine::Ref<MotoWheelie> wheelie;

  bool grinds = false;  // true if the wheel is bent; it then rubs and smokes

  void Constructor(const LevelRoadService& road) { _road = &road; }

  /// True if the wheel is on sand or beside the road.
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
  float _skidSideValue = 0;  // how far the tyre slides to the side for each metre ahead, m
  float _inAir = 0;          // time since the wheel left the ground, s
};

}  // namespace game
