// When a bike has no health left, plays a bang and makes its paint look burnt. The bike can still
// ride.
#pragma once
#include <memory>

#include "engine/render/material.h"
#include "engine/scene/scene.h"

namespace game {

class CarSound;
class Health;
class MotoDeath;

class Car : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<Health> health;
  engine::Ref<MotoDeath> death;
  engine::Ref<CarSound> sound;
  std::shared_ptr<engine::Material> material;  // paint of the whole bike
  engine::Color explosedColor{0.29f, 0.29f, 0.29f, 1};

  /// Called after a hit on the bike. `left` is the bike's remaining health, 0 to 1.
  void OnDamaged(float left);
  void Repair(float left);

 protected:
  void OnStart() override;

 private:
  bool _isBurnt = false;
};

}  // namespace game
