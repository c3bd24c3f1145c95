// Shows the effects of nitro: flames, light trails, and lines that rush past the camera.
#pragma once
#include <vector>

#include "bike/nitro.h"
#include "engine/render/scene_renderer.h"
#include "engine/render/trail_renderer.h"

namespace game {

class CarControl;

/// The flame of one exhaust. It points backward and is brightest at its start.
class ExhaustFlame : public engine::SceneRenderer {
 public:
  engine::Color color = engine::Color::Hex(0x3FA8FF);
  engine::Color heart = engine::Color::Hex(0xE8F6FF);
  float length = 1.2f;  // m
  float aside = 0;      // m to the right of the bike's middle
  float strength = 0;   // 0 to 1

  engine::Bounds WorldBounds() const override;
  void Gather(engine::Shot& shot) override;
};

/// Shows flames and trails of a bike. The fuller the tank was, the longer and whiter they are.
class VisualNitroController : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<Nitro> nitro;
  engine::Ref<CarControl> carControl;
  std::vector<engine::Ref<ExhaustFlame>> flames;
  std::vector<engine::Ref<engine::TrailRenderer>> defaultTrails;  // trails of the tail lights
  std::vector<engine::Ref<engine::TrailRenderer>> nitroTrails;
  engine::Color trailColor = engine::Color::Hex(0xFF1C14);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  struct Look {
    NitroState fill;
    float length;  // m
    engine::Color color;
    engine::Color trail;
    float trailStrength, trailTime;  // `trailStrength`: 0 to 1; `trailTime`: s
  };
  static const Look& LookOf(NitroState fill);
  void ShowNitroTrails();
  void ShowDefaultTrails();
  bool IsSeenFromBehind() const;

  float _burning = 0, _nitroTrails = 0;  // 0 to 1
  const Look* _trailLook = &LookOf(NitroState::Low);
  float _accelerating = 1;
};

/// Shows lines of light beside the road, close to the ground. They appear in three cases: nitro
/// from a full tank, an excellent start, and a boost by the arrows on the road.
class NitroWorldSpeedEffect : public engine::SceneRenderer {
 public:
  // --- set by the template
  engine::Ref<Nitro> nitro;
  engine::Ref<CarControl> carControl;

  void ExcellentDragRaceEffect(float seconds) { _startLeft = seconds; }

  engine::Bounds WorldBounds() const override;
  void Gather(engine::Shot& shot) override;

 protected:
  void OnUpdate() override;

 private:
  float _strength = 0;   // 0 to 1
  float _startLeft = 0;  // s for which the effect of an excellent start still lasts
};

}  // namespace game
