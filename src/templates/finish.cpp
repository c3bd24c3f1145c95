#include "templates/finish.h"

#include "engine/render/mesh_renderer.h"
#include "finish/finish.h"
#include "finish/finish_gate_fireworks.h"
#include "road/crowd.h"

namespace templates {

using engine::Color;
using engine::Curve;
using engine::ParticleLook;
using engine::ParticleSystem;
using engine::SceneObject;
using engine::Vector3;

namespace {

constexpr float MiddleOfRoad = -4;  // x of the middle of all four lanes, m

/// Returns the look of confetti in one colour that falls over the road. A `glow` makes it glitter.
ParticleLook Confetti(Color color, float glow) {
  ParticleLook look;
  look.rate = 90;
  look.burst = 170;
  look.duration = 2.5f;
  look.most = 300;
  look.life = {2.5f, 4};
  look.speed = {0.5f, 5};
  look.spread = 180;
  look.radius = 9;
  look.size = {0.04f, 0.08f};
  look.color = color;
  look.gravity = 0.12f;
  look.drag = 0.9f;
  look.stretch = 0.12f;
  look.glow = glow;
  return look;
}

/// Adds fireworks on both sides of the road, and confetti over it. Most fireworks stand before the
/// finish, because the camera looks back at the winner.
void DrawCelebration(SceneObject& gate) {
  constexpr float FirstDistance = 20;  // the first firework stands this far beyond the finish, m
  constexpr float StepToNext = -30;    // from one firework to the next, back toward the start, m
  constexpr float DistanceAside = 30;  // from the middle of the road to the fireworks, m
  constexpr int Sources = 6;
  constexpr float GlitterGlow = 3;  // so bright that the golden pieces glitter
  auto& show = gate.Child("Fireworks");
  auto& view = show.Add<game::FinishGateFireworks>();
  const Color colors[] = {Color::Hex(0xFFB04A), Color::Hex(0xFF4F7B), Color::Hex(0x7FE3FF),
                          Color::Hex(0xC8FF3D), Color::Hex(0xFFE0A0), Color::Hex(0xB98CFF)};
  float at = FirstDistance;
  float side = -1;
  for (const Color& color : colors) {
    auto& launcher = show.Child("Launcher");
    launcher.transform.SetLocalPosition({MiddleOfRoad + side * DistanceAside, 0, at});
    auto& rocket = launcher.Child("Rocket").Add<ParticleSystem>();
    rocket.look = Rocket(color);
    view.firework.push_back(rocket);
    at += StepToNext;
    side = -side;
  }
  auto& confetti = show.Child("Confetti");
  confetti.transform.SetLocalPosition({MiddleOfRoad, 9, 0});
  view.confetti = confetti.Add<ParticleSystem>();
  view.confetti->look.rate = 0;
  for (const float z : {12.f, 45.f, 85.f, 125.f})
    for (const Color& color : {colors[0], colors[1], colors[2]}) {
      const float glow = color == colors[0] ? GlitterGlow : 0;
      auto& cloud = confetti.Child("Cloud");
      cloud.transform.SetLocalPosition({0, 0, z});
      cloud.Add<ParticleSystem>().look = Confetti(color, glow);
    }
  for (int i = 0; i < Sources; ++i) view.audioSources.push_back(show.Add<engine::AudioSource>());
  view.shotSounds = {"sounds/Salvo1.ogg", "sounds/Salvo2.ogg", "sounds/Salvo3.ogg"};
  view.finishSound = "sounds/GetReward.ogg";
}

}  // namespace

ParticleLook Rocket(Color color) {
  ParticleLook look;
  look.rate = 0;
  look.burst = 130;
  look.duration = 0.1f;
  look.most = 400;
  look.life = {1, 1.9f};
  look.speed = {19, 26};
  look.spread = 180;
  look.size = {0.2f, 0.34f};
  look.color = color;
  look.colorOverLife = engine::Gradient{{{0, Color{}}, {0.15f, Color{}}, {1, color}},
                                        {{0, 0}, {0.08f, 1}, {0.6f, 0.9f}, {1, 0}}};
  look.gravity = 0.25f;
  look.drag = 1.7f;
  look.stretch = 0.06f;
  look.glow = 9;
  return look;
}

SceneObject& AddRoadWide(SceneObject& gate, const char* model) {
  auto& look = gate.Child("Look");
  look.transform.SetLocalPosition({MiddleOfRoad, 0, 0});
  engine::AddModel(look, model);
  return look;
}

void AddCelebration(SceneObject& gate) {
  gate.Add<game::Crowd>();
  DrawCelebration(gate);
}

void DrawFinish(SceneObject& gate) {
  AddRoadWide(gate, "road/finish_gate");
  gate.Add<game::Finish>();
  AddCelebration(gate);
}

}  // namespace templates
