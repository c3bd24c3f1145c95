// The lamps of a bike.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/ground_glow.h"
#include "engine/render/material.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;

/// The brake light of a bike. It goes on when a fast bike becomes slow, and off when the bike is
/// fast again.
class MotoTailLights : public engine::Component {
 public:
  // Speeds of the bike at which the light goes off and on, m/s.
  static constexpr float OffAbove = 50, OnBelow = 35;

  // --- set by the template
  engine::Ref<CarControl> carControl;
  std::shared_ptr<engine::Material> material;  // paint of the bike, which includes the brake light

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

  /// Makes these the lamps of a rival: no beam at the front, and the rival's colour at the back.
  /// That way players can tell rivals from cars.
  void BecomeRivals(engine::Color tail);
  void TurnOn() { Switch(true); }
  void TurnOff() { Switch(false); }

 private:
  void Switch(bool isOn);
  bool _isOn = true;
};

}  // namespace game
