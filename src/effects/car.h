// What a bike looks and sounds like once knocks have worn all its health down: a bang, and burnt
// paint. It rides on; a new race begins with a new one.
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
  std::shared_ptr<engine::Material> material;  // of all that is seen of the bike
  engine::Color explosedColor{0.29f, 0.29f, 0.29f, 1};

  /// With what is left of its health.
  void OnDamaged(float left);
  void Repair(float left);

 protected:
  void OnStart() override;

 private:
  bool _isBurnt = false;
};

}  // namespace game
