// Plays all sounds of a bike except its engine: hits, scratches, gravel, brakes, the exhaust.
//
// Other components report what happens. CarSound picks the clip, volume and pitch. Hits also cause
// vibration, through the event Felt.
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
  /// Plays a short squeal of the tyres when the throttle closes at high speed.
  void Idle(float speed);
  void OnGate();
  void AddNitro();

  /// Plays the sound of the brakes when the bike comes close to slower cars. Does nothing if the
  /// sound still plays. `share` is the speed of those cars, divided by the bike's speed.
  void PlayNormalBrake(float speed, float share);
  /// Stops the sound of the brakes, so that PlayNormalBrake() can start it again.
  void EnablePlayNormalBrake();

  /// Plays the sound of hitting a car or a bike. Ignores further hits within 0.2 s.
  void HeadOn(float level, float pitch);
  /// Plays the sound of scraping along a wall or a car, with pauses between two sounds. After a
  /// call with false, the next sound may play at once.
  void ScratchToggle(bool isScratching);
  void Collision(const engine::AudioClip& clip, float level, float pitch = 1);
  /// Plays the sound of a fist, boot or bat that hits a rider.
  void Blow(float pitch);
  /// Plays the sound of a rival's blow that misses the player.
  void Miss();
  /// Plays the thud of a landing. It is louder and deeper after a long flight.
  void Land(float secondsInAir);
  /// Plays the sound of a lost race.
  void OnLost();

  /// Reported when the player's device should vibrate. Passes the strength, 0 to 1, and the
  /// duration in seconds.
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
  // Game time of the last hit and of the last scrape, s.
  double _lastHeadOn = -10, _lastScratch = -10;
};

}  // namespace game
