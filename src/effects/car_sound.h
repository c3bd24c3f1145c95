// What a bike is heard of besides its engine: hits, scratches, tyres on gravel, brakes that creak,
// pops from the exhaust, the wind of the coast.
//
// The riding parts tell it what happens; it decides on clip, loudness and pitch. Hits also shake
// the player's hands: see Felt.
#pragma once
#include <array>

#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;

class CarSound : public engine::Component {
 public:
  static constexpr int CollisionSources = 8;

  // --- set by the template
  engine::Ref<CarControl> carControl;
  engine::Ref<engine::AudioSource> other, gains, tyres, gravel, exterior, explosion, creakBrake;
  std::array<engine::Ref<engine::AudioSource>, CollisionSources> collisions;

  void PowerOn();
  void PowerOff();

  void Gravel(bool isOnGravel);
  void ExhaustPop(float power, float pitch);
  void PlayExplosion();
  /// The throttle is let go; at speed the tyres say so.
  void Idle(float speed);
  void OnGate();
  void AddNitro();

  /// Closing in on slower traffic. `share`: its speed to ours.
  void PlayNormalBrake(float speed, float share);
  void EnablePlayNormalBrake();

  /// A hit on a car or another bike; those that follow within 0.2 s belong to it.
  void HeadOn(float level, float pitch);
  /// Along a wall or a car's side.
  void ScratchToggle(bool isScratching);
  void Collision(const engine::AudioClip& clip, float level, float pitch = 1);
  /// Fist, boot or bat on a rider.
  void Blow(float pitch);

  /// The player feels a blow: strength 0 to 1, and how long, s.
  engine::Event<float, float> Felt;

 protected:
  void OnStart() override;

 private:
  engine::AudioSource& NextCollisionSource();
  void PlayOnce(const char* clip, float volume);
  void Shake(float level);

  bool _isOn = false;
  int _currentCollisionSource = 0;
  float _pitchFromMass = 1;
  double _lastHeadOn = -10, _lastScratch = -10;  // game time
};

}  // namespace game
