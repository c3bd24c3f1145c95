// What an element of the interface draws with. It only writes corners into a list: no graphics card
// is needed, and the whole interface is one drawing.
//
// Places are units from the element's pivot. Shapes are made of straight cuts; their edges are
// smooth at every size.
#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math.h"
#include "engine/ui/letters.h"
#include "engine/ui/sprite.h"

namespace engine {

class DrawnImage;

/// x, y from the lower left, width, height.
struct Box {
  float x = 0, y = 0, width = 0, height = 0;

  Vector2 Low() const { return {x, y}; }
  Vector2 High() const { return {x + width, y + height}; }
  Vector2 Size() const { return {width, height}; }
  Vector2 Center() const { return {x + width / 2, y + height / 2}; }
  Box Inside(float margin) const {
    return {x + margin, y + margin, width - 2 * margin, height - 2 * margin};
  }
  bool Has(Vector2 point) const {
    return point.x >= x && point.y >= y && point.x <= x + width && point.y <= y + height;
  }
  bool Touches(const Box& other) const {
    return std::max(x, other.x) < std::min(x + width, other.x + other.width) &&
           std::max(y, other.y) < std::min(y + height, other.y + other.height);
  }
  bool operator==(const Box&) const = default;
};

/// One colour, or up to four from bottom (0) to top (1) of a shape.
struct Tones {
  struct Stop {
    float at;
    Color color;
  };
  std::array<Stop, 4> stops;
  int count = 1;

  Tones(const Color& color) : stops{{{0, color}}} {}
  Tones(const Color& bottom, const Color& top) : stops{{{0, bottom}, {1, top}}}, count(2) {}
  Tones(std::initializer_list<Stop> all) : count(0) {
    for (const Stop& stop : all) stops.at(count++) = stop;
  }
  Color At(float share) const;
};

/// A picture too large for the atlas, or one that changes: it costs a drawing of its own.
struct Photo {
  std::string file;                   // under assets/, with its ending
  std::shared_ptr<DrawnImage> image;  // or what a camera sees: `camera.image`

  explicit operator bool() const { return !file.empty() || image; }
};

/// The interface as the graphics card wants it.
struct DrawList {
  struct Corner {
    Vector2 place;     // units of the virtual screen
    uint16_t u, v;     // 0 to 1 in the atlas, rows from the top
    uint8_t color[4];  // premultiplied
    uint8_t edge = 0;  // of a letter's field; 0: not a letter
    uint8_t softness = 0;
    uint8_t grey = 0;     // how much colour is lost
    uint8_t isPlain = 0;  // colour alone, no picture
  };
  struct Batch {
    enum class Kind : uint8_t { Atlas, Photo, Glass } kind;
    Photo photo;
    uint32_t first, count;  // indices
  };
  std::vector<Corner> corners;
  std::vector<uint32_t> indices;
  std::vector<Batch> batches;
  Vector2 screen{1440, 2560};
  float pixel = 1;  // units

  void Clear();
  void Use(Batch::Kind kind, const Photo* photo = nullptr);
};

class Brush {
 public:
  explicit Brush(DrawList& list) : _list(list) {}

  // --- set by whoever walks the tree
  struct Frame {
    Vector2 origin{0, 0};           // the pivot on the screen
    Vector2 right{1, 0}, up{0, 1};  // a unit to the right and up
    Vector2 ToScreen(Vector2 local) const { return origin + right * local.x + up * local.y; }
    Vector2 ToLocal(Vector2 screen) const;
  };
  Frame frame;
  float alpha = 1;
  float grey = 0;

  // --- drawing
  /// Convex. The tones run over its height, or over `span` (bottom and top) if that is given.
  void Polygon(std::span<const Vector2> corners, const Tones& tones, Vector2 span = {0, 0});
  void Polygon(std::initializer_list<Vector2> corners, const Tones& tones) {
    Polygon(std::span(corners.begin(), corners.size()), tones);
  }
  /// Bent, and without seams: its corners run along one side and back along the other.
  void Band(std::span<const Vector2> corners, const Tones& tones);
  void Rect(const Box& box, const Tones& tones);
  /// Corners cut at 45°.
  void CutBox(const Box& box, float cut, const Tones& tones);
  static std::array<Vector2, 8> CutCorners(const Box& box, float cut);
  /// Edges of a convex shape that catch the light from above, so wide inward. Answers the shape
  /// inside them, which is not covered if it is hollow.
  struct Light {
    Color above, sides, below;
  };
  std::vector<Vector2> Bevel(std::span<const Vector2> corners, float width, const Light& light,
                             bool isHollow = false);
  /// A line of light: full in the middle, fading to both ends and to its sides.
  void Streak(Vector2 from, Vector2 to, float width, const Color& color, float glow = 0);
  /// A soft spot as large as the box: densest in the middle, gone at the edge.
  void Spot(const Box& box, const Color& color);
  /// The scene behind it, blurred, in the same shape.
  void Glass(const Box& box, float cut, const Color& tint = {});
  /// Stretched over the box; one with a border in nine parts. `glow` adds light instead of
  /// covering.
  void Draw(Sprite sprite, const Box& box, const Color& color = {}, float glow = 0);
  void Draw(const Photo& photo, const Box& box, const Color& color = {});
  /// Answers what it took.
  Vector2 Write(std::string_view text, const Letters& style, const Box& box);

  // --- cutting: nothing is drawn on the other side of a line, until it is taken back
  struct Cuts {
    size_t count;
  };
  Cuts CutCount() const { return {_planes.size()}; }
  /// Keeps what lies to the left of the way from `from` to `to`.
  void KeepLeftOf(Vector2 from, Vector2 to);
  void KeepInside(const Box& box);
  void TakeBack(Cuts cuts) { _planes.resize(cuts.count); }

 private:
  struct Point {
    Vector2 place;
    Vector2 uv;
    float share;  // of the way through the tones
    float cover;  // 0 at an outer edge
  };
  static constexpr int MostPoints = 128;
  struct Ink {
    const Tones* tones;
    float glow = 0;
    uint8_t edge = 0, softness = 0;
    bool isPlain = false;
  };

  void Shape(std::span<const Vector2> corners, const Tones& tones, Vector2 span, bool isBand);
  void Put(const Point* points, int count, const Ink& ink);
  void PutWhole(const Point* points, int count, const Ink& ink);
  void Quad(const Box& box, Vector2 lowUv, Vector2 highUv, const Ink& ink);
  void WriteLetter(const PlacedLetter& letter, Vector2 middle, float outline, const Color& color,
                   bool isCut);

  DrawList& _list;
  std::vector<Vector3> _planes;  // x, y and distance: positive is kept
};

}  // namespace engine
