/*
 * Turns shapes, images and text into triangles in a DrawList. The drawing methods map local
 * positions through frame to the screen and pass convex polygons to Put. Put clips them to
 * _planes, divides them at colour stops and leaves the rest to PutWhole, which adds vertices and
 * indices to the last batch. A batch of the right kind must therefore be opened with DrawList::Use
 * before Put runs. The members frame, alpha and grey apply to what is drawn after they are set.
 */
#include "engine/ui/brush.h"

#include <algorithm>

namespace engine {

Color Tones::At(float share) const {
  // The stops must be in ascending order. A share outside them takes the nearest end colour. With
  // stops at 0 and 0.5, a share of 0.25 gives an even mix of both colours.
  if (count == 1 || share <= stops[0].at) return stops[0].color;
  for (int i = 1; i < count; ++i)
    if (share <= stops[i].at)
      return Lerp(stops[i - 1].color, stops[i].color,
                  InverseLerp(stops[i - 1].at, stops[i].at, share));
  return stops[count - 1].color;
}

void DrawList::Clear() {
  // Clearing a vector keeps its capacity, so the list can be filled again without new allocations
  // up to the earlier size.
  corners.clear();
  indices.clear();
  batches.clear();
}

void DrawList::Use(Batch::Kind kind, const Photo* photo) {
  // Neighbouring shapes of one kind share a batch. A photo starts its own, because a batch holds a
  // single image. The new batch begins at the current end of the indices with a count of 0, which
  // PutWhole raises.
  if (!batches.empty() && batches.back().kind == kind && kind != Batch::Kind::Photo) return;
  batches.push_back({kind, photo ? *photo : Photo{}, static_cast<uint32_t>(indices.size()), 0});
}

Vector2 Brush::Frame::ToLocal(Vector2 screen) const {
  // Solves screen = origin + right * x + up * y for x and y. With right (2, 0), up (0, 4) and a
  // way of (1, 1), the area is 8 and the result is (0.5, 0.25).
  const Vector2 way = screen - origin;
  const float area = right.x * up.y - right.y * up.x;
  if (area == 0) return {INFINITY, INFINITY};  // an element of size 0 contains no point
  return {(way.x * up.y - way.y * up.x) / area, (way.y * right.x - way.x * right.y) / area};
}

// --- clipping

void Brush::KeepLeftOf(Vector2 from, Vector2 to) {
  // The line is converted to the screen now, so a later change of frame does not move it. The
  // stored plane gives the signed distance from the line, positive on the left: from (0, 0) to
  // (10, 0) it becomes (0, 1, 0), which keeps y >= 0.
  from = frame.ToScreen(from);
  to = frame.ToScreen(to);
  const Vector2 left{from.y - to.y, to.x - from.x};
  const float length = glm::length(left);
  // Two equal points have no direction, so they add no limit.
  if (length == 0) return;
  _planes.push_back({left / length, -glm::dot(left, from) / length});
}

void Brush::KeepInside(const Box& box) {
  const Vector2 low = box.Low(), high = box.High();
  // Goes round the box counterclockwise, which puts the inside on the left of each side. This
  // needs a frame that does not mirror, because mirroring would reverse the order on the screen.
  KeepLeftOf(low, {high.x, low.y});
  KeepLeftOf({high.x, low.y}, high);
  KeepLeftOf(high, {low.x, high.y});
  KeepLeftOf({low.x, high.y}, low);
}

namespace {

/// Cuts off the part of a convex polygon where the function `side` is negative. Returns the number
/// of points that remain.
template <class Point, class Side>
int Cut(const Point* points, int count, Point* result, const Side& side) {
  // Walks along the sides, keeps the corners that are not negative and adds a point wherever a
  // side crosses the line. The result must not be the array that is read. A convex polygon gains
  // at most one corner from a cut.
  int left = 0;
  for (int i = 0; i < count; ++i) {
    const Point &from = points[i], &to = points[(i + 1) % count];
    const float a = side(from), b = side(to);
    if (a >= 0) result[left++] = from;
    // Past this line exactly one of a and b is negative, so a - b cannot be 0. With a = 3 and b =
    // -1, t is 0.75, three quarters of the way to the next corner.
    if ((a < 0) == (b < 0)) continue;
    const float t = a / (a - b);
    result[left++] = {from.place + (to.place - from.place) * t, from.uv + (to.uv - from.uv) * t,
                      from.share + (to.share - from.share) * t,
                      from.cover + (to.cover - from.cover) * t};
  }
  return left;
}

uint8_t Byte(float share) {
  // Clamps first, so the conversion cannot overflow, and adds 0.5 to round: a share of 0.5 is
  // stored as 128.
  return static_cast<uint8_t>(Clamp01(share) * 255 + 0.5f);
}

}  // namespace

/// Adds the visible part of a polygon to the list. Divides the polygon where its colours change,
/// because the GPU only blends colours between vertices.
void Brush::Put(const Point* points, int count, const Ink& ink) {
  // The 8 extra places are for corners added by cuts. All planes and the two cuts of a colour
  // section together must not add more than that. Two buffers take turns, because Cut reads one
  // while it writes the other.
  Point buffers[2][MostPoints + 8];
  int next = 0;
  for (const Vector3& plane : _planes) {
    const auto side = [&](const Point& point) {
      return plane.x * point.place.x + plane.y * point.place.y + plane.z;
    };
    if (std::all_of(points, points + count, [&](const Point& p) { return side(p) >= 0; })) continue;
    count = Cut(points, count, buffers[next], side);
    // Fewer than three corners enclose no area, so nothing is left to draw.
    if (count < 3) return;
    points = buffers[next];
    next = 1 - next;
  }
  if (ink.tones->count <= 2) return PutWhole(points, count, ink);
  Point upper[MostPoints + 8], part[MostPoints + 8];
  for (int i = 1; i < ink.tones->count; ++i) {
    // Section i lies between stop i - 1 and stop i, but the first and last sections are open, so
    // that shares beyond the end stops are still drawn. Stops at 0, 0.4 and 1 give two sections:
    // up to 0.4, and from 0.4 on.
    const float low = i == 1 ? -INFINITY : ink.tones->stops[i - 1].at;
    const float high = i + 1 == ink.tones->count ? INFINITY : ink.tones->stops[i].at;
    const Point* from = points;
    int left = count;
    if (low > -INFINITY) {
      // Cuts into separate arrays, because points is needed unchanged for the next section.
      left = Cut(from, left, upper, [&](const Point& p) { return p.share - low; });
      from = upper;
    }
    if (high < INFINITY && left >= 3) {
      left = Cut(from, left, part, [&](const Point& p) { return high - p.share; });
      from = part;
    }
    if (left >= 3) PutWhole(from, left, ink);
  }
}

void Brush::PutWhole(const Point* points, int count, const Ink& ink) {
  // Indices count from the start of the whole list, so the number of this polygon's first vertex
  // is added to each.
  const auto first = static_cast<uint32_t>(_list.corners.size());
  for (int i = 0; i < count; ++i) {
    const Point& point = points[i];
    const Color color =
        ink.tones->count == 1 ? ink.tones->stops[0].color : ink.tones->At(point.share);
    // Colours are stored already multiplied by their cover. Glow lowers only the stored alpha:
    // opaque white with a glow of 1 becomes 255, 255, 255, 0, which under premultiplied blending
    // adds light without hiding the background.
    const float cover = color.a * alpha * point.cover;
    DrawList::Corner& corner = _list.corners.emplace_back();
    corner.place = point.place;
    corner.u = static_cast<uint16_t>(Clamp01(point.uv.x) * 65535 + 0.5f);
    corner.v = static_cast<uint16_t>(Clamp01(point.uv.y) * 65535 + 0.5f);
    corner.color[0] = Byte(color.r * cover);
    corner.color[1] = Byte(color.g * cover);
    corner.color[2] = Byte(color.b * cover);
    corner.color[3] = Byte(cover * (1 - ink.glow));
    corner.edge = ink.edge;
    corner.softness = ink.softness;
    corner.grey = Byte(grey);
    corner.isPlain = ink.isPlain;
  }
  // Makes a fan around the first corner, which fits only convex polygons. Five corners give the
  // triangles 0 1 2, 0 2 3 and 0 3 4.
  for (int i = 2; i < count; ++i)
    _list.indices.insert(_list.indices.end(), {first, first + static_cast<uint32_t>(i) - 1,
                                               first + static_cast<uint32_t>(i)});
  // The last batch reaches to the end of the indices, so its count is worked out again after each
  // polygon.
  _list.batches.back().count =
      static_cast<uint32_t>(_list.indices.size()) - _list.batches.back().first;
}

// --- shapes

void Brush::Polygon(std::span<const Vector2> corners, const Tones& tones, Vector2 span) {
  if (alpha <= 0) return;
  // Leaves out corners at the same position, because a line between them would have no direction.
  std::array<Vector2, MostPoints> apart;
  int count = 0;
  // Corners beyond MostPoints are ignored, because the arrays here and in Shape have that fixed
  // size.
  for (const Vector2& corner : corners.first(std::min<size_t>(corners.size(), MostPoints)))
    if (count == 0 || glm::distance(corner, apart[count - 1]) > 1e-3f) apart[count++] = corner;
  // The outline is closed, so the last corner must also be apart from the first.
  if (count > 1 && glm::distance(apart[0], apart[count - 1]) <= 1e-3f) --count;
  if (count >= 3) Shape(std::span(apart).first(count), tones, span, false);
}

void Brush::Band(std::span<const Vector2> corners, const Tones& tones) {
  // The corners run along one side of the band and back along the other. Shape joins opposite
  // pairs: six corners give the pieces 0 1 4 5 and 1 2 3 4. A fan would fill the hollow of a
  // curved band.
  if (alpha > 0 && corners.size() >= 4 && corners.size() <= MostPoints)
    Shape(corners, tones, {0, 0}, true);
}

void Brush::Shape(std::span<const Vector2> corners, const Tones& tones, Vector2 span, bool isBand) {
  const int count = static_cast<int>(corners.size());
  // An equal pair means that the caller gave no span. The colours then run from the lowest corner
  // to the highest. A given span can spread one run of colours over several shapes.
  if (span.x == span.y) {
    span = {INFINITY, -INFINITY};
    for (const Vector2& corner : corners)
      span = {std::min(span.x, corner.y), std::max(span.y, corner.y)};
  }
  // Glass opens its batch before it calls this through CutBox, so that batch must stay open here.
  if (_list.batches.empty() || _list.batches.back().kind != DrawList::Batch::Kind::Glass)
    _list.Use(DrawList::Batch::Kind::Atlas);
  const bool isGlass = _list.batches.back().kind == DrawList::Batch::Kind::Glass;
  const Vector2 white = SpriteAtlas::Shared().WhiteSpot();

  // Smooths the edges (anti-aliasing). Each edge fades out over the width of one pixel.
  Vector2 places[MostPoints], aside[MostPoints];
  // Sums up twice the signed area on the screen. Its sign tells the direction of the corners, so
  // the edges grow outward for either direction and also in a mirrored frame.
  float turn = 0;
  for (int i = 0; i < count; ++i) places[i] = frame.ToScreen(corners[i]);
  for (int i = 0; i < count; ++i) {
    const Vector2 &a = places[i], &b = places[(i + 1) % count];
    turn += a.x * b.y - a.y * b.x;
  }
  const float outward = (turn > 0 ? 1.f : -1.f) * _list.pixel / 2;
  const auto normal = [&](int i) {
    const Vector2 way = places[(i + 1) % count] - places[i];
    const float length = glm::length(way);
    return length > 0 ? Vector2{way.y, -way.x} / length : Vector2{0, 0};
  };
  for (int i = 0; i < count; ++i) {
    const Vector2 sum = normal((i + count - 1) % count) + normal(i);
    // Moves the corner so that both of its edges shift by half a pixel. At a right angle, sum has
    // a squared length of 2 and is used as it is; on a straight line it is halved. The lower limit
    // of 0.25 keeps the tip of a sharp corner within four times the shift.
    aside[i] = sum * (outward * 2 / std::max(glm::dot(sum, sum), 0.25f));
  }
  Point inner[MostPoints], outer[MostPoints];
  for (int i = 0; i < count; ++i) {
    // The lower limit avoids a division by 0 when the shape has no height.
    const float share = (corners[i].y - span.x) / std::max(span.y - span.x, 1e-6f);
    const auto point = [&](Vector2 place, float cover) -> Point {
      // Glass takes its image position from the place on the screen, as a share of the screen's
      // size. Other shapes use the same white spot for all corners, so only their colour shows.
      return {place, isGlass ? place / _list.screen : white, share, cover};
    };
    // The fade lies half inside and half outside the true edge, where the cover is one half. The
    // shape therefore keeps its apparent size.
    inner[i] = point(places[i] - aside[i], 1);
    outer[i] = point(places[i] + aside[i], 0);
  }
  const Ink ink{.tones = &tones, .isPlain = !isGlass};
  if (!isBand) Put(inner, count, ink);
  for (int i = 0; isBand && i + 1 < count / 2; ++i) {
    const Point piece[4]{inner[i], inner[i + 1], inner[count - 2 - i], inner[count - 1 - i]};
    Put(piece, 4, ink);
  }
  // These strips use the same inner points as the filling, so there is neither a gap nor an
  // overlap between them.
  for (int i = 0; i < count; ++i) {
    const int next = (i + 1) % count;
    const Point edge[4]{inner[i], outer[i], outer[next], inner[next]};
    Put(edge, 4, ink);
  }
}

void Brush::Rect(const Box& box, const Tones& tones) {
  const Vector2 low = box.Low(), high = box.High();
  Polygon({low, {high.x, low.y}, high, {low.x, high.y}}, tones);
}

std::array<Vector2, 8> Brush::CutCorners(const Box& box, float cut) {
  // Limits the cut to half of the shorter side, so that the corners do not cross. A box of 10 by 4
  // with a cut of 3 gets 2; the corners that then meet on the short sides are dropped by Polygon.
  cut = std::max(std::min({cut, box.width / 2, box.height / 2}), 0.f);
  const Vector2 low = box.Low(), high = box.High();
  return {{{low.x + cut, low.y},
           {high.x - cut, low.y},
           {high.x, low.y + cut},
           {high.x, high.y - cut},
           {high.x - cut, high.y},
           {low.x + cut, high.y},
           {low.x, high.y - cut},
           {low.x, low.y + cut}}};
}

void Brush::CutBox(const Box& box, float cut, const Tones& tones) {
  if (cut <= 0) return Rect(box, tones);
  Polygon(CutCorners(box, cut), tones);
}

std::vector<Vector2> Brush::Bevel(std::span<const Vector2> corners, float width, const Light& light,
                                  bool isHollow) {
  const size_t count = corners.size();
  float turn = 0;
  for (size_t i = 0; i < count; ++i) {
    const Vector2 &a = corners[i], &b = corners[(i + 1) % count];
    turn += a.x * b.y - a.y * b.x;
  }
  const auto outward = [&](size_t i) {
    const Vector2 way = corners[(i + 1) % count] - corners[i];
    return Vector2{way.y, -way.x} * ((turn > 0 ? 1.f : -1.f) / std::max(glm::length(way), 1e-4f));
  };
  std::vector<Vector2> inner(count);
  for (size_t i = 0; i < count; ++i) {
    const Vector2 sum = outward((i + count - 1) % count) + outward(i);
    // Moves each corner inward so that both edges shift by the full width, with the same limit for
    // sharp corners as in Shape. The caller gets these points back as the outline of the inner
    // face.
    inner[i] = corners[i] - sum * (width * 2 / std::max(glm::dot(sum, sum), 0.25f));
  }
  // Fills the whole shape first. Otherwise the background would be visible where two edges meet.
  if (!isHollow) Polygon(corners, light.sides);
  for (size_t i = 0; i < count; ++i) {
    const float up = outward(i).y;
    // An almost vertical edge would get nearly the colour that the filling already has. A hollow
    // shape has no filling, so there the edge must be drawn.
    if (std::abs(up) < 0.1f && !isHollow) continue;
    // The light depends on how far the edge faces up or down. An edge at 45 degrees facing up has
    // up = 0.71 and takes 71% of light.above and 29% of light.sides.
    const Color color = Lerp(light.sides, up > 0 ? light.above : light.below, std::abs(up));
    const size_t next = (i + 1) % count;
    Polygon({corners[i], corners[next], inner[next], inner[i]}, color);
  }
  return inner;
}

void Brush::Streak(Vector2 from, Vector2 to, float width, const Color& color, float glow) {
  if (alpha <= 0) return;
  _list.Use(DrawList::Batch::Kind::Atlas);
  const Vector2 white = SpriteAtlas::Shared().WhiteSpot();
  const Vector2 way = frame.ToScreen(to) - frame.ToScreen(from);
  const float size = glm::length(way);
  if (size == 0) return;
  // The width is given in local units and follows the length of frame.right alone, whatever the
  // direction of the streak.
  const float scale = glm::length(frame.right);
  const Vector2 side = Vector2{-way.y, way.x} / size * (width * scale / 2);
  const Vector2 start = frame.ToScreen(from), end = frame.ToScreen(to),
                middle = (start + end) / 2.f;
  const Tones tones(color);
  const Ink ink{.tones = &tones, .glow = glow, .isPlain = true};
  for (const Vector2& tip : {start, end})
    for (const float up : {1.f, -1.f}) {
      // One quarter of the streak. Only the middle has a cover of 1, so the light fades to nothing
      // at both tips and along both sides.
      const Point points[4]{{tip, white, 0, 0},
                            {tip + side * up, white, 0, 0},
                            {middle + side * up, white, 0, 0},
                            {middle, white, 0, 1}};
      // Divides the rectangle along the diagonal that starts in the bright middle. Otherwise the
      // light would not fade evenly.
      const Point upper[3]{points[0], points[1], points[3]},
          lower[3]{points[1], points[2], points[3]};
      Put(upper, 3, ink);
      Put(lower, 3, ink);
    }
}

/// Draws the spot as rings that share their edges, so that no pixel is drawn twice.
void Brush::Spot(const Box& box, const Color& color) {
  constexpr int Rings = 4, Corners = 20;
  if (alpha <= 0) return;
  _list.Use(DrawList::Batch::Kind::Atlas);
  const Vector2 white = SpriteAtlas::Shared().WhiteSpot(), middle = box.Center(),
                half = box.Size() * 0.5f;
  const auto point = [&](int ring, int corner) -> Point {
    // The remainder turns corner 20 into corner 0, so the last sector ends exactly where the first
    // begins.
    const float angle = 2 * Pi * static_cast<float>(corner % Corners) / Corners;
    const float share = static_cast<float>(ring) / Rings;
    const Vector2 way = Vector2{std::cos(angle), std::sin(angle)} * half * share;
    // The spot fades toward its edge, like a cloud of fog.
    const float cover = 1 - std::exp(-color.a * (1 - share));
    return {frame.ToScreen(middle + way), white, 0, cover};
  };
  // The alpha is already part of the cover, so it is set to 1 here; otherwise it would count
  // twice. An alpha of 1 gives a cover of about 0.63 in the middle, 0.39 halfway and 0 at the
  // edge.
  const Tones tones(color.WithAlpha(1));
  const Ink ink{.tones = &tones, .isPlain = true};
  for (int i = 0; i < Corners; ++i) {
    const Point tip[3]{point(0, i), point(1, i), point(1, i + 1)};
    Put(tip, 3, ink);
    for (int ring = 1; ring < Rings; ++ring) {
      const Point piece[4]{point(ring, i), point(ring + 1, i), point(ring + 1, i + 1),
                           point(ring, i + 1)};
      Put(piece, 4, ink);
    }
  }
}

void Brush::Glass(const Box& box, float cut, const Color& tint) {
  _list.Use(DrawList::Batch::Kind::Glass);
  CutBox(box, cut, tint);
  // Ends the glass batch. Without this, Shape would draw the next polygon as glass too.
  _list.Use(DrawList::Batch::Kind::Atlas);
}

// --- images

void Brush::Quad(const Box& box, Vector2 lowUv, Vector2 highUv, const Ink& ink) {
  const Vector2 low = box.Low(), high = box.High();
  // The share is 0 along the bottom and 1 along the top, so an ink with several tones runs upward
  // over the image.
  const Point points[4]{{frame.ToScreen(low), lowUv, 0, 1},
                        {frame.ToScreen({high.x, low.y}), {highUv.x, lowUv.y}, 0, 1},
                        {frame.ToScreen(high), highUv, 1, 1},
                        {frame.ToScreen({low.x, high.y}), {lowUv.x, highUv.y}, 1, 1}};
  Put(points, 4, ink);
}

void Brush::Draw(Sprite sprite, const Box& box, const Color& color, float glow) {
  const SpriteAtlas::Entry* entry = SpriteAtlas::Shared().Find(sprite);
  if (!entry || alpha <= 0) return;
  _list.Use(DrawList::Batch::Kind::Atlas);
  const Tones tones(color);
  const Ink ink{&tones, glow};
  if (entry->border <= 0) return Quad(box, entry->lowUv, entry->highUv, ink);

  // Makes the corners smaller if there is not enough room for them.
  const float border = std::min({entry->border, box.width / 2, box.height / 2});
  // Uses the full border even if the drawn one was made smaller, so a squeezed corner still shows
  // its whole image. With a border of 20 and a box 30 wide, each corner is 15 wide and the middle
  // column is empty.
  const Vector2 borderUv = (entry->highUv - entry->lowUv) * (entry->border / entry->size);
  const float xs[4]{box.x, box.x + border, box.x + box.width - border, box.x + box.width};
  const float ys[4]{box.y, box.y + border, box.y + box.height - border, box.y + box.height};
  const Vector2 uvs[4]{entry->lowUv, entry->lowUv + borderUv, entry->highUv - borderUv,
                       entry->highUv};
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      const Box part{xs[column], ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]};
      // Leaves out the middle parts that have no room.
      if (part.width > 0 && part.height > 0)
        Quad(part, {uvs[column].x, uvs[row].y}, {uvs[column + 1].x, uvs[row + 1].y}, ink);
    }
}

