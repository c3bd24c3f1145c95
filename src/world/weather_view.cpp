#include "world/weather_view.h"

namespace world {

using namespace engine;

namespace {

/// What flies through the air, and how the eye sees it.
struct Flurry {
  int count;
  Vector3 box;    // m, round a point ahead of the eye
  float ahead;    // m, where that point is
  Vector3 wind;   // m/s
  float size;     // m
  float shutter;  // s of its own way that are seen at once
  float trail;    // share of the eye's travel that is seen as a streak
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
                      .color = {.74f, .80f, .92f, 0.7f},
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

/// 0 to 1, the same for the same drop.
float Chance(uint32_t drop, uint32_t purpose) {
  uint32_t x = drop * 0x9E3779B1u ^ purpose * 0x85EBCA77u;
  x = (x ^ (x >> 15)) * 0x2C1B3C6Du;
  return float((x ^ (x >> 13)) >> 8 & 0xFFFF) / 65536;
}

void AddFlurry(const Flurry& flurry, const RoadLayout* road, Shot& shot) {
  const Vector3 eye = shot.view.eye.position;
  const Vector3 middle = eye + Forward * flurry.ahead;
  const Vector3 blown = flurry.wind * float(std::fmod(shot.time, 600));
  const Vector3 stretch = flurry.wind * flurry.shutter - shot.view.travel * flurry.trail;
  for (int i = 0; i < flurry.count; ++i) {
    Vector3 place;
    for (int axis = 0; axis < 3; ++axis) {
      const float size = flurry.box[axis], low = middle[axis] - size / 2;
      place[axis] =
          low + Repeat(Chance(uint32_t(i), uint32_t(axis)) * size + blown[axis] - low, size);
    }
    if (place.y < shot.view.GroundAt(place.z) || (road && road->IsCovered(place.z))) continue;
    const float size = flurry.size * (0.6f + 0.8f * Chance(uint32_t(i), 3));
    shot.specks.push_back({place, stretch, size, flurry.color, flurry.glow});
  }
}

}  // namespace

void WeatherView::Add(world::Weather weather, const RoadLayout* road, Shot& shot) {
  if (weather == Weather::Rain) AddFlurry(Rain, road, shot);
  if (weather == Weather::Sandstorm) {
    AddFlurry(Dust, road, shot);
    AddFlurry(Grains, road, shot);
  }
}

}  // namespace world
