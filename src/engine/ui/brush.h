// Draws an element of the user interface. The brush only adds vertices to a list. So it works
// without OpenGL, and the whole interface needs only a few draw calls.
//
// Positions are in units, relative to the pivot of the element. Shapes have straight sides, and
// their edges are smooth at every size.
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

/// A rectangle. x and y are its lower left corner.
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

/// One colour, or up to four colours from the bottom (0) to the top (1) of a shape.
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

/// An image that changes or is too large for the atlas. Each Photo needs its own draw call.
struct Photo {
  std::string file;  // path under assets/, with extension
  // Image drawn by a camera, used instead of a file (see Camera::image).
  std::shared_ptr<DrawnImage> image;

  explicit operator bool() const { return !file.empty() || image; }
};

/// All vertices of the user interface, in the format of the GPU.
struct DrawList {
  struct Corner {
    Vector2 place;     // position on the screen, units
    uint16_t u, v;     // position in the atlas, from its top left corner; 65535 is the far edge
    uint8_t color[4];  // premultiplied by alpha
    // Value of the distance field at the edge of a letter. 0 for images and shapes.
    uint8_t edge = 0;
    uint8_t softness = 0;
    uint8_t grey = 0;     // how much colour is removed; 255 removes all of it
    uint8_t isPlain = 0;  // 1 for a shape without an image
  };
  struct Batch {
    enum class Kind : uint8_t { Atlas, Photo, Glass } kind;
    Photo photo;
    uint32_t first, count;  // first index and number of indices
  };
  std::vector<Corner> corners;
  std::vector<uint32_t> indices;
  std::vector<Batch> batches;
  Vector2 screen{1440, 2560};
  float pixel = 1;  // size of a pixel in units

  void Clear();
  void Use(Batch::Kind kind, const Photo* photo = nullptr);
};

class Brush {
 public:
  explicit Brush(DrawList& list) : _list(list) {}

  // --- set by Interface for each element
  struct Frame {
    Vector2 origin{0, 0};           // position of the pivot on the screen
    Vector2 right{1, 0}, up{0, 1};  // one unit right and one unit up, as vectors on the screen
    Vector2 ToScreen(Vector2 local) const { return origin + right * local.x + up * local.y; }
    Vector2 ToLocal(Vector2 screen) const;
  };
  Frame frame;
  float alpha = 1;
  float grey = 0;

  // --- drawing
  /// Draws a convex polygon. The colours go from its bottom to its top. `span` can set two other
  /// heights between which the colours change.
  void Polygon(std::span<const Vector2> corners, const Tones& tones, Vector2 span = {0, 0});
  void Polygon(std::initializer_list<Vector2> corners, const Tones& tones) {
    Polygon(std::span(corners.begin(), corners.size()), tones);
  }
  /// Draws a curved band. The corners go along one side, then back along the other.
  void Band(std::span<const Vector2> corners, const Tones& tones);
  void Rect(const Box& box, const Tones& tones);
  /// Draws a box with corners cut at 45 degrees.
  void CutBox(const Box& box, float cut, const Tones& tones);
  static std::array<Vector2, 8> CutCorners(const Box& box, float cut);
  /// The colours of edges that face up, sideways and down.
  struct Light {
    Color above, sides, below;
  };
  /// Draws a plate with bevelled edges. Returns the corners of the flat part inside the edges. If
  /// `isHollow` is true, only the edges are drawn.
  std::vector<Vector2> Bevel(std::span<const Vector2> corners, float width, const Light& light,
                             bool isHollow = false);
  /// Draws a line of light. It is brightest in the middle and fades toward its ends and sides.
  void Streak(Vector2 from, Vector2 to, float width, const Color& color, float glow = 0);
  /// Draws a soft spot that fills the box and fades toward its edge.
  void Spot(const Box& box, const Color& color);
  /// Draws a box with cut corners, like frosted glass: it shows the blurred scene behind it.
  void Glass(const Box& box, float cut, const Color& tint = {});
  /// Draws a sprite that fills the box. If the sprite has a border, the border keeps its width.
  /// With a `glow` above 0, the sprite adds light instead of covering.
  void Draw(Sprite sprite, const Box& box, const Color& color = {}, float glow = 0);
  void Draw(const Photo& photo, const Box& box, const Color& color = {});
  /// Writes a text. Returns its size.
  Vector2 Write(std::string_view text, const Letters& style, const Box& box);

  // --- clipping. Call CutCount before and TakeBack after drawing something that is clipped.
  struct Cuts {
    size_t count;
  };
  Cuts CutCount() const { return {_planes.size()}; }
  /// Removes everything to the right of the line from `from` to `to`.
  void KeepLeftOf(Vector2 from, Vector2 to);
  void KeepInside(const Box& box);
  void TakeBack(Cuts cuts) { _planes.resize(cuts.count); }

 private:
  struct Point {
    Vector2 place;
    Vector2 uv;
    float share;  // 0 has the bottom colour, 1 has the top colour
    float cover;  // opacity; 0 where a smooth edge ends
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
  std::vector<Vector3> _planes;  // clipping lines: normal (x, y), and distance from the origin (z)
};

}  // namespace engine
