// Light, sky and air of a place. Each level has its own Atmosphere, and the renderer reads it every
// frame. The defaults are the coast at dusk. Colours are written as they look on the screen. Each
// strength multiplies a light: with 1, a white face toward the sun has a brightness of 1.
#pragma once

#include "engine/content/record.h"

namespace engine {

struct SkyStop {
  RECORD(SkyStop);
  FIELD(float, Height) = 0;  // degrees above the horizon
  FIELD(Color, Tint);
};

/// The light of the street lamps. It comes from two endless rows of points along the road. The
/// visible lamps are part of the road's scenery.
struct StreetLamps {
  RECORD(StreetLamps);
  FIELD(float, Strength) = 24;  // brightness of each lamp; 0: no light
  FIELD(Color, Tint) = Color::Hex(0xFFD6A0);
  FIELD(float, Spacing) = 30;    // m between two lamps of a row
  FIELD(float, Height) = 9;      // m above the road
  FIELD(float, RightX) = 4;      // position of the right row, m across the road
  FIELD(float, RightStart) = 0;  // the right row has a lamp at this place, m along the road
  FIELD(float, LeftX) = -12;     // position of the left row, m across the road
  FIELD(float, LeftStart) = 15;  // the left row has a lamp at this place, m along the road
};

struct Atmosphere {
  RECORD(Atmosphere);

  // --- sky, from the horizon up
  FIELD(std::vector<SkyStop>, Sky) = {{0, Color::Hex(0xFFA25C)},  {2, Color::Hex(0xFF8A4C)},
                                      {5, Color::Hex(0xE8605A)},  {9.5f, Color::Hex(0x985070)},
                                      {15, Color::Hex(0x46487F)}, {22, Color::Hex(0x22376E)},
                                      {34, Color::Hex(0x10224C)}, {90, Color::Hex(0x081230)}};
  FIELD(Color, AwayFromSun) = Color::Hex(0x2B2F66);
  FIELD(float, AwayShare) = 0.62f;  // how strongly AwayFromSun colours the sky opposite the sun
  FIELD(float, Clouds) = 1;         // amount of clouds; 0: no clouds
  FIELD(Color, CloudLight) = Color::Hex(0xFF9A62);
  // Position of the visible part in the cloud pattern, 0 to 1. Different values give different
  // clouds.
  FIELD(Vector2, CloudsAt) = {0.61f, 0.53f};
  FIELD(float, Stars) = 1;
  FIELD(float, Hills) = 1;  // height of the hills on the horizon; 0: none
  FIELD(Color, HillTint) = Color::Hex(0x5A3A5E);

  // --- sun. Its light comes from higher up than its disc. Light from the height of the disc would
  // only reach the edges of objects.
  FIELD(float, SunHeight) = 1.6f;  // degrees above the horizon
  // Degrees to the right of the road, so that the sun's reflection passes beside the rider.
  FIELD(float, SunSide) = 4;
  FIELD(float, SunRadius) = 1.85f;  // degrees; 0: no disc is drawn
  FIELD(Vector3, SunDisc) = {5.5f, 2.2f, 0.85f};
  FIELD(float, SunLightHeight) = 7;  // degrees above the horizon
  FIELD(Color, SunLight) = Color::Hex(0xFFA060);
  FIELD(Color, SunPath) = Color::Hex(0xFFAE68);  // reflection of the sun or moon on road and sea
  FIELD(float, SunStrength) = 1;
  FIELD(float, ShadowStrength) = 1;

  // --- light from all sides. The direction of a face decides which colour it gets.
  FIELD(Color, AmbientUp) = Color::Hex(0x7380CF);
  FIELD(Color, AmbientAhead) = Color::Hex(0x74689A);
  FIELD(Color, AmbientSideways) = Color::Hex(0x69649A);
  FIELD(Color, AmbientBack) = Color::Hex(0x66649A);
  FIELD(Color, AmbientDown) = Color::Hex(0x3F383F);
  FIELD(float, AmbientStrength) = 1;
  FIELD(Color, RimWarm) = Color::Hex(0xFFA038);
  FIELD(Color, RimCold) = Color::Hex(0x5566C8);
  /// A warm light that follows the player's rider. Without this light, bike and rider would be
  /// black.
  FIELD(Color, RiderLight) = Color::Hex(0xFFE0C4);
  FIELD(float, RiderLightStrength) = 1;
  FIELD(float, LampLight) = 1;  // brightness of the street lamps; 0 by day
  StreetLamps Lamps;            // the road sets these values

  FIELD(Color, Fog) = Color::Hex(0x3A3F74);
  FIELD(Color, FogTowardSun) = Color::Hex(0xFF8A50);
  FIELD(float, FogStart) = 25;    // m from the camera at which the fog starts
  FIELD(float, FogLength) = 560;  // distance over which the fog hides 63% of an object, m
  FIELD(float, FogMost) = 0.96f;

  FIELD(float, Wetness) = 1;  // how wet the road is, 0 to 1
  FIELD(float, Exposure) = 0.98f;
  FIELD(float, Bloom) = 1;

  /// True if the disc in the sky is a moon. The disc of a sun is brighter.
  bool HasMoon() const {
    constexpr float BrightestMoon = 2.7f;  // red of SunDisc
    return SunDisc.x < BrightestMoon;
  }
  /// Return the direction to the visible sun, and the direction from which its light comes.
  Vector3 SunDirection() const;
  Vector3 LightDirection() const;
  /// Returns the colour of the sky in a direction as linear light, without clouds and sun.
  Vector3 SkyAt(Vector3 direction) const;

  /// Returns the light for images of a single bike: warm from the right, cold from the left, and
  /// never quite dark.
  static Atmosphere Showroom();
  static Atmosphere Blend(const Atmosphere& from, const Atmosphere& to, float t);
};

/// Converts a colour of the screen to linear light.
Vector3 ToLinear(Color color);

}  // namespace engine
