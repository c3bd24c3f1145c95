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
                      .color = {.74f, .80f, .92f, .38f},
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
  constexpr float Nearest = 6;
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

constexpr Color Pale{0.72f, 0.80f, 1};  // the colour of lightning

/// Adds one line of a bolt of lightning, with a soft glow around it. It has large bends and small
/// ones, and gets thinner toward its end. Returns its points.
std::vector<Vector3> AddBolt(Vector3 from, Vector3 way, float halfWidth, float strength,
                             uint32_t number, Shot& shot) {
  constexpr uint32_t Steps = 16;
  constexpr float Bend = 0.035f;  // size of the bends, as a share of the line's length
  std::vector<Vector3> points;
  float start = 0;
  for (uint32_t i = 0; i <= Steps; ++i) {
    float aside = 0;
    for (uint32_t apart = 1; apart < Steps; apart *= 2) {
      const auto bend = [&](uint32_t at) { return Chance(number, 100 * apart + at) - 0.5f; };
      aside += float(apart) *
               Lerp(bend(i / apart), bend(i / apart + 1), float(i % apart) / float(apart));
    }
    if (i == 0) start = aside;
    points.push_back(from + way * (float(i) / Steps) +
                     Right * ((aside - start) * Bend * Length(way)));
  }
  const auto add = [&](float width, float glow) {
    Ribbon ribbon{.glow = glow * strength};
    for (uint32_t i = 0; i <= Steps; ++i) {
      const float left = 1 - float(i) / Steps;
      const Vector3 side = Right * (width * (0.4f + 0.6f * left));
      const Color color = Pale.WithAlpha(i == 0 ? 0 : std::min(3 * left, 1.f));
      ribbon.points.push_back({points[i] - side, points[i] + side, color});
    }
    shot.ribbons.push_back(std::move(ribbon));
  };
  add(halfWidth, 9);
  add(9 * halfWidth, 0.5f);
  return points;
}

/// Lights up distant clouds every few seconds, sometimes with a bolt of lightning.
void AddLightning(Shot& shot) {
  constexpr float FlashInterval = 8;  // s from one flash of lightning to the next
  constexpr float FlashTime = 0.45f;  // s that a flash of lightning lasts
  // Distance, height and width of the lightning, m.
  constexpr float LightningDistance = 700, LightningHeight = 190, LightningWidth = 90;
  const float time = float(std::fmod(shot.time, 600));
  const uint32_t number = uint32_t(time / FlashInterval);
  const float since = time - float(number) * FlashInterval - 3 * Chance(number, 11);
  if (since < 0 || since > FlashTime) return;
  // The lightning flickers once before it fades.
  const float strength = (since < 0.06f || since > 0.12f ? 1.f : 0.25f) * (1 - since / FlashTime);
  const Vector3 eye = shot.view.eye.position;
  const float aside = 40 + 180 * Chance(number, 12);
  const Vector3 top = eye + Vector3(aside, LightningHeight, LightningDistance);
  shot.specks.push_back({top, {3 * LightningWidth, 0, 0}, LightningWidth, Pale, 2.4f * strength});
  if (Chance(number, 13) < 0.4f) return;
  const auto trunk = AddBolt(top, -Up * (LightningHeight - 2), 1.8f, strength, number, shot);
  for (const uint32_t branch : {3, 6, 9}) {
    const float side = (branch % 2 ? 1.f : -1.f) * (25 + 30 * Chance(number, branch));
    AddBolt(trunk[branch], {side, -30 - 30 * Chance(number, 20 + branch), 0}, 1, 0.5f * strength,
            number + branch, shot);
  }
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
