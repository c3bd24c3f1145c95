// Shows the parts that fly off a car when it is hit: its bonnet or a door, glass, and sparks where
// metal slides along the road.
#pragma once
#include "engine/physics/physics.h"
#include "engine/render/particle_system.h"

namespace game {

class CarEnemy;

class WreckEffects : public engine::Component, public engine::TouchListener {
 public:
  // Parts of this object, set by the template.
  engine::Ref<CarEnemy> car;
  engine::Ref<engine::ParticleSystem> glass, sparks;
  // The loose bonnet or door that flies away. Switched off until a hit tears it off the car.
  engine::Ref<engine::RigidBody> bonnet;
  engine::Ref<engine::SceneObject> panel;   // the visible part of the bonnet
  std::shared_ptr<engine::Material> paint;  // the bonnet's own material

  void OnCollisionEnter(const engine::Collision& collision) override;
  void OnCollisionStay(const engine::Collision& collision) override { Scrape(collision); }

 protected:
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  void Aim(engine::ParticleSystem& specks, const engine::Collision& collision,
           float spreadSpeed) const;
  void Scrape(const engine::Collision& collision);

  void ThrowBonnet();

  float _scrapingLeft = 0;  // time until the sparks end, s
  // The side to which the bonnet flies (-1 is left, 1 is right), and how far aside it is shown, m.
  float _bonnetSide = 1, _bonnetAside = 0;
};

}  // namespace game
