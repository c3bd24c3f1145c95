#include "road/weather_view.h"

namespace game {

using namespace engine;

namespace {

/// Raindrops or grains of sand that fly through the air.
struct Flurry {
  int count;
  Vector3 box;    // size of the space around the camera that is filled with drops, m
  float ahead;    // m from the camera to the middle of this space
  Vector3 wind;   // speed at which the wind carries the drops, m/s
  float size;     // size of a drop, m
  float shutter;  // each drop is drawn as a streak, as long as its flight in this time, s
  float trail;    // how much the camera's speed lengthens the streaks
  Color color;
  float glow;
};

constexpr Flurry Rain{.count = 620,
                      .box = {13, 8, 26},
                      .ahead = 11,
                      .wind = {-1.5f, -11, 0},
                      .size = .011f,
                      .shutter = .028f,
                      .trail = 1.6f,
                      .color = {.74f, .80f, .92f, .55f},
                      .glow = .8f};
constexpr Flurry Grains{.count = 320,
                        .box = {18, 7, 34},
                        .ahead = 14,
                        .wind = {17, -.6f, -4},
                        .size = .014f,
                        .shutter = .030f,
                        .trail = 1.4f,
                        .color = {1, .80f, .55f, .5f},
                        .glow = .6f};
constexpr Flurry Dust{.count = 26,
                      .box = {90, 8, 150},
                      .ahead = 80,
                      .wind = {15, 0, -3},
                      .size = 7,
                      .shutter = 0,
                      .trail = 0,
                      .color = {.80f, .56f, .35f, .16f},
                      .glow = 0};

/// Returns a random number from 0 to 1. The same drop always gets the same number.
float Chance(uint32_t drop, uint32_t purpose) {
  uint32_t x = drop * 0x9E3779B1u ^ purpose * 0x85EBCA77u;
  x = (x ^ (x >> 15)) * 0x2C1B3C6Du;
  return float((x ^ (x >> 13)) >> 8 & 0xFFFF) / 65536;
}

void AddFlurry(const Flurry& flurry, float amount, const RoadLayout* road, Shot& shot) {
  // Drops nearer to the camera than this would look like scratches on the picture, m.
  constexpr float Nearest = 4;
  const Vector3 eye = shot.view.eye.position;
  const Vector3 middle = eye + Forward * flurry.ahead;
  const Vector3 blown = flurry.wind * float(std::fmod(shot.time, 600));
  const Vector3 stretch = flurry.wind * flurry.shutter - shot.view.travel * flurry.trail;
  for (int i = 0; i < int(float(flurry.count) * amount); ++i) {
    Vector3 place;
    for (int axis = 0; axis < 3; ++axis) {
      const float size = flurry.box[axis], low = middle[axis] - size / 2;
      place[axis] =
          low + Repeat(Chance(uint32_t(i), uint32_t(axis)) * size + blown[axis] - low, size);
    }
    if (place.z < eye.z + Nearest) continue;
    if (place.y < shot.view.GroundAt(place.z) || (road && road->IsCovered(place.z))) continue;
    const float size = flurry.size * (0.6f + 0.8f * Chance(uint32_t(i), 3));
    shot.specks.push_back({place, stretch, size, flurry.color, flurry.glow});
  }
}

/// Adds a distant flash every few seconds, sometimes with a bolt of lightning.
void AddLightning(Shot& shot) {
  constexpr float FlashInterval = 8;  // s from one flash of lightning to the next
  constexpr float FlashTime = 0.45f;  // s that a flash of lightning lasts
  // Distance, height and width of the lightning, m.
  constexpr float LightningDistance = 700, LightningHeight = 150, LightningWidth = 90;
  const float time = float(std::fmod(shot.time, 600));
  const uint32_t number = uint32_t(time / FlashInterval);
  const float since = time - float(number) * FlashInterval - 3 * Chance(number, 11);
  if (since < 0 || since > FlashTime) return;
  // The lightning flickers once before it fades.
  const float strength = (since < 0.06f || since > 0.12f ? 1.f : 0.25f) * (1 - since / FlashTime);
  const Vector3 eye = shot.view.eye.position;
  const float aside = 40 + 180 * Chance(number, 12);
  const Vector3 top = eye + Vector3(aside, LightningHeight, LightningDistance);
  constexpr Color Pale{0.72f, 0.80f, 1};
  shot.specks.push_back({top, {3 * LightningWidth, 0, 0}, LightningWidth, Pale, 2.4f * strength});
  if (Chance(number, 13) < 0.4f) return;
  Ribbon bolt{.glow = 9 * strength};
  constexpr int Steps = 9;
  for (uint32_t i = 0; i <= Steps; ++i) {
    const float down = float(i) / Steps, width = 2.2f * (1.1f - down);
    const Vector3 at = top + Vector3(i ? 46 * (Chance(number, 20 + i) - 0.5f) : 0,
                                     -(LightningHeight - 2) * down, 0);
    bolt.points.push_back({at - Right * width, at + Right * width, Pale});
  }
  shot.ribbons.push_back(std::move(bolt));
}

}  // namespace

void WeatherView::Add(Weather weather, const RoadLayout* road, Shot& shot, float amount) {
  if (weather == Weather::Rain) {
    AddFlurry(Rain, amount, road, shot);
    if (amount == 1) AddLightning(shot);
  }
  if (weather == Weather::Sandstorm) {
    AddFlurry(Dust, amount, road, shot);
    AddFlurry(Grains, amount, road, shot);
  }
}

}  // namespace game
