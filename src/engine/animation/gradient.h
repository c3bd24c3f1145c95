// Colours over time, from 0 (start) to 1 (end). Colour and opacity have separate keys.
//
//   Gradient evening{{{0, Color::Hex(0xFFC247)}, {1, Color::Hex(0x6A2C4C)}}, {{0, 1}, {1, 0}}};
//   image.color = evening.Evaluate(share);
#pragma once

#include "engine/content/record.h"

namespace engine {

struct GradientColor {
  RECORD(GradientColor);
  FIELD(float, Time) = 0;
  FIELD(Color, Value);

  GradientColor() = default;
  GradientColor(float time, Color value) : Time(time), Value(value) {}
};

struct GradientAlpha {
  RECORD(GradientAlpha);
  FIELD(float, Time) = 0;
  FIELD(float, Value) = 1;

  GradientAlpha() = default;
  GradientAlpha(float time, float value) : Time(time), Value(value) {}
};

/// Colours and opacities over time. Without keys, the result is white and opaque.
struct Gradient {
  RECORD(Gradient);
  FIELD(std::vector<GradientColor>, Colors);  // sorted by time
  FIELD(std::vector<GradientAlpha>, Alphas);

  Gradient() = default;
  explicit Gradient(std::vector<GradientColor> colors, std::vector<GradientAlpha> alphas = {})
      : Colors(std::move(colors)), Alphas(std::move(alphas)) {}

  Color Evaluate(float time) const;
};

}  // namespace engine
