// Plays sounds and shows sparks when a bike hits or scrapes something. After a hard hit on the
// player, the game runs in slow motion for a moment.
#pragma once
#include "engine/physics/physics.h"
#include "engine/render/particle_system.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class CarSound;
class CollisionSound;
class FallSparks;
class MotoDeath;
class SlowMotion;

/// How hard an impact must be for each effect. Impulses are in N s: 1250 N s change the speed of a
/// bike by 1 m/s.
struct ImpactSettings {
  float heardFrom = 600;
  float hardest = 15000;  // impulse from which a hit has full volume
  float slowMotionFrom = 10000, strongSlowMotionFrom = 22000;
  float scrapesFrom = 3;  // speed from which sliding along something sounds like scraping, m/s
};

class BikeImpacts : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  ImpactSettings settings;
  engine::Ref<CarControl> control;
  engine::Ref<MotoDeath> death;
  engine::Ref<CarSound> sound;
  engine::Ref<SlowMotion> slowMotion;         // only set on the player's bike
  engine::Ref<engine::ParticleSystem> burst;  // sparks of a hit
  engine::Ref<engine::ParticleSystem> scraping;
  engine::Ref<FallSparks> fall;  // sparks of a crash; while they fly, the bike shows no others

  void OnCollisionEnter(const engine::Collision& collision) override;
  void OnCollisionStay(const engine::Collision& collision) override { Scrape(collision); }
  void OnCollisionExit(const engine::Collision& collision) override;
  /// Plays the sound of things that fall over at a touch, such as cones.
  void OnTriggerEnter(engine::Collider& other) override;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void ShowFall();
  void EndSparks();
  bool IsFalling() const;
  bool IsHeard(const engine::Collision& collision) const;
  void Hear(CollisionSound& thing);
  void Scrape(const engine::Collision& collision);
  /// Moves sparks to the point where the bike touches something. They fly along with the bike.
  void Put(engine::ParticleSystem& sparks, const engine::Collision& collision) const;

  bool _isSeen = false;
  float _scrapingLeft = 0;  // time for which the bike still scrapes, s
};

}  // namespace game
