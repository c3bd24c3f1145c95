#include "ui/kit/glow.h"

namespace game {

using engine::Vector2;

void Glow::Paint(engine::Brush& brush) const {
  constexpr int Rings = 16, Corners = 20;
  const engine::Box box = LocalBox();
  const Vector2 middle = box.Center(), half = box.Size() * 0.5f;
  const engine::Color tint = ShownColor();
  for (int ring = 1; ring <= Rings; ++ring) {
    std::array<Vector2, Corners> corners;
    for (int i = 0; i < Corners; ++i) {
      const float angle = 2 * engine::Pi * static_cast<float>(i) / Corners;
      const float share = static_cast<float>(ring) / Rings;
      corners[i] = middle + Vector2{std::cos(angle), std::sin(angle)} * half * share;
    }
    brush.Polygon(corners, tint.WithAlpha(tint.a / Rings));
  }
}

}  // namespace game
