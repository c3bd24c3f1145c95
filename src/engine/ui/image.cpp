#include "engine/ui/image.h"

#include <algorithm>

namespace engine {

void Image::PaintWhole(Brush& brush) const {
  Box box = LocalBox();
  if (!sprite) return brush.Draw(photo, box, ShownColor());
  if (keepsShape) {
    const SpriteAtlas::Entry* entry = SpriteAtlas::Shared().Find(sprite);
    if (!entry) return;
    const Vector2 ratio = box.Size() / entry->size;
    const Vector2 size = entry->size * std::min(ratio.x, ratio.y);
    box = {box.Center().x - size.x / 2, box.Center().y - size.y / 2, size.x, size.y};
  }
  if (isMirrored) box = {box.x + box.width, box.y, -box.width, box.height};
  brush.Draw(sprite, box, ShownColor(), glow);
}

/// Paints a part of the image like a piece of a cake.
void Image::PaintSector(Brush& brush, float share) const {
  const auto cuts = brush.CutCount();
  const Vector2 middle = LocalBox().Center();
  // Two clipping lines can cut out at most half a circle. Larger parts of a circle are
  // therefore drawn in two steps.
  const bool isHalf = filling == Filling::HalfCircle;
  const float first = isHalf ? 90 : 0, all = share * (isHalf ? 180 : 360);
  // Returns a point in the given direction from the middle: 0 is down, 90 is left (degrees).
  const auto way = [&](float clockwise) {
    const float angle = (-90 - clockwise) * DegreesToRadians;
    return middle + Vector2{std::cos(angle), std::sin(angle)};
  };
  const auto wedge = [&](float from, float to) {
    brush.KeepLeftOf(way(from), middle);
    brush.KeepLeftOf(middle, way(to));
    PaintWhole(brush);
    brush.TakeBack(cuts);
  };
  wedge(first, first + std::min(all, 180.f));
  if (all > 180) wedge(first + 180, first + all);
}

void Image::Paint(Brush& brush) const {
  const float share = ShownFill();
  if (share >= 1) return PaintWhole(brush);
  if (share <= 0) return;
  const auto cuts = brush.CutCount();
  const Box box = LocalBox();
  const Vector2 low = box.Low(), high = box.High();
  const float x = share * box.width, y = share * box.height;
  switch (filling) {
    case Filling::Right:
      brush.KeepLeftOf({low.x + x, low.y}, {low.x + x, high.y});
      break;
    case Filling::Left:
      brush.KeepLeftOf({high.x - x, high.y}, {high.x - x, low.y});
      break;
    case Filling::Up:
      brush.KeepLeftOf({high.x, low.y + y}, {low.x, low.y + y});
      break;
    case Filling::Down:
      brush.KeepLeftOf({low.x, high.y - y}, {high.x, high.y - y});
      break;
    case Filling::Circle:
    case Filling::HalfCircle:
      return PaintSector(brush, share);
  }
  PaintWhole(brush);
  brush.TakeBack(cuts);
}

}  // namespace engine
