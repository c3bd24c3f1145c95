// Draws a spinning gem that flies over a window.
#pragma once
#include <cmath>

#include "engine/ui/brush.h"
#include "ui/kit/icons.h"

namespace classic {

/// Draws the gem. `turn` is its angle in degrees.
inline void DrawFlyingGem(engine::Brush& brush, engine::Vector2 place, float turn, float side,
                          float alpha) {
  const auto frame = brush.frame;
  const float angle = turn * engine::DegreesToRadians, cos = std::cos(angle), sin = std::sin(angle);
  brush.frame = {.origin = frame.ToScreen(place),
                 .right = frame.right * cos + frame.up * sin,
                 .up = frame.up * cos - frame.right * sin};
  brush.Draw(game::Icon::Gem, {-side / 2, -side / 2, side, side}, engine::Color{}.WithAlpha(alpha));
  brush.frame = frame;
}

}  // namespace classic
