#include "effects/nitro_visuals.h"

#include "bike/car_control.h"
#include "effects/screen.h"

namespace game {

using engine::Clamp01;
using engine::Color;
using engine::Lerp;
using engine::Time;
using engine::Vector3;

// --- a flame

engine::Bounds ExhaustFlame::WorldBounds() const {
  const Vector3 root = transform.Position();
  engine::Bounds bounds{root, root};
  bounds.Add(root - transform.Forward() * length);
  return bounds;
}

/// Returns the direction in which a flame of this length points, with length 1.
Vector3 ExhaustFlame::Direction(const engine::View& view, float flameLength) const {
  // The wind bends the flame backward, so that it does not touch the road during a wheelie. Two
  // flames point a little apart and lean with the bike, so that players see the tyre between them.
  constexpr float FlameSpread = 0.8f, FlameLean = 1.8f;
  const float lean = -transform.Up().x;
  Vector3 direction =
      engine::Normalized(-transform.Forward() - engine::Forward * 2.f - engine::Up * 0.45f +
                         engine::Right * (FlameSpread * aside + FlameLean * lean));
  // Bends the flame up if the road would cut it off.
  constexpr float LeastEndHeight = 0.12f;  // height of the flame's end above the road, m
  const float lowest =
      view.GroundAt(transform.Position().z) + LeastEndHeight - transform.Position().y;
  direction.y = std::max(direction.y, std::min(lowest, 0.f) / std::max(flameLength, 0.01f));
  return direction;
}

void ExhaustFlame::Gather(engine::Shot& shot) {
  const float brightness = std::sqrt(strength) * share;
  if (brightness < 0.01f) return;
  const float time = static_cast<float>(shot.time);
  // Bikes can have two flames. The left one flickers differently from the right one.
  const float side = aside < 0 ? 1.7f : 0;
  const float flicker =
      1 + 0.10f * std::sin(time * 71 + side) + 0.07f * std::sin(time * 113 + side);
  const Vector3 root = transform.Position();
  // Lengthens the flame when the camera moves back and zooms in. From there, the flame would look
  // shorter.
  const float flameLength = length * strength * flicker * shot.view.lens;
  const Vector3 direction = Direction(shot.view, flameLength);
  const void* whole = engine::WholeOf(object);
  const Vector3 across = engine::Normalized(glm::cross(direction, shot.view.eye.position - root)) *
                         (0.5f + 0.5f * strength);
  // Adds a layer in the shape of a long leaf. It is widest at a third of its length.
  const auto add = [&](float lengthShare, float halfWidth, Color tint, float glow) {
    constexpr int Pieces = 8;
    engine::Ribbon& layer = shot.ribbons.emplace_back();
    layer.glow = glow * brightness;
    layer.whole = whole;
    for (int i = 0; i <= Pieces; ++i) {
      const float at = static_cast<float>(i) / Pieces;
      const Vector3 middle = root + direction * (flameLength * lengthShare * at);
      const Vector3 side = across * (halfWidth * 2.5f * std::sqrt(at + 0.05f) * (1 - 0.85f * at));
      layer.points.push_back(
          {middle - side, middle + side, tint.WithAlpha(tint.a * std::min(1.f, 2 * (1 - at)))});
    }
  };
  // First covers the background behind the flame with blue. Light alone would look white on a sunny
  // road.
  add(1, 0.15f, Color::Hex(0x0B36D0).WithAlpha(0.85f * brightness), 0);
  add(1, 0.16f, color, 1.6f);
  add(0.75f, 0.08f, Color::Hex(0x9ADCFF), 1);
  add(0.5f, 0.05f, heart, 3.5f);
  shot.specks.push_back({.place = root,
                         .size = 0.16f * flicker,
                         .color = color,
                         .glow = 0.5f * brightness,
                         .whole = whole});
  // Only a large flame lights the road below it.
  const float light = brightness * strength * strength;
  shot.specks.push_back({.place = root + direction * 0.6f,
                         .size = 0.9f,
                         .color = color,
                         .glow = 0.5f * light,
                         .whole = whole,
                         .isOnRoad = true});
  shot.lights.push_back({root, color, 0.6f * light, whole});
}

// --- flames and trails of a bike

const VisualNitroController::Look& VisualNitroController::LookOf(NitroState fill) {
  static constexpr Look Looks[] = {
      {NitroState::Low, 1.55f, Color::Hex(0x2A74F4), Color::Hex(0x7A5CFF), 0.4f, 0.05f},
      {NitroState::Medium, 1.73f, Color::Hex(0x1E88F8), Color::Hex(0x4A78FF), 0.6f, 0.07f},
      {NitroState::Full, 1.9f, Color::Hex(0x1C98FA), Color::Hex(0x1C98FA), 1, 0.1f}};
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
  const bool isBurning = nitro->IsActive() || carControl->IsInSpeedZone();
  _burning = engine::MoveTowards(_burning, isBurning ? 1 : 0, Time::Delta() * (isBurning ? 6 : 4));
  const Look& look = LookOf(NitroStateControl::GetCurrentState(nitro->NormalizedCount()));
  // At racing speed, shorter flames also burn while the throttle is open.
  constexpr float NoFlame = 20, FullFlame = 65;                 // speeds, m/s
  const float largest = carControl->IsPlayer() ? 0.8f : 0.45f;  // 1 is a nitro flame
  _throttle = engine::MoveTowards(_throttle, carControl->accelerate ? 1 : 0, 5 * Time::Delta());
  const float small =
      largest * _throttle * engine::InverseLerp(NoFlame, FullFlame, carControl->speed);
  for (const auto& flame : flames) {
    flame->strength = std::max(_burning, small);
    flame->length = Lerp(flame->length, look.length, 4 * Time::Delta());
    flame->color = engine::Lerp(flame->color, look.color, 4 * Time::Delta());
  }
  ShowNitroTrails();
  ShowDefaultTrails();
}

// Longer trails look like wires at the bottom of the screen.
constexpr float LongestTrail = 1.3f;  // m

/// Shows light trails on the road while nitro burns. The fuller the tank was when nitro started,
/// the longer and brighter they are.
void VisualNitroController::ShowNitroTrails() {
  if (nitro->IsActive()) _trailLook = &LookOf(nitro->NitroStates.StartNitroState);
  const float goal = nitro->IsActive() ? _trailLook->trailStrength : 0;
  _nitroTrails = engine::MoveTowards(_nitroTrails, goal, 3 * Time::Delta());
  for (const auto& trail : nitroTrails) {
    if (trail->IsEnabled() != (_nitroTrails > 0)) trail->SetEnabled(_nitroTrails > 0);
    if (_nitroTrails <= 0) continue;
    trail->time = std::min(_trailLook->trailTime, LongestTrail / std::max(carControl->speed, 1.f));
    trail->gradient =
        engine::Gradient{{{0, _trailLook->trail}}, {{0, 0}, {0.15f, _nitroTrails}, {1, 0}}};
  }
}

/// Shows the trails that the tail lights draw while no nitro burns. They grow with speed and
/// throttle. The fuller the tank, the brighter they are.
void VisualNitroController::ShowDefaultTrails() {
  constexpr float SlowestWithTrails = 20;  // m/s
  // The trails of rivals are weaker. The camera is close to them, so they would dazzle the player.
  const float strength =
      (carControl->IsPlayer() ? 1 : 0.35f) * std::min(1.f, 0.25f + nitro->NormalizedCount());
  const bool isSeen = !nitro->IsActive() && carControl->speed > SlowestWithTrails &&
                      !(carControl->IsPlayer() && IsSeenFromBehind());
  for (const auto& trail : defaultTrails) {
    if (trail->IsEnabled() != isSeen) trail->SetEnabled(isSeen);
    trail->time = std::min(0.02f * Lerp(1, 2.5f, _throttle) +
                               0.06f * Clamp01((carControl->speed - SlowestWithTrails) / 100),
                           LongestTrail / carControl->speed);
    trail->gradient = engine::Gradient{{{0, trailColor}}, {{0, strength}, {1, 0}}};
  }
}

/// True if the camera is behind the bike. The player's trails are then hidden, because they would
/// only be lines across the screen.
bool VisualNitroController::IsSeenFromBehind() const {
  // Cosine of 37 degrees. A camera farther to the side or above does not count as behind the bike.
  constexpr float LeastCosineBehind = 0.8f;
  const auto eye = world.Services()->Get<engine::Graphics>().MainCamera();
  if (!eye) return false;
  const Vector3 toBike = transform.Position() - eye->transform.Position();
  return glm::dot(engine::Normalized(toBike), engine::Forward) > LeastCosineBehind;
}

// --- lines beside the road

engine::Bounds NitroWorldSpeedEffect::WorldBounds() const {
  const Vector3 place = transform.Position();
  return {place - Vector3(10, 1, 10), place + Vector3(10, 5, 60)};
}

void NitroWorldSpeedEffect::OnUpdate() {
  const bool isFull = nitro->IsActive() && nitro->NitroStates.StartNitroState == NitroState::Full;
  _startLeft -= Time::Delta();
  const bool isOn =
      carControl->IsPlayer() && (isFull || _startLeft > 0 || carControl->IsInSpeedZone());
  _strength = engine::MoveTowards(_strength, isOn ? 1 : 0, 2 * Time::Delta());
}

/// Draws the lines. A few lines are enough: a line that the camera has passed appears again far
/// ahead.
void NitroWorldSpeedEffect::Gather(engine::Shot& shot) {
  if (_strength <= 0) return;
  constexpr int LineCount = 36;
  constexpr float Depth = 70;  // lines appear up to this far ahead of the camera, m
  const Vector3 eye = shot.view.eye.position;
  for (int i = 0; i < LineCount; ++i) {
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
