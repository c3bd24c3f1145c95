// The lamps of a bike.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/ground_glow.h"
#include "engine/render/material.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;

/// Brake lights: they come on when a fast bike has slowed down, and go out when it is fast again.
class MotoTailLights : public engine::Component {
 public:
  static constexpr float OffAbove = 50, OnBelow = 35;  // m/s

  // --- set by the template
  engine::Ref<CarControl> carControl;
  std::shared_ptr<engine::Material> material;  // of the bike

 protected:
  void OnStart() override { Show(false); }
  void OnUpdate() override;

 private:
  void Show(bool areOn);
  bool _areOn = false;
  bool _wasFast = false;
};

/// All lamps of a bike at once.
class MotoLight : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::GroundGlow> headlight, tailGlow;
  std::shared_ptr<engine::Material> material;

  /// A rival rides without a beam, and his tail lamp says from afar that he is no car.
  void BecomeRivals(engine::Color tail);
  void TurnOn() { Switch(true); }
  void TurnOff() { Switch(false); }

 private:
  void Switch(bool isOn);
  bool _isOn = true;
};

}  // namespace game
