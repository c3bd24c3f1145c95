// What a bike looks and sounds like once knocks have worn all its health down: a bang, and burnt
// paint. It rides on; a new race begins with a new one.
#pragma once
#include <memory>

#include "engine/render/material.h"
#include "engine/scene/scene.h"

namespace game {

class CarSound;

class Car : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarSound> sound;
  std::shared_ptr<engine::Material> material;  // of all that is seen of the bike
  engine::Color explosedColor{0.29f, 0.29f, 0.29f, 1};

  /// With what is left of its health.
  void OnDamaged(float health);
  void Repair(float health);

 protected:
  void OnStart() override;

 private:
  bool _isBurnt = false;
};

}  // namespace game
