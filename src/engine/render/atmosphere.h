// Light, sky and air of a place, as plain data: a level gives it, the renderer follows it every
// frame. The defaults are the coast at dusk. Colours are as seen on screen; strengths are linear: a
// white face toward the sun has 1.
#pragma once
#include <vector>

#include "engine/content/record.h"

namespace engine {

struct SkyStop {
  RECORD(SkyStop);
  FIELD(float, Height) = 0;  // degrees above the horizon
  FIELD(Color, Tint);
};

/// Street lamps stand in two endless rows along the road. Their light is computed from this, their
/// models belong to the level.
struct StreetLamps {
  RECORD(StreetLamps);
  FIELD(float, Strength) = 24;  // 0: none
  FIELD(Color, Tint) = Color::Hex(0xFFD6A0);
  FIELD(float, Spacing) = 30;    // m
  FIELD(float, Height) = 9;      // m
  FIELD(float, RightX) = 4;      // m, where the lamp heads hang
  FIELD(float, RightStart) = 0;  // m along the road, any one of them
  FIELD(float, LeftX) = -12;     // m
  FIELD(float, LeftStart) = 15;  // m
};

struct Atmosphere {
  RECORD(Atmosphere);

  // Sky, from the horizon up.
  FIELD(std::vector<SkyStop>, Sky) = {{0, Color::Hex(0xFFA25C)},  {2, Color::Hex(0xFF8A4C)},
                                      {5, Color::Hex(0xE8605A)},  {9.5f, Color::Hex(0x985070)},
                                      {15, Color::Hex(0x46487F)}, {22, Color::Hex(0x22376E)},
                                      {34, Color::Hex(0x10224C)}, {90, Color::Hex(0x081230)}};
  FIELD(Color, AwayFromSun) = Color::Hex(0x2B2F66);
  FIELD(float, AwayShare) = 0.62f;  // of that colour opposite the sun
  FIELD(float, Clouds) = 1;         // 0: none
  FIELD(Color, CloudLight) = Color::Hex(0xFF9A62);
  FIELD(Vector2, CloudsAt) = {0.61f, 0.53f};  // 0 to 1: each place has other clouds
  FIELD(float, Stars) = 1;
  FIELD(float, Hills) = 1;  // height of the skyline; 0: none
  FIELD(Color, HillTint) = Color::Hex(0x5A3A5E);

  // Sun: where it is seen, and where its light comes from (at 1.6 degrees it would catch only
  // edges).
  FIELD(float, SunHeight) = 1.6f;   // degrees
  FIELD(float, SunSide) = 6;        // degrees to the right of the road: its path passes the rider
  FIELD(float, SunRadius) = 1.85f;  // degrees; 0: no disc
  FIELD(Vector3, SunDisc) = {5.5f, 2.2f, 0.85f};
  FIELD(float, SunLightHeight) = 7;  // degrees
  FIELD(Color, SunLight) = Color::Hex(0xFFA060);
  FIELD(float, SunStrength) = 1;
  FIELD(float, ShadowStrength) = 1;

  // Light from all around, by the direction a face looks to.
  FIELD(Color, AmbientUp) = Color::Hex(0x7380CF);
  FIELD(Color, AmbientAhead) = Color::Hex(0x74689A);
  FIELD(Color, AmbientSideways) = Color::Hex(0x69649A);
  FIELD(Color, AmbientBack) = Color::Hex(0x66649A);
  FIELD(Color, AmbientDown) = Color::Hex(0x3F383F);
  FIELD(float, AmbientStrength) = 1;
  FIELD(Color, RimWarm) = Color::Hex(0xFF9A5C);
  FIELD(Color, RimCold) = Color::Hex(0x5566C8);
  /// A warm spot that rides along behind the camera's target, or bike and rider would be black.
  FIELD(Color, RiderLight) = Color::Hex(0xFFD6A0);
  FIELD(float, RiderLightStrength) = 1;
  FIELD(StreetLamps, Lamps);

  FIELD(Color, Fog) = Color::Hex(0x3A3F74);
  FIELD(Color, FogTowardSun) = Color::Hex(0xFF8A50);
  FIELD(float, FogStart) = 25;    // m
  FIELD(float, FogLength) = 560;  // m after which 63 % are gone
  FIELD(float, FogMost) = 0.96f;

  FIELD(float, Wetness) = 1;  // of the road
  FIELD(float, Exposure) = 0.98f;
  FIELD(float, Bloom) = 1;

  /// Toward the drawn sun, and toward where its light comes from.
  Vector3 SunDirection() const;
  Vector3 LightDirection() const;
  /// The clear sky in a direction: linear, without clouds and sun disc.
  Vector3 SkyAt(Vector3 direction) const;

  /// For pictures of a bike alone: warm from the right, cold from the left, nothing quite black.
  static Atmosphere Showroom();
  static Atmosphere Blend(const Atmosphere& from, const Atmosphere& to, float t);
};

/// Between the colours of the screen and amounts of light.
Vector3 ToLinear(Color color);

}  // namespace engine
