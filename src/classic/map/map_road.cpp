#include "classic/map/map_road.h"

#include <array>
#include <vector>

#include "classic/widgets/neon.h"

namespace classic {

using engine::Box, engine::Brush, engine::Color, engine::Vector2;

namespace {

// Half the width of the road at depth 1, units. The depth is 1 near the player and grows towards
// the horizon.
constexpr float HalfWidth = 215;

float HeightAt(float depth) {
  return MapRoad::Horizon - MapRoad::Ground / depth;
}
float MiddleAt(float depth) {
  return 720 + 760 * std::sin(1.02f * (depth - 1) - 0.62f) / std::pow(depth, 0.92f);
}
/// Returns a point on the map. `aside` is -1 at the left edge of the road and 1 at the right edge.
Vector2 PointAt(float depth, float aside) {
  return {MiddleAt(depth) + aside * HalfWidth / depth, HeightAt(depth)};
}

/// Returns the depth on the map for a level that is `ahead` levels after the selected one.
float DepthOf(float ahead) {
  constexpr std::array Depths{0.72f, 0.88f, 1.08f, 1.4f, 2.02f, 3.1f, 4.7f, 7.2f, 11.f};
  constexpr float SelectedIndex = 4;
  const float place = engine::Clamp(ahead + SelectedIndex, 0.f, float(Depths.size() - 1));
  const size_t below = std::min(static_cast<size_t>(place), Depths.size() - 2);
  return std::lerp(Depths[below], Depths[below + 1], place - static_cast<float>(below));
}

/// Draws a strip along the road. `left` and `right` are its edges, from -1 to 1 as in PointAt.
void Strip(Brush& brush, float from, float to, float left, float right,
           const engine::Tones& tones) {
  constexpr int Steps = 44;
  std::vector<Vector2> corners;
  const float growth = std::pow(to / from, 1.f / Steps);
  float depth = from;
  for (int i = 0; i <= Steps; ++i, depth *= growth) corners.push_back(PointAt(depth, left));
  depth = to;
  for (int i = 0; i <= Steps; ++i, depth /= growth) corners.push_back(PointAt(depth, right));
  brush.Band(corners, tones);
}

}  // namespace

MapRoad::Spot MapRoad::SpotOf(float ahead) {
  const float depth = DepthOf(ahead);
  const float away = std::min(std::abs(ahead), 1.f);
  constexpr float OtherLevelSize = 0.64f;  // size of other levels compared with the selected one
  const float size = ahead > 0
                         ? std::lerp(1.f, 0.5f, away) * std::min(1.f, 3.1f / std::max(depth, 3.1f))
                         : std::lerp(1.f, OtherLevelSize, away);
  // Fades out signs of levels that are far from the selected one. Those of earlier levels would
  // cover the text below the map.
  const float nearest = engine::Clamp01(3 + ahead), farthest = engine::Clamp01(4.5f - ahead);
  // Moves the next level to the side, because the large plate of the selected level would hide it.
  const float aside = 0.75f * engine::Clamp01(ahead) * engine::Clamp01(2 - ahead);
  return {PointAt(depth, aside), size, std::min(nearest, farthest)};
}

void MapRoad::Follow(const engine::Touch& touch, int last) {
  constexpr float LevelLength = 330;  // the finger moves this far from one level to the next, units
  position = engine::Clamp(position - touch.drag.y / LevelLength, 0, static_cast<float>(last));
}

void MapRoad::Paint(Brush& brush) const {
  const Box box = LocalBox();
  const auto frame = brush.frame;
  // All coordinates below are measured from the lower left corner of the map.
  brush.frame.origin = frame.ToScreen(box.Low());
  PaintLand(brush);
  const auto cuts = brush.CutCount();
  brush.KeepInside({0, 790, 1440, Horizon - 790});
  PaintRocks(brush);
  PaintRoad(brush);
  brush.TakeBack(cuts);
  brush.frame = frame;
}

/// Draws the land as flat shapes against the sky, with light along the upper edges.
void MapRoad::PaintLand(Brush& brush) const {
  struct Block {
    float x, width, height;
  };
  static constexpr Block Coast[]{{0, 190, 46}, {170, 120, 26}, {1150, 150, 34}, {1270, 170, 58}};
  static constexpr Block Desert[]{{0, 150, 180},   {130, 150, 110},  {330, 90, 60},
                                  {1010, 120, 70}, {1200, 110, 140}, {1290, 150, 210}};
  static constexpr Block City[]{{0, 90, 250},    {84, 70, 170},   {160, 96, 300},  {262, 66, 130},
                                {334, 80, 200},  {1010, 74, 170}, {1090, 90, 280}, {1184, 70, 150},
                                {1258, 84, 320}, {1346, 94, 210}};
  static constexpr Block Hills[]{{0, 260, 90}, {220, 220, 50}, {980, 240, 60}, {1180, 260, 110}};
  static constexpr std::span<const Block> All[]{Coast, Desert, City, Hills};
  const bool isCity = land == Land::City;
  for (const Block& block : All[static_cast<int>(land)]) {
    const float slope = isCity ? 0 : std::min(block.width * 0.22f, block.height * 0.5f);
    const float top = Horizon + block.height;
    brush.Polygon({{block.x, Horizon},
                   {block.x + block.width, Horizon},
                   {block.x + block.width - slope, top},
                   {block.x + slope, top}},
                  {Color::Hex(0x3A2A78), Color::Hex(0x141B45)});
    brush.Rect({block.x + slope, top - 3, block.width - 2 * slope, 5}, Neon.WithAlpha(0.75f));
    if (!isCity) continue;
    for (float y = Horizon + 24; y < top - 30; y += 34)
      for (float x = block.x + 12; x < block.x + block.width - 16; x += 22)
        if (static_cast<int>(x * 7 + y * 3) % 5 < 2)
          brush.Rect({x, y, 10, 14}, Color::Hex(0xFFD27A, 0.55f));
  }
}

/// Draws rocks of three sizes beside the road. The side that faces the moon is brighter. The rocks
/// move past together with the road.
void MapRoad::PaintRocks(Brush& brush) const {
  constexpr int Count = 150;
  constexpr float Spacing = 0.075f, Near = 0.8f;
  constexpr float Sizes[]{14, 14, 26, 52};
  const float way = position * 1.1f;
  const int first = static_cast<int>(std::floor(way / Spacing));
  for (int i = first + Count; i >= first; --i) {
    const float depth = Near + static_cast<float>(i) * Spacing - way;
    if (depth < Near) continue;
    const auto number = static_cast<uint32_t>(i + 1000) * 2654435761u;
    const float chance = static_cast<float>(number >> 16 & 0xFF) / 255;
    const float aside = (1.5f + 4.6f * chance) * ((number >> 12 & 1) ? 1.f : -1.f);
    const Vector2 foot = PointAt(depth, aside);
    const float size = Sizes[number >> 24 & 3] / depth * 1.3f;
    const float toMoon = foot.x < 720 ? size : -size;
    const Vector2 edge = foot + Vector2{toMoon * -0.1f, 0}, top = foot + Vector2{0, size * 1.1f};
    brush.Polygon({foot + Vector2{toMoon, 0}, edge, top}, Color::Hex(0x46539E));
    brush.Polygon({edge, foot + Vector2{-toMoon, 0}, top}, Color::Hex(0x1B2354));
  }
}

void MapRoad::PaintRoad(Brush& brush) const {
  constexpr float Nearest = 0.9f, Farthest = 30;
  Strip(brush, Nearest, Farthest, -1.1f, 1.1f, Neon.WithAlpha(0.16f));
  Strip(brush, Nearest, Farthest, -1, 1, {Color::Hex(0x0A0F28), Color::Hex(0x1B1B4C)});
  for (const float side : {-1.f, 1.f})
    Strip(brush, Nearest, Farthest, side - 0.028f, side + 0.028f, Neon);
  constexpr float Spacing = 0.16f, Length = 0.07f;
  const float way = position * 1.1f;
  const float begin = Nearest + Spacing - std::fmod(way, Spacing) - Spacing;
  for (int i = 0; i < 26; ++i) {
    const float depth = std::max(begin + static_cast<float>(i) * Spacing, 0.8f);
    brush.Polygon({PointAt(depth, -0.03f), PointAt(depth, 0.03f), PointAt(depth + Length, 0.03f),
                   PointAt(depth + Length, -0.03f)},
                  Color::Hex(0xE9E6DD, 0.85f));
  }
}

// --- a page with a map

void MapPage::Drag(const engine::Touch& touch, int lastLevel) {
  _isDragged = true;
  road->Follow(touch, lastLevel);
}

void MapPage::MoveTo(int level, float speed) {
  const float missing = static_cast<float>(level) - road->position;
  if (!_isDragged) road->position += missing * std::min(1.f, speed * engine::Time::Delta());
}

}  // namespace classic
