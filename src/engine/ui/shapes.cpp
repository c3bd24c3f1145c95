/*
 * Turns the settings of plates, rings and dashed bars into corners, and gives these to a Brush
 * from back to front. Each Paint starts from LocalBox, where y points up, and computes its corners
 * anew, so nothing is kept between calls. Ring measures its length in shares of a full circle,
 * Dashes in units. Both turn ShownFill into an end point and cut the piece in which it lies.
 */
#include "engine/ui/shapes.h"

#include <algorithm>
#include <array>

namespace engine {

namespace {
// A Slab with a `fold` is brighter above a slanted line. These are the heights of the line at the
// left and right edge, as shares of the Slab's height.
constexpr float FoldLeft = 0.36f, FoldRight = 0.6f;
// Shares of the box: the width of a Plate's bottom edge, and the height where its slanted lower
// sides become vertical.
constexpr float PlateTaper = 0.6f, PlateLower = 0.42f;

constexpr int MostCorners = 64;  // maximum number of corners along the outer edge of a ring

std::vector<Vector2> OutlineOf(const Slab& slab, const Box& box) {
  if (slab.outline == Slab::Outline::Cut) {
    const auto corners = Brush::CutCorners(box, slab.cut);
    return {corners.begin(), corners.end()};
  }
  // The limit of a quarter of the width keeps at least half of the top edge straight, however
  // large `cut` is.
  const float cut = std::min(slab.cut, box.width / 4), middle = box.Center().x;
  const float low = box.width * PlateTaper / 2;
  const Vector2 high = box.High();
  return {{middle - low, box.y},
          {middle + low, box.y},
          {high.x, box.y + box.height * PlateLower},
          {high.x, high.y - cut},
          {high.x - cut, high.y},
          {box.x + cut, high.y},
          {box.x, high.y - cut},
          {box.x, box.y + box.height * PlateLower}};
}
}  // namespace

void Slab::Paint(Brush& brush) const {
  const Box box = LocalBox();
  std::vector<Vector2> corners = OutlineOf(*this, box);
  if (shadow > 0) {
    std::vector<Vector2> below = corners;
    for (Vector2& corner : below) corner.y -= shadow;
    brush.Polygon(below, shadowColor);
  }
  if (glass > 0) brush.Glass(box, cut, Color{1, 1, 1, glass});
  const bool isFrame = face.size() != 2 && color.a == 0;
  // The face and the fold below use the corners that Bevel returns, while the shadow has already
  // used the full outline.
  if (bevel > 0) corners = brush.Bevel(corners, bevel, light, glass > 0 || isFrame);
  const Color tint = ShownColor();
  if (face.size() == 2)
    brush.Polygon(corners, Tones(face[0], face[1]));
  else
    brush.Polygon(corners, tint);
  if (fold > 0) {
    // KeepLeftOf limits drawing to the part above the slanted line. TakeBack returns to the
    // earlier number of cuts, otherwise the glow would be clipped too.
    const auto cuts = brush.CutCount();
    brush.KeepLeftOf({box.x, box.y + box.height * FoldLeft},
                     {box.x + box.width, box.y + box.height * FoldRight});
    brush.Polygon(corners, Color{1, 1, 1, fold});
    brush.TakeBack(cuts);
  }
  if (glow > 0) {
    const float y = box.y + box.height;
    brush.Streak({box.x + cut, y}, {box.x + box.width - cut, y}, 10, glowColor.WithAlpha(glow),
                 0.5f);
  }
}

void Ring::Paint(Brush& brush) const {
  const Box box = LocalBox();
  const Vector2 middle = box.Center();
  const float radius = std::min(box.width, box.height) / 2;
  // With 62 sides, a full ring has 63 bends: both ends and 61 corners between them. This fits into
  // the arrays of `draw`.
  const int sides = std::clamp(pieces, 3, MostCorners - 2);
  const float step = 1.f / static_cast<float>(sides);
  // `corner` returns a corner of the polygon. `at` returns a point on the lines between the
  // corners.
  const auto corner = [&](int index, float size) {
    // Corner 0 is at the bottom if `start` is 0. The angle falls as the index grows, which means
    // clockwise.
    const float angle = (-90 - start - 360 * step * static_cast<float>(index)) * DegreesToRadians;
    return middle + Vector2{std::cos(angle), std::sin(angle)} * size;
  };
  const auto at = [&](float share, float size) {
    const int index = static_cast<int>(share / step);
    return Lerp(corner(index, size), corner(index + 1, size),
                share / step - static_cast<float>(index));
  };
  const Color tint = ShownColor();
  const auto draw = [&](float low, float high) {
    if (high <= low) return;
    std::array<float, MostCorners> bends{low};
    int count = 1;
    // Adds the corners strictly between both ends. With 4 sides, low 0.1 and high 0.6, the bends
    // are 0.1, 0.25, 0.5 and 0.6.
    for (int i = static_cast<int>(low / step) + 1; step * static_cast<float>(i) < high; ++i)
      bends[count++] = step * static_cast<float>(i);
    bends[count++] = high;
    const auto band = [&](float inner, const Color& color) {
      std::array<Vector2, 2 * MostCorners> corners;
      for (int i = 0; i < count; ++i) {
        // The outer edge runs forward and the inner edge backward, so together they form one
        // closed outline.
        corners[i] = at(bends[i], radius);
        corners[2 * count - 1 - i] = at(bends[i], inner);
      }
      brush.Band(std::span(corners).first(2 * count), color);
    };
    band(radius - width, tint);
    if (edge > 0) band(radius - edge, edgeColor);
  };

  const float filled = std::min(ShownFill() * whole, to);
  if (gap < 0) return draw(from, filled);
  const float half = gap / 2 / (2 * Pi * radius);  // half a gap, as a share of the circle
  // Each side loses half a gap at both ends, so neighbours are a whole gap apart. Sides outside
  // `from` and `filled` end up with high <= low, and `draw` skips them.
  for (int i = 0; i < sides; ++i) {
    const float begin = step * static_cast<float>(i);
    draw(std::max(begin + half, from), std::min(begin + step - half, filled));
  }
}

void Dashes::Paint(Brush& brush) const {
  const Box box = LocalBox();
  const float length = isUpright ? box.height : box.width;
  // There is no gap after the last dash, so one gap is added before dividing. A length of 194 with
  // 20 dashes and a gap of 6 gives steps of 10 and dashes of 4.
  const float step = (length + gap) / static_cast<float>(std::max(count, 1));
  const float filled = ShownFill() * length;
  const Color tint = ShownColor();
  const auto draw = [&](float from, float to, const Color& color) {
    if (to - from < 0.01f || color.a <= 0) return;
    brush.Rect(isUpright ? Box{box.x, box.y + from, box.width, to - from}
                         : Box{box.x + from, box.y, to - from, box.height},
               color);
  };
  for (int i = 0; i < count; ++i) {
    const float from = step * static_cast<float>(i), to = from + step - gap;
    // Splits the dash where the fill ends. A dash from 90 to 94 with `filled` at 92 is half tint,
    // half `empty`.
    const float middle = Clamp(filled, from, to);
    draw(from, middle, tint);
    draw(middle, to, empty);
  }
}

}  // namespace engine
