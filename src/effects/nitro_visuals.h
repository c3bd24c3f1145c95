// Shows the effects of nitro: flames, light trails, and lines that rush past the camera.
#pragma once

#include "bike/nitro.h"
#include "engine/render/scene_renderer.h"
#include "engine/render/trail_renderer.h"

namespace game {

class CarControl;

/// The nitro flame of one exhaust. It points backward and is brightest at its start.
class ExhaustFlame : public engine::SceneRenderer {
 public:
  engine::Color color = engine::Color::Hex(0x3FA8FF);
  engine::Color heart = engine::Color::Hex(0xE8F6FF);
  float length = 1.4f;  // length of the flame, m
  float aside = 0;      // distance of the exhaust to the right of the bike's middle, m
  float strength = 0;   // how strongly the flame burns, 0 to 1

  engine::Bounds WorldBounds() const override;
  void Gather(engine::Shot& shot) override;

 private:
  engine::Vector3 Direction(const engine::View& view, float flameLength) const;
};

/// Shows a bike's flames and light trails. More nitro in the tank makes them longer and brighter.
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
    float length;  // length of the flame, m
    engine::Color color;
    engine::Color trail;
    float trailStrength;  // brightness of the trail, 0 to 1
    float trailTime;      // time after which the trail fades, s
  };
  static const Look& LookOf(NitroState fill);
  void ShowNitroTrails();
  void ShowDefaultTrails();
  bool IsSeenFromBehind() const;

  // Strength of the flames and of the trails on the road, 0 to 1.
  float _burning = 0, _nitroTrails = 0;
  const Look* _trailLook = &LookOf(NitroState::Low);
  float _throttle = 0;  // how far the throttle is open, 0 to 1
};

/// Lines of light that rush past beside the road. They appear after starting nitro with a full
/// tank, after an excellent start, and on the arrows that speed bikes up.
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
  float _strength = 0;   // brightness of the lines of light, 0 to 1
  float _startLeft = 0;  // seconds for which the lines of an excellent start are still shown
};

}  // namespace game
