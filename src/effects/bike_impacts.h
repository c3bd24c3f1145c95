// What a bike touches is seen and heard: sparks where metal scrapes, a blow for a hit, a scratch
// for what lasts, and a moment of slow motion when the player was hit hard.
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

/// Impulses in N s: 1250 for each m/s that the bike loses.
struct ImpactSettings {
  float heardFrom = 600;
  float hardest = 15000;  // as loud as it gets
  float slowMotionFrom = 10000, strongSlowMotionFrom = 22000;
  float scrapesFrom = 3;  // m/s along what it touches
};

class BikeImpacts : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  ImpactSettings settings;
  engine::Ref<CarControl> control;
  engine::Ref<MotoDeath> death;
  engine::Ref<CarSound> sound;
  engine::Ref<SlowMotion> slowMotion;         // of the player
  engine::Ref<engine::ParticleSystem> burst;  // of a hit
  engine::Ref<engine::ParticleSystem> scraping;
  engine::Ref<FallSparks> fall;  // while it throws them, nothing else does

  void OnCollisionEnter(const engine::Collision& collision) override;
  void OnCollisionStay(const engine::Collision& collision) override { Scrape(collision); }
  void OnCollisionExit(const engine::Collision& collision) override;
  /// What gives way at once, such as cones, is only heard.
  void OnTriggerEnter(engine::Collider& other) override;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void ShowFall();
  bool IsHeard(const engine::Collision& collision) const;
  void Hear(CollisionSound& thing);
  void Scrape(const engine::Collision& collision);
  /// Sparks fly from there, for a while along with the bike.
  void Put(engine::ParticleSystem& sparks, const engine::Collision& collision) const;

  bool _isSeen = false;
  float _scrapingLeft = 0;  // s
};

}  // namespace game
