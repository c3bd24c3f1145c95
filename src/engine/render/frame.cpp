#include "engine/render/frame.h"

#include <algorithm>

#include "engine/render/shadow_map.h"

namespace engine {
namespace {

/// The patterns on the ground repeat after this length, in metres. Positions then start again, so
/// that they stay exact.
constexpr float GroundPeriod = 480;

/// A light beside the player's bike. It is on the side that the camera sees.
struct HeroLight {
  Vector3 place;  // position relative to the player, m
  Vector3 color;
  float gold = 0;  // how strongly the sun behind the player gilds edges, 0 to 1
};
HeroLight LightOnHero(const Shot& shot) {
  struct Hanging {
    float aside, above, towardEye, strength;
  };
  // In a race, the light falls on the player's back. If the player stands or rides toward the
  // camera, the light comes from the front left.
  constexpr Hanging Race{5, 6.5f, 1.5f, 12.5f}, Portrait{-4, 4.5f, 1.5f, 12};
  // The player counts as riding if `view.travel` is more than this, in metres. That is a speed of
  // 18 m/s.
  constexpr float RidingTravel = 0.1f;
  const Vector3 lit = shot.sparks.value_or(*shot.hero);
  Vector3 toEye = shot.isCutOut ? -Forward : shot.view.eye.position - lit;
  toEye.y = 0;
  toEye = Length(toEye) > 0.1f ? Normalized(toEye) : -Forward;
  if (shot.sparks) {
    // The light is a little closer to the camera than the sparks. Otherwise it would only reach the
    // far side of the bike. It is weak, so that the bike stays in the shade.
    constexpr float Above = 0.2f, TowardEye = 0.5f, Strength = 0.16f;
    const Color warm = Color::Hex(0xFFE0C0);
    return {lit - *shot.hero + Up * Above + toEye * TowardEye, ToLinear(warm) * Strength, 1};
  }
  const float t = shot.isCutOut ? 1 : Clamp01(-glm::dot(shot.view.travel, toEye) / RidingTravel);
  const auto mix = [t](float standing, float riding) { return Lerp(standing, riding, t); };
  // A rider's back is in the shade of the evening, which is weaker and bluer than a lamp.
  constexpr Vector3 Shade{0.35f, 0.47f, 0.85f};
  return {toEye * mix(Portrait.towardEye, Race.towardEye) +
              Vector3(-toEye.z, 0, toEye.x) * mix(Portrait.aside, Race.aside) +
              Up * mix(Portrait.above, Race.above),
          ToLinear(shot.air.RiderLight) *
              (shot.isCutOut ? Vector3(1) : Lerp(Vector3(1), Shade, t)) *
              (mix(Portrait.strength, Race.strength) * shot.air.RiderLightStrength),
          shot.isCutOut ? 0 : mix(0.8f, 1)};
}

}  // namespace

void Frame::Follow(const Shot& shot, int width, int height, const Quality& quality,
                   const ShadowMap& shadows, float sunShare) {
  const View& view = shot.view;
  const Atmosphere& air = shot.air;
  _eye = view.eye.position;
  _aspect = float(width) / height;
  const Matrix4 turn = glm::mat4_cast(glm::conjugate(view.eye.rotation));
  const Matrix4 projection = view.Projection(_aspect);
  _isMirrored = projection[0][0] * projection[1][1] < 0;

  Values& f = _values;
  f.projection = projection * turn;
  f.shadow = shadows.Place();
  const auto wrapped = [](float x) {
    return Repeat(x + GroundPeriod / 2, GroundPeriod) - GroundPeriod / 2;
  };
  // Images of a single object have no road. The light on the object is the same as if the camera
  // were this high above one, in metres.
  constexpr float CutOutEyeHeight = 1;
  f.eye = {wrapped(_eye.x), shot.isCutOut ? CutOutEyeHeight : _eye.y - view.groundHeight,
           wrapped(_eye.z), float(std::fmod(shot.time, 1000))};
  // How far the camera moves at full speed while a frame is exposed (`view.travel`), in metres.
  constexpr float FullTravel = 0.55f;
  const float speed = Clamp01(Length(view.travel) / FullTravel);
  // Shaders look for shadows from a point this far above a face, in metres. Otherwise the face
  // would shade itself.
  const float shadowLift = shot.isCutOut ? 0.025f : 0.12f;
  f.screen = {1.f / width, 1.f / height, shadowLift, 0};
  f.bend = {view.roadBend, BendFrom, BendLength, view.groundRise};
  const Vector3 sun = air.SunDirection(), light = air.LightDirection();
  f.seenSun = Vector4(Normalized(sun / Vector3(view.lens, view.lens, 1)), view.lens);
  constexpr float SunPathStrength = 5, DrySunPath = 0.6f;
  // How much of the reflection on the road remains while something hides the sun or the moon. The
  // road still reflects the sky around it, which is bright only around a sun.
  const float hiddenPath = air.HasMoon() ? 0.03f : 0.3f;
  f.sun = Vector4(sun, quality.hasShadowMap ? air.ShadowStrength : 0);
  const float sunPath =
      SunPathStrength * Lerp(DrySunPath, 1, air.Wetness) * air.SunStrength * (air.SunRadius > 0);
  f.light = Vector4(light, sunPath * sunShare);
  f.lightColor = Vector4(ToLinear(air.SunLight) * air.SunStrength, 0);
  f.sunPath = Vector4(ToLinear(air.SunPath) * Lerp(hiddenPath, 1, sunShare), sunPath);
  const Color ambient[] = {air.AmbientUp, air.AmbientAhead, air.AmbientSideways, air.AmbientBack,
                           air.AmbientDown};
  for (int i = 0; i < 5; ++i) f.ambient[i] = Vector4(ToLinear(ambient[i]) * air.AmbientStrength, 0);
  f.rimWarm = Vector4(ToLinear(air.RimWarm), shadows.Finer().x);
  f.rimCold = Vector4(ToLinear(air.RimCold), shadows.Finer().y);

  const HeroLight beside = shot.hero ? LightOnHero(shot) : HeroLight{{0, 1000, 0}, Zero};
  f.hero = Vector4((shot.hero ? *shot.hero - _eye : Zero) + beside.place, bool(shot.sparks));
  f.heroColor = Vector4(beside.color, beside.gold);
  const StreetLamps& lamps = air.Lamps;
  const float spacing = std::max(lamps.Spacing, 1.f);
  const float rows[2][2] = {{lamps.RightX, lamps.RightStart}, {lamps.LeftX, lamps.LeftStart}};
  for (int i = 0; i < 2; ++i)
    f.lamps[i] = {rows[i][0] - _eye.x, lamps.Height + view.groundHeight - _eye.y,
                  Repeat(rows[i][1] - _eye.z, spacing), spacing};
  f.lampColor = Vector4(ToLinear(lamps.Tint) * (lamps.Strength * air.LampLight),
                        std::min(air.LampLight, 1.f));
  f.fog = Vector4(ToLinear(air.Fog), air.FogStart * view.lens);
  f.fogSun = Vector4(ToLinear(air.FogTowardSun), 1 / std::max(air.FogLength * view.lens, 1.f));
  f.air = {air.FogMost, air.Exposure, air.Wetness, speed};

  _buffer.Upload(GL_UNIFORM_BUFFER, &f, sizeof(f), GL_STREAM_DRAW);
  glBindBufferBase(GL_UNIFORM_BUFFER, 0, _buffer.Id());
}

Vector2 Frame::OnScreen(Vector3 way) const {
  const Vector4 seen = _values.projection * Vector4(way, 0);
  return Vector2(seen) / (std::abs(seen.w) > 1e-4f ? seen.w : 1e-4f) * 0.5f + 0.5f;
}

Vector2 Frame::UpOnScreen(Vector3 way) const {
  const Vector2 up = (OnScreen(way + Vector3(0, 0.05f, 0)) - OnScreen(way)) * Vector2(_aspect, 1);
  const float length = glm::length(up);
  return length > 1e-5f ? up / length : Vector2(0, 1);
}

std::optional<Vector2> Frame::SunOnScreen(const Atmosphere& air) const {
  const Vector3 sun(_values.seenSun);
  if (air.SunRadius <= 0 || (_values.projection * Vector4(sun, 0)).w <= 0) return std::nullopt;
  const Vector2 at = OnScreen(sun);
  // How far outside the screen the sun may be and still show its rays, as a share of the screen.
  constexpr float ScreenMargin = 0.1f;
  const Vector2 off = glm::abs(at - 0.5f);
  return std::max(off.x, off.y) < 0.5f + ScreenMargin ? std::optional(at) : std::nullopt;
}

bool Frame::IsSunOnScreen(const Atmosphere& air) const {
  // The whole sun is visible if its middle is this far inside the screen, as a share of the
  // screen's size.
  constexpr float SunSize = 0.06f;
  const auto at = SunOnScreen(air);
  return at && std::min({at->x, at->y, 1 - at->x, 1 - at->y}) > SunSize;
}

}  // namespace engine
