// The lamps of a bike.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/ground_glow.h"
#include "engine/render/material.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;

/// The brake light of a bike. It goes on when a fast bike slows down, and off when the bike is fast
/// again.
class MotoTailLights : public engine::Component {
 public:
  static constexpr float OffAbove = 50, OnBelow = 35;  // m/s

  // --- set by the template
  engine::Ref<CarControl> carControl;
  std::shared_ptr<engine::Material> material;  // paint of the bike

 protected:
  void OnStart() override { Show(false); }
  void OnUpdate() override;

 private:
  void Show(bool areOn);
  bool _areOn = false;
  bool _wasFast = false;
};

/// Switches all lamps of a bike.
class MotoLight : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::GroundGlow> headlight, tailGlow;
  std::shared_ptr<engine::Material> material;

  /// Changes the lamps to those of a rival: no light beam at the front, and the rival's colour at
  /// the back. So rivals look different from cars.
  void BecomeRivals(engine::Color tail);
  void TurnOn() { Switch(true); }
  void TurnOff() { Switch(false); }

 private:
  void Switch(bool isOn);
  bool _isOn = true;
};

}  // namespace game