void Brush::Draw(const Photo& photo, const Box& box, const Color& color) {
  if (!photo || alpha <= 0) return;
  _list.Use(DrawList::Batch::Kind::Photo, &photo);
  const Tones tones(color);
  // Image files start with the top row, but images drawn by the GPU start with the bottom row.
  if (photo.image)
    Quad(box, {0, 0}, {1, 1}, {&tones});
  else
    Quad(box, {0, 1}, {1, 0}, {&tones});
  _list.Use(DrawList::Batch::Kind::Atlas);
}

// --- text

Vector2 Brush::Write(std::string_view text, const Letters& style, const Box& box) {
  const TextLayout& layout = LayOut(text, style, box.Size());
  // The size is returned even if nothing is drawn, so an invisible text can still be measured.
  if (alpha <= 0) return layout.size;
  _list.Use(DrawList::Batch::Kind::Atlas);
  // Draws all outlines first, so that no outline covers the previous letter.
  const float outline = style.outline * layout.scale;
  if (outline > 0)
    for (const PlacedLetter& letter : layout.letters)
      WriteLetter(letter, box.Center(), outline, style.outlineColor, style.outlineColor.a < 1);
  for (const PlacedLetter& letter : layout.letters)
    WriteLetter(letter, box.Center(), 0, letter.color, false);
  return layout.size;
}

