#include "effects/nitro_visuals.h"

#include "bike/car_control.h"
#include "effects/screen.h"

namespace game {

using engine::Clamp01;
using engine::Color;
using engine::Lerp;
using engine::Time;
using engine::Vector3;

// --- one flame

engine::Bounds ExhaustFlame::WorldBounds() const {
  const Vector3 root = transform.Position();
  engine::Bounds bounds{root, root};
  bounds.Add(root - transform.Forward() * length);
  return bounds;
}

void ExhaustFlame::Gather(engine::Shot& shot) {
  if (strength < 0.01f) return;
  const float time = static_cast<float>(shot.time);
  const float side = transform.LocalPosition().x < 0 ? 1.7f : 0;  // two flames never flicker alike
  const float flicker =
      1 + 0.10f * std::sin(time * 71 + side) + 0.07f * std::sin(time * 113 + side);
  const Vector3 root = transform.Position();
  // The wind of the ride bends it back: in a wheelie it would burn into the road.
  const Vector3 way =
      engine::Normalized(-transform.Forward() - engine::Forward * 2.f - engine::Up * 0.3f);
  const float reach = length * strength * flicker;
  const auto add = [&](float from, float to, float size, Color tint, float glow) {
    shot.specks.push_back({.place = root + way * (reach * (from + to) / 2),
                           .stretch = way * (reach * (to - from)),
                           .size = size * (0.5f + 0.5f * strength),
                           .color = tint,
                           .glow = glow * strength});
  };
  // Light alone would be white on a road that gleams in the sun: blue first covers it.
  Color cover = color;
  cover.a = 0.42f * strength;
  add(0, 0.7f, 0.11f, cover, 0);
  add(0.3f, 1.05f, 0.06f, cover, 0);
  add(0, 0.4f, 0.12f, color, 1.2f);
  add(0.05f, 0.65f, 0.095f, color, 1.5f);
  add(0.2f, 0.9f, 0.075f, color, 1.2f);
  add(0.4f, 1.15f, 0.05f, color, 0.9f);
  add(0, 0.3f, 0.042f, heart, 5);
  shot.specks.push_back(
      {.place = root, .size = 0.16f * flicker, .color = color, .glow = 0.5f * strength});
  shot.lights.push_back({root, color, 0.6f * strength});
}

// --- the bike's

const VisualNitroController::Look& VisualNitroController::LookOf(NitroState fill) {
  static constexpr Look Looks[] = {{NitroState::Low, 0.8f, Color::Hex(0x2A60F0)},
                                   {NitroState::Medium, 1.0f, Color::Hex(0x1E7CF4)},
                                   {NitroState::Full, 1.35f, Color::Hex(0x1C98FA)}};
  for (const Look& look : Looks)
    if (look.fill == fill) return look;
  return Looks[0];
}

void VisualNitroController::OnStart() {
  if (HasScreen(world)) return;
  for (const auto& trail : defaultTrails) trail->SetEnabled(false);
  for (const auto& trail : nitroTrails) trail->SetEnabled(false);
  SetEnabled(false);
}

void VisualNitroController::OnUpdate() {
  const bool isBurning = nitro->IsActive();
  _burning = engine::MoveTowards(_burning, isBurning ? 1 : 0, Time::Delta() * (isBurning ? 6 : 4));
  const Look& look = LookOf(NitroStateControl::GetCurrentState(nitro->NormalizedCount()));
  for (const auto& flame : flames) {
    flame->strength = _burning;
    flame->length = Lerp(flame->length, look.length, 4 * Time::Delta());
    flame->color = engine::Lerp(flame->color, look.color, 4 * Time::Delta());
  }
  ShowNitroTrails(look.color);
  ShowDefaultTrails();
}

/// Only a full tank draws lines on the road.
void VisualNitroController::ShowNitroTrails(Color color) {
  const bool isFull = nitro->IsActive() && nitro->NitroStates.StartNitroState == NitroState::Full;
  _nitroTrails = engine::MoveTowards(_nitroTrails, isFull ? 1 : 0, 3 * Time::Delta());
  for (const auto& trail : nitroTrails) {
    if (trail->IsEnabled() != (_nitroTrails > 0)) trail->SetEnabled(_nitroTrails > 0);
    if (_nitroTrails > 0)
      trail->gradient = engine::Gradient{{{0, color}}, {{0, 0}, {0.15f, _nitroTrails}, {1, 0}}};
  }
}

/// They grow with speed and throttle, and brighter as the tank fills.
void VisualNitroController::ShowDefaultTrails() {
  constexpr float SlowestSeen = 20;  // m/s
  _accelerating = Lerp(_accelerating, carControl->accelerate ? 2.5f : 1, 2 * Time::Delta());
  const float fill = nitro->NormalizedCount();
  // Behind the player's own bike they would only be lines across the picture.
  const bool isSeen =
      !carControl->IsPlayer() && !nitro->IsActive() && carControl->speed > SlowestSeen;
  for (const auto& trail : defaultTrails) {
    if (trail->IsEnabled() != isSeen) trail->SetEnabled(isSeen);
    trail->time = 0.02f * _accelerating + 0.06f * Clamp01((carControl->speed - SlowestSeen) / 100);
    trail->gradient = engine::Gradient{{{0, trailColor}}, {{0, 0.35f * (0.25f + fill)}, {1, 0}}};
  }
}

// --- the world's

engine::Bounds NitroWorldSpeedEffect::WorldBounds() const {
  const Vector3 place = transform.Position();
  return {place - Vector3(10, 1, 10), place + Vector3(10, 5, 60)};
}

void NitroWorldSpeedEffect::OnUpdate() {
  constexpr float ExcellentStart = 1.25f;  // pushes harder than any other
  const bool isFull = nitro->NitroStates.StartNitroState == NitroState::Full;
  const bool isOn = carControl->IsPlayer() &&
                    (nitro->IsActive() ? isFull : carControl->nitro_boost > ExcellentStart);
  _strength = engine::MoveTowards(_strength, isOn ? 1 : 0, 2 * Time::Delta());
}

/// The same few lines over and over: each stands still on the road until it has gone by.
void NitroWorldSpeedEffect::Gather(engine::Shot& shot) {
  if (_strength <= 0) return;
  constexpr int Lines = 36;
  constexpr float Depth = 70;  // m
  const Vector3 eye = shot.view.eye.position;
  for (int i = 0; i < Lines; ++i) {
    const auto chance = [&](float salt) {
      return engine::Repeat(std::sin(static_cast<float>(i) * 12.9898f + salt) * 43758.547f, 1);
    };
    const float ahead = engine::Repeat(chance(1) * Depth - eye.z, Depth);
    const float side = (i % 2 ? 1.f : -1.f) * Lerp(2.2f, 8, chance(2));
    const float z = eye.z + ahead;
    shot.specks.push_back(
        {.place = {eye.x + side, shot.view.GroundAt(z) + 0.2f + 1.6f * chance(3), z},
         .stretch = engine::Forward * (4 * _strength),
         .size = 0.008f,
         .color = Color::Hex(0x8FD0FF),
         .glow = 1.5f * _strength * Clamp01((Depth - ahead) / 20)});
  }
}

}  // namespace game
