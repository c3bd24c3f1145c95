// Draws the shapes of which icons and flags are made. Used by tools/sprites.cpp.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <vector>

#include "engine/math.h"

using engine::Color;
using engine::Vector2;
using Points = std::vector<Vector2>;

// Each pixel is the average of 4 x 4 samples, so that edges look smooth.
inline constexpr int SamplesPerSide = 4;

inline constexpr Color Night = Color::Hex(0x060A16);
inline constexpr Color Light{1, 1, 1};
inline const Color Dark = engine::Lerp(Light, Night, 0.38f);
inline constexpr Color Ink = Color::Hex(0x0D1325);

/// Draws shapes with straight edges. The lower left corner is (0, 0). The drawing is 100 units
/// high. Icons are 100 units wide, flags 150.
class Pen {
 public:
  explicit Pen(int size) : Pen(size, size) {}
  Pen(int width, int height)
      : width(width),
        height(height),
        _columns(width * SamplesPerSide),
        _rows(height * SamplesPerSide),
        _pixels(size_t(_columns) * _rows, Color{0, 0, 0, 0}) {}

  const int width, height;  // size of the finished image, pixels

  void Fill(const Color& color, const Points& shape) {
    const float scale = static_cast<float>(_rows) / 100;
    std::vector<float> crossings;
    for (int row = 0; row < _rows; ++row) {
      const float y = (static_cast<float>(row) + 0.5f) / scale;
      crossings.clear();
      for (size_t i = 0; i < shape.size(); ++i) {
        const Vector2 &a = shape[i], &b = shape[(i + 1) % shape.size()];
        if ((a.y <= y) != (b.y <= y))
          crossings.push_back(a.x + (b.x - a.x) * (y - a.y) / (b.y - a.y));
      }
      std::sort(crossings.begin(), crossings.end());
      for (size_t i = 0; i + 1 < crossings.size(); i += 2) {
        const int from = std::max(static_cast<int>(std::ceil(crossings[i] * scale - 0.5f)), 0);
        const int to =
            std::min(static_cast<int>(std::ceil(crossings[i + 1] * scale - 0.5f)), _columns);
        for (int x = from; x < to; ++x) Lay(color, _pixels[size_t(row) * _columns + x]);
      }
    }
  }
  void Erase(const Points& shape) { Fill({0, 0, 0, 0}, shape); }
  void Rect(const Color& color, float x, float y, float width, float height) {
    Fill(color, {{x, y}, {x + width, y}, {x + width, y + height}, {x, y + height}});
  }

  static Points Mirrored(Points shape) {
    for (Vector2& point : shape) point.x = 100 - point.x;
    return shape;
  }
  /// Draws a symmetrical shape. Its left half is `light`, its right half `dark`. Only the left half
  /// is given.
  void Halves(const Points& left, const Color& light = Light, const Color& dark = Dark) {
    Fill(light, left);
    Fill(dark, Mirrored(left));
  }
  void Both(const Color& color, const Points& left) {
    Fill(color, left);
    Fill(color, Mirrored(left));
  }

  static Vector2 At(Vector2 middle, float degrees, float radius) {
    const float angle = degrees * engine::DegreesToRadians;
    return middle + Vector2{std::cos(angle), std::sin(angle)} * radius;
  }
  static Points Circle(Vector2 middle, float radius, int corners, float turn = 0) {
    Points circle;
    for (int i = 0; i < corners; ++i)
      circle.push_back(
          At(middle, turn + 360.f * static_cast<float>(i) / static_cast<float>(corners), radius));
    return circle;
  }
  /// Returns a part of a ring, made of `pieces` straight pieces. Angles are in degrees,
  /// counter-clockwise.
  static Points Arc(Vector2 middle, float inner, float outer, float from, float to, int pieces) {
    Points arc;
    for (int i = 0; i <= pieces; ++i)
      arc.push_back(At(
          middle, from + (to - from) * static_cast<float>(i) / static_cast<float>(pieces), outer));
    for (int i = pieces; i >= 0; --i)
      arc.push_back(At(
          middle, from + (to - from) * static_cast<float>(i) / static_cast<float>(pieces), inner));
    return arc;
  }

  /// Draws a dark line around everything that was drawn so far. With it, players can see an icon
  /// over the 3D scene.
  void Outline(float width) {
    const float reach = width * static_cast<float>(_rows) / 100;
    const int step = static_cast<int>(std::ceil(reach));
    std::vector<bool> isDrawn(_pixels.size());
    for (size_t i = 0; i < _pixels.size(); ++i) isDrawn[i] = _pixels[i].a > 0;
    // True if the pixel is at the edge of a shape.
    const auto isEdge = [&](int x, int y) {
      for (const auto& [dx, dy] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) {
        const int nx = x + dx, ny = y + dy;
        if (nx >= 0 && ny >= 0 && nx < _columns && ny < _rows &&
            !isDrawn[size_t(ny) * _columns + nx])
          return true;
      }
      return false;
    };
    for (int y = 0; y < _rows; ++y)
      for (int x = 0; x < _columns; ++x) {
        if (!isDrawn[size_t(y) * _columns + x] || !isEdge(x, y)) continue;
        for (int dy = -step; dy <= step; ++dy)
          for (int dx = -step; dx <= step; ++dx) {
            const int nx = x + dx, ny = y + dy;
            if (nx < 0 || ny < 0 || nx >= _columns || ny >= _rows) continue;
            if (static_cast<float>(dx * dx + dy * dy) > reach * reach) continue;
            Color& pixel = _pixels[size_t(ny) * _columns + nx];
            if (pixel.a == 0) pixel = Night.WithAlpha(0.6f);
          }
      }
  }

  /// Returns the pixels, row by row from the top. Colours are not multiplied by their opacity.
  std::vector<uint8_t> Pixels() const {
    std::vector<uint8_t> bytes;
    for (int y = height - 1; y >= 0; --y)
      for (int x = 0; x < width; ++x) {
        Color sum{0, 0, 0, 0};
        for (int sample = 0; sample < SamplesPerSide * SamplesPerSide; ++sample) {
          const Color& one =
              _pixels[size_t(y * SamplesPerSide + sample / SamplesPerSide) * _columns +
                      x * SamplesPerSide + sample % SamplesPerSide];
          sum = {sum.r + one.r * one.a, sum.g + one.g * one.a, sum.b + one.b * one.a,
                 sum.a + one.a};
        }
        const float cover = std::max(sum.a, 1e-6f);
        for (const float share : {sum.r / cover, sum.g / cover, sum.b / cover,
                                  sum.a / static_cast<float>(SamplesPerSide * SamplesPerSide)})
          bytes.push_back(static_cast<uint8_t>(std::lround(engine::Clamp01(share) * 255)));
      }
    return bytes;
  }

 private:
  /// Draws a colour over a pixel. If the colour is fully transparent, clears the pixel.
  static void Lay(const Color& color, Color& pixel) {
    if (color.a == 0 || color.a == 1 || pixel.a == 0)
      pixel = color;
    else
      pixel = engine::Lerp(pixel, color.WithAlpha(1), color.a).WithAlpha(pixel.a);
  }

  int _columns, _rows;
  std::vector<Color> _pixels;
};