void Brush::WriteLetter(const PlacedLetter& placed, Vector2 middle, float outline,
                        const Color& color, bool isCut) {
  const Letter& letter = *placed.letter;
  // The square root of the area is the average scale of both directions, and rotation does not
  // change it.
  const float scale = std::sqrt(std::abs(frame.right.x * frame.up.y - frame.right.y * frame.up.x));
  // Size of a pixel, as a share of the letter's size. The letter's edge is blurred over this width.
  const float pixel = _list.pixel / std::max(scale * placed.size, 1e-3f);
  // The outline becomes a share of the letter's size. It must end one pixel before the field does,
  // so that its blurred edge still fits into the letter's image.
  const float outside = std::min(outline / placed.size, letter.field - pixel);
  const float softness = 0.5f * pixel / letter.field;

  // Leaves out the empty margin of the letter's image.
  const float trim = std::max(letter.field - std::max(outside, 0.f) - pixel, 0.f);
  // Keeps the outline and one more pixel for the blur. With a field of 0.1, an outline of 0.02 and
  // a pixel of 0.025, 0.055 is trimmed from each side.
  Vector2 low = letter.low + trim, high = letter.high - trim;
  if (isCut) {  // cuts off the sides, so that transparent outlines do not overlap
    // Inside a line, letters are cut at their own start and advance, so neighbours meet without
    // overlapping. The outer sides of the first and last letters keep their outline.
    if (!placed.startsLine) low.x = std::max(low.x, 0.f);
    if (!placed.endsLine) high.x = std::min(high.x, letter.advance);
  }
  // The image positions must follow the trimmed corners, or the letter would be stretched.
  const Vector2 perLength = (letter.highUv - letter.lowUv) / (letter.high - letter.low);
  const Vector2 lowUv = letter.lowUv + (low - letter.low) * perLength;
  const Vector2 highUv = letter.lowUv + (high - letter.low) * perLength;
  const Vector2 place = middle + placed.pen + low * placed.size;
  const Vector2 size = (high - low) * placed.size;

  // Each vertex stores the softness as a byte. A softness of 0.25 is stored as 0.25 * 1020 = 255.
  constexpr float SoftnessUnit = 1020;
  const Tones tones(color);
  // Both bytes are kept at 1 or more. A softness of 0.125 is stored as 128.
  const Ink ink{&tones, 0, std::max<uint8_t>(Byte(LetterAtlas::Edge(letter, outside)), 1),
                static_cast<uint8_t>(Clamp(softness * SoftnessUnit + 0.5f, 1, 255))};
  Quad({place.x, place.y, size.x, size.y}, lowUv, highUv, ink);
}

}  // namespace engine
