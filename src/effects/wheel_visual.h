// What a wheel does to the road and to the ears: it raises spray where it is wet and dust beside
// it, smokes, squeals and blackens the road when it slides, and puffs when it lands. Physics has
// four wheels, the eye sees two: the left ones carry this. How the model's wheels turn is
// game::RollingParts.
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
  float slides = 0.2f;      // sideways for each metre ahead, from where on a tyre squeals
  float slipCounts = 3;     // times: tyres hold so well that even full swipes slip but little
  float burnoutBelow = 17;  // m/s with full throttle
  float puffAfter = 0.3f;   // s in the air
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
  /// After an excellent start the bike rears up and its tyre smokes.
  engine::Ref<MotoWheelie> wheelie;

  bool grinds = false;  // it is bent and rubs: it smokes

  void Constructor(const LevelRoadService& road) { _road = &road; }

  /// Where no asphalt is: on sand, or beside the road.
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
  float _skidSideValue = 0;  // how far it slides sideways, for each metre ahead
  float _inAir = 0;          // s
};

}  // namespace game
